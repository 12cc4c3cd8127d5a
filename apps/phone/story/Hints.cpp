/*
 * Lets a new player skip the lesson, win or lose one match, and then obey the game's hints until
 * they run dry. DoWhatTheFingerShows is the loop: it taps where Guide points, else lets GoOn press
 * a button that continues, else goes back towards the lobby. The coins are counted after the
 * match, so only the hints' costs are told.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/fue/FueManager.h"
#include "game/fue/guide/Guide.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;
using fue::Guide;

namespace {

constexpr const char* Number = "2025550199";

/// Of what a hint leads to: the button that goes on.
bool GoOn(ScriptedPhone& phone) {
    // "250" is a price and could stand elsewhere, so it counts only while the purchase question is
    // shown. The other words need only begin the text, so "UNLOCK FOR" fits with whatever price
    // follows.
    auto fits = [&](const std::string& text) {
        if (text == "250") return phone.Shows("BUY THIS ITEM?");
        auto begins = [&](const char* words) { return text.starts_with(words); };
        return std::ranges::any_of(std::array{"UNLOCK FOR", "Collect", "COLLECT", "OK"}, begins);
    };
    for (const std::string& text : ShownTexts())
        if (Ref<Button> button = ButtonReading(text); fits(text) && CanBeReached(button))
            return phone.TapAt(MiddleOf(button)), true;
    return false;
}

bool IsInLobby() { return ui::PanelManager::TopPanel() == ui::PanelType::LaunchpadPanel; }

/// Until none has come for a while. From where they leave him alone he goes back to the lobby.
void DoWhatTheFingerShows(ScriptedPhone& phone) {
    constexpr double ShortPause = 4, LongestPause = 12;
    std::string last;
    // Each hint or continuing button restarts the clock. After a last action at second 100, he may
    // press back once 104 has passed, and the loop ends at 112. Pressing back doesn't restart it.
    // The rest is in the loop header so that "continue" lets time pass too.
    for (double since = Time().GameTime(); Time().GameTime() < since + LongestPause; phone.Rest(0.5)) {
        std::optional<Vec2> place = Guide::WantedTap();
        if (!place && !GoOn(phone)) {
            if (Time().GameTime() > since + ShortPause && !IsInLobby()) {
                phone.PressBack();
                phone.Rest(1); // there may be a hint where that leads
            }
            continue;
        }
        since = Time().GameTime();
        if (!place) continue;
        const fue::IFueStep& step = *fue::FueManager::Instance()->GetCurrentStep();
        const fue::DialogBoxData& words = step.StepData.DialogBoxes.front();
        // The exchange stores the new name and answers the old one, so a step that is met on many
        // rounds is told once.
        if (std::exchange(last, step.Name) != step.Name) {
            phone.Picture(last, 0.7);
            if (!words.Title.IsEmpty()) Tell("    {:<26}{}", words.Title.Str(), words.Description);
        }
        // The picture took time, and the finger may have moved or gone, so its place is asked for
        // again.
        if ((place = Guide::WantedTap())) phone.TapAt(*place);
    }
}

}

void FollowTheHints(ScriptedPhone& phone) {
    SignInQuietly(phone, Number);
    phone.Tap("Skip");
    phone.WaitForText("Skip the lesson?");
    phone.Tap("Skip");
    Tell("Another new player knows such games. He skips the lesson and plays his first match.");
    MeetABot(phone);
    PlayMatch(phone, Form::Best);
    ReadTheResult(phone);
    LeaveResult(phone);
    int coins = Coins();
    Tell("In the lobby a finger shows him what he can do next, and he does it:\n");
    DoWhatTheFingerShows(phone);
    Tell("\nThat cost him {} of his {} coins, and he has seen the game.", coins - Coins(), coins);
}

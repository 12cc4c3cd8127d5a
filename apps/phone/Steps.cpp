/*
 * Drives a ScriptedPhone through the moves that a player repeats: signing in, walking the lobby,
 * playing a match and leaving its result. A step typically taps or types, then waits until the app
 * shows what the next one needs, so they must be called in the order of play: first serve, last
 * point, result. An AutoPlayer placed in the match scene does the playing, while the waits only
 * watch the current game.
 */
#include "apps/phone/Steps.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/backend/games/Events.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/MatchScene.h"
#include "game/match/simulation/GameInstance.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/ui/build/Controls.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;
using match::AutoPlayer;
using match::GameManager;

namespace {

constexpr const char* SecondNumber = "2025550177";

bool IsOnCourt() { return Scenes::Active().name == match::MatchScene::name; }

bool CanTap(const char* text) { return CanBeReached(ControlReading(text)); }

}

void ShortenMatches(ScriptedPhone& phone, int points) {
    phone.Server()([&](backend::Backend& backend) {
        Json document = backend::Backend::ReadContent("backend/Events.json"), events = Json::Array();
        for (Json event : document["events"].Items()) {
            // An event without a game of its own takes the shared one under "every". The whole
            // game is then written into the event, with only PointsToWin changed.
            Json game = event["game"].IsNull() ? document["every"]["game"] : event["game"];
            Json parameters = game["gameSpecificParams"];
            events.Add(event.Set("game", game.Set("gameSpecificParams", parameters.Set("PointsToWin", points))));
        }
        backend.Get<backend::Events>().Replace(document.Set("events", std::move(events)));
    });
}

void SignInQuietly(ScriptedPhone& phone, const std::string& number) {
    phone.Tap(SignInButton);
    phone.Type(number);
    phone.Tap("Continue");
    phone.WaitForText("Enter your code");
    // The newest message is taken for this player's, so two sign-ins must not overlap.
    phone.Type(phone.Server().sms.back().code);
    // A new player is offered a name first, while others land in the lobby, so either screen ends
    // the wait.
    phone.WaitFor("the sign-in", [&] { return phone.Shows(NameSuggested) || phone.Shows("Contests"); });
    if (phone.Shows(NameSuggested)) phone.Tap("Confirm");
}

void SignInTwo(ScriptedPhone& phone) {
    // The server comes before the phones, as only those that connect afterwards learn its port.
    phone.Server().StartMatchServer();
    // Time enough for one person to reach the other window, within the 20 seconds of a search.
    phone.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 18; });
    phone.UseTwo([&](App& first, App& second) {
        first([&] { SignInQuietly(phone, FirstNumber), WaitForLobby(phone); });
        second([&] { SignInQuietly(phone, SecondNumber), WaitForLobby(phone); });
    });
}

// ---- the lobby

void WaitForLobby(ScriptedPhone& phone) { phone.WaitForButton("Contests"); }

void GoHome(ScriptedPhone& phone) {
    phone.WaitFor("the way home", [&] {
        phone.Rest(0.7);
        // One step back for each pass. Answering false makes the wait look again, so several
        // nested screens are left one by one.
        if (CanTap("‹")) return phone.Tap("‹"), false;
        return CanTap("Contests");
    });
    // "Events" can be reached on the home page. From another page of the lobby, "Home" leads
    // there.
    if (!CanTap("Events")) phone.Tap("Home");
    phone.WaitForButton("Events");
}

void TapContest(ScriptedPhone& phone, const std::string& name) {
    phone.Tap("Contests");
    WaitForLobby(phone);
    phone.ScrollTo(name);
    phone.Tap(name);
}

void CollectPrizes(ScriptedPhone& phone) {
    // Gives the collection time to begin. Before that, the wait below could find nothing in
    // progress and end at once.
    phone.Run(1);
    phone.WaitFor("the prizes", [&] {
        for (const char* button : {"Next", "Continue", "Collect"})
            if (CanTap(button)) return phone.Tap(button), false;
        // Reached only when none of the three buttons can be tapped, so a page that still waits
        // for a tap is never taken for the end.
        return !rewards::RewardsFlowManager::IsRewardCollectionInProgress();
    });
}

// ---- a match

bool IsPlaying() {
    Ref<match::GameInstance> game = GameManager::CurrentGame();
    return game && game->matchInProgress && game->ball;
}

void WaitForFirstServe(ScriptedPhone& phone, Form form) {
    phone.WaitFor("the court", &IsOnCourt);
    // An AutoPlayer left from an earlier match would play beside the new one, with its own form.
    for (const auto& earlier : FindAll<AutoPlayer>()) Destroy(&earlier->Owner());
    SceneObject::Make("AutoPlayer")->Add<AutoPlayer>([form](AutoPlayer& player) {
        // Worst sets both chances to 1 and Best sets both to 0, while Usual keeps the player's own
        // values.
        if (form != Form::Usual) player.chanceToMiss = player.chanceToFault = form == Form::Worst ? 1 : 0;
    });
    phone.WaitFor("the first serve", &IsPlaying);
    Ref<match::BotPlay> bot = GameManager::Instance->opponent;
    // Against a person there is no bot to weaken, hence the null checks.
    if (form == Form::Best && bot && bot->botConfig) bot->botConfig->chanceToNotSwing = 0.75f;
}

// Outside a match IsPlaying is false too, so this returns at once unless WaitForFirstServe came
// before it.
void WaitForLastPoint(ScriptedPhone& phone) { phone.WaitFor("the last point", std::not_fn(&IsPlaying), LongestMatch); }

// ---- its result

Ref<battle::ResultScreenPanelBase> ShownResult() {
    for (const auto& result : FindAll<battle::ResultScreenPanelBase>())
        if (result->TakesTaps()) return result;
    return {};
}

void WaitForResult(ScriptedPhone& phone, const std::function<void()>& onNewLevel) {
    phone.WaitFor("the result", [] { return ShownResult() && ShownResult()->buttonsContainer->ActiveInHierarchy(); });
    phone.Run(0.3); // the last XP lands
    // The popup lies over the result and has to go before the result's own button can be reached.
    if (ui::PanelManager::TopPanel() == ui::PanelType::LevelUpPopup) {
        phone.WaitForButton("COLLECT");
        if (onNewLevel) onNewLevel();
        phone.Tap("COLLECT");
        CollectPrizes(phone); // some, such as shards, have a popup of their own
    }
    // The label is read from the button itself, so the wait holds whatever the button says.
    phone.WaitForButton(ui::LabelOf(ShownResult()->doneButton)->text);
}

void LeaveResult(ScriptedPhone& phone) {
    phone.Tap(ui::LabelOf(ShownResult()->doneButton)->text);
    // Waits only until the court is left. A caller who needs the lobby must wait for it as well.
    phone.WaitFor("the main menu", std::not_fn(&IsOnCourt));
}

/*
 * Plays the story's chapters through the buttons of the app and tells what the player sees. A
 * stage leads from the map through a dialogue and the brief to the match, then through a second
 * dialogue to the result. PlayAStage loses its first match on purpose, so each of its later tries
 * begins with a rematch. WinAChest starts on the court and asks for a rematch only after a loss.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/backend/story/Story.h"
#include "game/story/StoryMissionService.h"
#include "game/story/dialog/StoryDialogPanel.h"
#include "game/story/dialog/StoryMissionBrief.h"
#include "game/ui/panel/PanelManager.h"

using namespace story;

namespace {

/// Reads each line to its end and taps, until the champs have said all.
Ref<StoryDialogPanel> Listen(ScriptedPhone& phone) {
    phone.WaitForButton("Skip");
    auto dialog = PanelManager::GetRegisteredPanel<StoryDialogPanel>(PanelType::StoryDialogPanel);
    auto isOver = [&] { return !phone.Shows("Skip"); };
    Tell("");
    // After a tap the old line may still stand there with its prompt. Comparing with the text told
    // last keeps it from being told and tapped twice.
    for (std::string told;;) {
        auto waitsForTap = [&] { return dialog->dialogText->text != told && phone.Shows("Tap to continue"); };
        phone.WaitFor("the next line", [&] { return isOver() || waitsForTap(); });
        if (isOver()) break;
        told = dialog->dialogText->text;
        bool isOwn = dialog->left.header->ActiveSelf();
        Tell("    {}: \"{}\"", isOwn ? ChampName() : Read(dialog->right.title), Read(dialog->dialogText));
        phone.Picture("line");
        phone.TapAt(MiddleOf(dialog->dialogText));
    }
    return dialog;
}

bool PlayAndListen(ScriptedPhone& phone, Form form) {
    PlayMatch(phone, form);
    Listen(phone);
    Tell("");
    return ReadTheResult(phone);
}

void AskForARematch(ScriptedPhone& phone) {
    phone.Tap("REMATCH");
    phone.WaitFor("the court", [] { return PanelManager::TopPanel() == PanelType::GamePlayPanel; });
}

StoryPlace Place() { return StoryMissionService::Instance()->Place(); }

}

void PlayAStage(ScriptedPhone& phone) {
    phone.Tap("Story");
    phone.WaitForButton("Stage 1");
    phone.Picture("map", 2);
    Tell("The map of \"{}\" has one open stage: \"{}\".", Place().chapter->Name, Place().stage->Name);
    phone.Tap("Stage 1");
    Listen(phone);
    phone.WaitForButton("PLAY");
    phone.Picture("brief");
    phone.Tap("PLAY");
    if (PlayAndListen(phone, Form::Worst)) throw std::runtime_error("The player wins without hitting a ball.");

    // ReadTheResult leaves the lost match's result on the screen, so the first try can tap REMATCH
    // at once.
    UntilWon([&] {
        Tell("He turns his racket round and asks for a rematch.");
        AskForARematch(phone);
        return PlayAndListen(phone, Form::Best);
    });
    phone.Tap("NEXT MISSION");
    phone.WaitForButton("Stage 2");
    phone.Picture("map", 2);
    Tell("On the map the next stage opens: \"{}\".", Place().stage->Name);
    GoHome(phone);
}

void PlayTheStoryOn(ScriptedPhone& phone, const std::string& userId) {
    // Written straight into the backend's record of this user, without playing the stages before.
    phone.Server()([&](backend::Backend& backend) { backend.Get<backend::Story>().Of(userId).progression = {1, 6}; });
}

void WinAChest(ScriptedPhone& phone) {
    phone.Tap("Story");
    phone.Tap("Boss");
    Tell("In the story only \"{}\" is left of \"{}\". Its prize is a chest.", Place().stage->Name,
         Place().chapter->Name);
    Listen(phone);
    phone.WaitForButton("PLAY");
    phone.Picture("boss");
    phone.Tap("PLAY");
    UntilWon([&] {
        PlayMatch(phone, Form::Best);
        Listen(phone);
        // Either sign ends the wait, since a lost match may bring no chest and waiting for that
        // alone would stall.
        phone.WaitFor("the chest", [&] { return phone.Shows("Tap to open") || phone.Shows("REMATCH"); });
        if (phone.Shows("Tap to open")) {
            OpenAChest(phone);
            Tell("In it are coins, tickets and a champ, {}.\n", NewestChamp());
        }
        bool hasWon = ReadTheResult(phone);
        // The next try's PlayMatch expects the court. After a win the result stays up for
        // LeaveResult.
        if (!hasWon) AskForARematch(phone);
        return hasWon;
    });
    LeaveResult(phone);
    GoHome(phone);
}

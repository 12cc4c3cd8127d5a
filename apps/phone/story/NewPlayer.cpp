/*
 * Tells a player's first steps: loading and signing in, a first quick match from the lobby, and
 * the return after a restart. SignUp, PlayQuickly and ComeBack are separate chapters that pick up
 * from the screen where the app stands. They share nothing here but the account, and what they
 * tell is read from the running game.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/fue/FueManager.h"
#include "game/fue/guide/Guide.h"
#include "game/messaging/LSMessageService.h"
#include "game/splash/SplashPanel.h"
#include "game/wallet_and_xp/XP.h"

using namespace engine;
using wallet_and_xp::XP;

namespace {

void WatchItLoad(ScriptedPhone& phone) {
    phone.WaitFor("the splash", [] { return !FindAll<splash::SplashPanel>().empty(); });
    // The text is copied now, because the splash is gone by the time it is told.
    std::string info = FindAll<splash::SplashPanel>().front()->progressInfoText->text;
    phone.Picture("splash", 0);
    phone.WaitForText(SignInButton);
    Tell("He opens the app. \"{}\", it says, and after {:.2f} seconds it bids him welcome.", info, Time().realTime);
    phone.Picture("welcome");
}

void SignIn(ScriptedPhone& phone) {
    phone.Tap(SignInButton);
    phone.WaitForText("What's your number?");
    phone.Type(FirstNumber);
    phone.Picture("number");
    phone.Tap("Continue");
    phone.WaitForText("Enter your code");
    // The message is read only after the code page has appeared, and the newest one is taken, as
    // the server keeps them in a list.
    const backend::Sms sms = phone.Server().sms.back();
    Tell("He types his number, and a moment later his phone buzzes:\n\n    {}\n", sms.ToText());
    // The code is typed in two parts so that the picture shows it half done: of 123456, first
    // 1234, then 56. No button follows, for the page goes on by itself once the code is complete.
    phone.Type(sms.code.substr(0, 4));
    phone.Picture("code");
    phone.Type(sms.code.substr(4));
    phone.WaitForText(NameSuggested);
    phone.Picture("name", 1);
    phone.Tap("Confirm");
    // The name arrives some time after the tap, and the sentence below needs it.
    phone.WaitFor("his name", [] { return !PlayerName().empty(); });
    Tell("He types the code and is in. The game suggests the name {}, and he takes it.", PlayerName());
    phone.WaitFor("the channel", [] { return messaging::LSMessageService::Instance()->Connected(); });
}

void LookAtChamps(ScriptedPhone& phone) {
    phone.Picture("home", 1);
    std::vector<std::string> names;
    for (const character::Item& champ : **character::CharacterDataHandler::CharactersInfo)
        names.push_back(champ->GetCharacterDisplayName(false));
    // The first champ in the game's own order is chosen, so the player must have at least one.
    ChooseChamp(phone, names.front());
    Tell("His champs are waiting: {}. He stays with {}.", Join(names, " and "), ChampName());
}

}

void SignUp(ScriptedPhone& phone) {
    WatchItLoad(phone);
    SignIn(phone);
}

void PlayQuickly(ScriptedPhone& phone) {
    // The hint must be up before its words are read, since they belong to the current step. They
    // are told before the tap on "QUICK PLAY", while that step still stands.
    phone.WaitFor("the hint", [] { return fue::Guide::WantedTap().has_value(); });
    phone.Picture("hint", 1);
    const auto& words = fue::FueManager::Instance()->GetCurrentStep()->StepData.DialogBoxes.front();
    Tell("\"{} {}\"", words.Title, words.Description);
    Tell("He taps where the finger points. It costs coins now, and since nobody else is looking, a bot comes.");
    phone.Tap("QUICK PLAY");
    MeetABot(phone);
    PlayMatch(phone);
    ReadTheResult(phone);
    LeaveResult(phone);
    WaitForLobby(phone);
    Tell("Back in the lobby he has {} coins and {} points of experience.", Coins(), XP::Points());
    LookAtChamps(phone);
}

// Expects an app that has just been started again. It types no number, so reaching the lobby at
// all shows that the sign-in was kept.
void ComeBack(ScriptedPhone& phone) {
    WaitForLobby(phone);
    phone.Picture("next-time");
    Tell("He closes the app and opens it again. Nobody asks for his number: {} is back at level {},", PlayerName(),
         XP::Level());
    Tell("with {} coins and {} tickets, and {} is ready to play.", Coins(), Tickets(), ChampName());
}

#include "apps/phone/Story.h"

#include "apps/phone/ScriptedPhone.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/CharacterDataHandler.h"
#include "game/launchpad/LaunchpadPanel.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/MatchScene.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"
#include "game/messaging/LSMessageService.h"
#include "game/splash/SplashPanel.h"

using namespace engine;
using launchpad::LaunchpadPanel;

namespace {

constexpr const char* Number = "2025550143";
constexpr const char* SignInButton = "Continue with phone number";
constexpr double LongestMatch = 3600;

template <class... Values>
void Tell(fmt::format_string<Values...> sentence, Values&&... values) {
    fmt::print("{}\n", fmt::format(sentence, std::forward<Values>(values)...));
}

LaunchpadPanel& WaitForLobby(ScriptedPhone& phone) {
    phone.WaitForButton("Play");
    return *FindAll<LaunchpadPanel>().at(0);
}

bool IsOnCourt() { return Scenes::Active().name == match::MatchScene::name; }

// ---- the steps. Each begins where the one before it has left the screen.

void WatchItLoad(ScriptedPhone& phone) {
    phone.WaitFor("the splash", [] { return !FindAll<splash::SplashPanel>().empty(); });
    std::string info = FindAll<splash::SplashPanel>().front()->progressInfoText->text;
    phone.Picture("splash", 0);
    phone.WaitForText(SignInButton);
    Tell("A new player opens the app. \"{}\", it says, and after {:.2f} seconds it bids him welcome.", info,
         Time().realTime);
    phone.Picture("welcome");
}

void SignIn(ScriptedPhone& phone) {
    Tell("He taps \"{}\".", SignInButton);
    phone.Tap(SignInButton);
    phone.WaitForText("What's your number?");
    phone.Type(Number);
    phone.Picture("number");
    phone.Tap("Continue");
    phone.WaitForText("Enter your code");
    const backend::Sms sms = phone.Server().sms.back();
    Tell("He types his number, and a moment later his phone buzzes:\n\n    {}\n", sms.ToText());
    phone.Type(sms.code.substr(0, 4));
    phone.Picture("code");
    phone.Type(sms.code.substr(4));
    Tell("He types the code and is in. The game calls him {}.", WaitForLobby(phone).userName->text);
    phone.WaitFor("the channel", [] { return messaging::LSMessageService::Instance()->Connected(); });
}

void LookAtChamps(ScriptedPhone& phone) {
    LaunchpadPanel& lobby = WaitForLobby(phone);
    std::vector<std::string> names;
    for (size_t left = (*character::CharacterDataHandler::CharactersInfo)->size(); left-- > 0;) {
        names.push_back(lobby.champName->text);
        phone.Picture("champ", 1);
        if (left > 0) phone.Tap("›");
    }
    Tell("His champs are waiting: {}. He looks at each, and stays with {}.", Join(names, ", "), names.back());
}

void StartMatch(ScriptedPhone& phone) {
    Tell("He taps \"Play\".\n");
    phone.Tap("Play");
}

void PlayMatch(ScriptedPhone& phone) {
    phone.WaitFor("the court", &IsOnCourt);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    auto game = &match::GameManager::CurrentGame;
    auto isPlaying = [&] { return game() && game()->matchInProgress && game()->ball; };
    phone.WaitFor("the first serve", isPlaying);
    phone.WaitFor("a rally", [&] { return !isPlaying() || game()->ball->hitsSinceServe > 2; }, LongestMatch);
    phone.Picture("rally", 0.3);
    phone.WaitFor("the last point", [&] { return !isPlaying(); }, LongestMatch);
    phone.Picture("winner", 1.5);
}

void ReturnToLobby(ScriptedPhone& phone) {
    WaitForLobby(phone);
    phone.Picture("back");
    Tell("\nBack with his champs, he closes the app.\n");
}

void ComeBack(ScriptedPhone& phone) {
    LaunchpadPanel& lobby = WaitForLobby(phone);
    Tell("He opens it again. Nobody asks for his number: {} is back, and {} is ready to play.", lobby.userName->text,
         lobby.champName->text);
    phone.Picture("next-time");
}

using Step = void (*)(ScriptedPhone&);

/// The steps of each launch of the app.
const std::vector<Step> Launches[] = {
    {WatchItLoad, SignIn, LookAtChamps, StartMatch, PlayMatch, ReturnToLobby},
    {ComeBack},
};

}

void TellStory(const Options& options) {
    ScriptedPhone phone(options);
    for (const auto& steps : Launches)
        phone.Use([&] {
            for (Step step : steps) step(phone);
        });
}

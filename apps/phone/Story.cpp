/*
 * Plays a new player's first day with the app and tells it in sentences and pictures. TellStory
 * runs the lists in Launches in turn, each within one use of the same phone, and TellOnlineStory
 * signs in two phones and lets them meet in one match. The steps act through the ScriptedPhone and
 * read names, coins and levels from the state of the running app, so what is told is what the app
 * holds at that moment. The functions at the end offer the same moves without words.
 */
#include "apps/phone/Story.h"

#include "apps/phone/ScriptedPhone.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/authentication/UserService.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/arena/ArenaFlowCordinator.h"
#include "game/launchpad/arena/ArenaItemView.h"
#include "game/launchpad/arena/ArenaUIHandler.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/MatchScene.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"
#include "game/messaging/LSMessageService.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/splash/SplashPanel.h"
#include "game/ui/build/Controls.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"

using namespace engine;
using authentication::UserService;
using wallet_and_xp::XP;

namespace {

constexpr const char *Number = "2025550143", *SecondNumber = "2025550177";
constexpr const char* SignInButton = "Continue with phone number";
constexpr const char *FreeEvent = "Friendly Rally", *CoinEvent = "Club Match";
constexpr double LongestMatch = 3600;

template <class... Values>
void Tell(fmt::format_string<Values...> sentence, Values&&... values) {
    // The finished sentence is printed as a value, so braces in a name or a message are not read
    // as placeholders.
    fmt::print("{}\n", fmt::format(sentence, std::forward<Values>(values)...));
}

void WaitForLobby(ScriptedPhone& phone) { phone.WaitForButton("Contests"); }

std::string ChampName() {
    return (*character::CharacterDataHandler::SelectedCharacter)->GetCharacterDisplayName(false).Str();
}

int Amount(const char* currency) { return wallet_and_xp::Wallet::Instance()->AmountOf(currency); }
int Coins() { return Amount("COINS"); }

bool IsOnCourt() { return Scenes::Active().name == match::MatchScene::name; }

bool IsPlaying() {
    Ref<match::GameInstance> game = match::GameManager::CurrentGame();
    // False before the first serve and after the last point alike, so it can tell the end of a
    // match only after it has been true once.
    return game && game->matchInProgress && game->ball;
}

void WaitForFirstServe(ScriptedPhone& phone) {
    phone.WaitFor("the court", &IsOnCourt);
    // Added between the two waits: the court is the active scene by then, and somebody is there to
    // play from the first ball on.
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    phone.WaitFor("the first serve", &IsPlaying);
}

/// From any page of the lobby.
void TapEvent(ScriptedPhone& phone, const char* event) {
    phone.Tap("Contests");
    phone.Tap(event);
}

/// Also below a popup.
Ref<battle::ResultScreenPanelBase> ShownResult() {
    // Panels that take no taps are passed over. When none is left the answer is null, which a
    // caller has to check until the result has shown.
    for (const auto& result : FindAll<battle::ResultScreenPanelBase>())
        if (result->TakesTaps()) return result;
    return {};
}

void CollectLevelPrizes(ScriptedPhone& phone) {
    phone.WaitForButton("COLLECT");
    std::vector<std::string> prizes;
    // The titles are gathered while the popup is still open, since the sentence comes before the
    // tap. Titles A, B and C are told as "A and B and C".
    for (const auto& prize : XP::Instance()->Get()->levelRewardPopupDtos) prizes.push_back(prize.title.Str());
    Tell("\nThe experience lifts him to level {}, which brings {}.", XP::Level(), Join(prizes, " and "));
    phone.Picture("level");
    phone.Tap("COLLECT");
    // Some prizes, such as shards, have a popup of their own.
    phone.Run(1);
    phone.WaitFor("the prizes", [&] {
        // The check keeps the tap from a button that is missing or cannot be reached yet. The next
        // pass tries again, so several popups are collected in turn.
        if (Ref<Button> collect = ButtonReading("Collect"); CanBeReached(collect)) phone.TapAt(MiddleOf(collect));
        // Both are asked because the text can be gone for a moment while the collection still
        // runs.
        return !phone.Shows("Collect") && !rewards::RewardsFlowManager::IsRewardCollectionInProgress();
    });
}

/// Until its rewards have flown. Answers its heading.
std::string WaitForResult(ScriptedPhone& phone) {
    // The null check comes first, as no panel takes taps until the result appears. The container
    // is asked for as well because the buttons may show later than the panel.
    phone.WaitFor("the result", [] { return ShownResult() && ShownResult()->buttonsContainer->ActiveInHierarchy(); });
    phone.Run(0.3); // the last XP lands
    // The level popup has to be collected before the result below it can be tapped.
    if (ui::PanelManager::TopPanel() == ui::PanelType::LevelUpPopup) CollectLevelPrizes(phone);
    phone.WaitForButton(ui::LabelOf(ShownResult()->doneButton)->text);
    // The heading is read from the panel that is still shown, so this must happen before
    // LeaveResult.
    return ShownResult()->gameResultViewModel->ResultText();
}

void LeaveResult(ScriptedPhone& phone) {
    phone.Tap(ui::LabelOf(ShownResult()->doneButton)->text);
    WaitForLobby(phone);
}

// ---- the steps. Each begins where the one before it has left the screen.

void WatchItLoad(ScriptedPhone& phone) {
    phone.WaitFor("the splash", [] { return !FindAll<splash::SplashPanel>().empty(); });
    // Read at once, because the splash goes away by itself. The picture is taken without delay for
    // the same reason.
    std::string info = FindAll<splash::SplashPanel>().front()->progressInfoText->text;
    phone.Picture("splash", 0);
    phone.WaitForText(SignInButton);
    // The clock is read after the sign-in button has appeared, so the seconds told include the
    // whole way to the welcome.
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
    // A copy, so that the code stays the same while the phone runs on and further messages may
    // arrive.
    const backend::Sms sms = phone.Server().sms.back();
    Tell("He types his number, and a moment later his phone buzzes:\n\n    {}\n", sms.ToText());
    // Typed in two parts, so that the picture shows a half-filled code: 123456 is typed as 1234
    // and then 56. The code needs at least four characters, or the second substr throws.
    phone.Type(sms.code.substr(0, 4));
    phone.Picture("code");
    phone.Type(sms.code.substr(4));
    WaitForLobby(phone);
    Tell("He types the code and is in. The game calls him {}.", UserService::GetUserName());
    // The lobby can show before the message channel stands. The story goes on only when both are
    // there.
    phone.WaitFor("the channel", [] { return messaging::LSMessageService::Instance()->Connected(); });
}

void LookAtChamps(ScriptedPhone& phone) {
    WaitForLobby(phone);
    phone.Picture("home", 1);
    phone.Tap("Change champ");
    phone.WaitForButton("Confirm");
    std::vector<std::string> names;
    // Each tap selects a champ, so the last one in the list is the one that "Confirm" keeps. That
    // is why names.back() is told as his choice, and why the list must not be empty.
    for (const character::Item& champ : **character::CharacterDataHandler::CharactersInfo) {
        names.push_back(champ->GetCharacterDisplayName(false));
        phone.Tap(names.back());
        phone.Picture("champ", 1);
    }
    phone.Tap("Confirm");
    Tell("His champs are waiting: {}. He looks at each, and stays with {}.", Join(names, ", "), names.back());
}

void ReadTheList(ScriptedPhone& phone) {
    phone.Tap("Contests");
    WaitForLobby(phone);
    Tell("He has {} coins and {} tickets, and these events are on:\n", Coins(), Amount("TICKETS"));
    // Names are padded to 19 columns: "Friendly Rally" has 14 characters and gets 5 spaces. A name
    // of 19 or more would run straight into its description.
    for (const auto& event : gameContent::StaticDataUseCase::Instance()->GetValidGameEvents())
        Tell("    {:<19}{}{}", event->displayName, event->eventDescription, event->IsEventLocked() ? " (Locked.)" : "");
    phone.Picture("events");
}

void QuickPlay(ScriptedPhone& phone) {
    phone.Tap("QUICK PLAY");
    // The top panel tells the two stages apart: the search has one of its own, and another
    // replaces it once an opponent is found.
    phone.WaitFor("the search", [] { return ui::PanelManager::TopPanel() == ui::PanelType::MatchMakingPanel; });
    phone.Picture("search", 2);
    phone.WaitFor("an opponent", [] { return ui::PanelManager::TopPanel() == ui::PanelType::GamePlayPanel; });
    Tell("Nobody else is looking for a match just now, so the server sends a bot.\n");
    phone.Picture("opponent", 1.5);
}

void EnterForFree(ScriptedPhone& phone) {
    Tell("\nHe taps quick play. His first match is a \"{}\", which costs nothing.", FreeEvent);
    QuickPlay(phone);
}

void EnterForCoins(ScriptedPhone& phone) {
    Tell("Now quick play offers a \"{}\", which costs coins. He dares it.", CoinEvent);
    QuickPlay(phone);
}

void PlayMatch(ScriptedPhone& phone) {
    WaitForFirstServe(phone);
    // The third hit after a serve makes a rally long enough. IsPlaying is asked first: it guards
    // the game and its ball against null, and it ends the wait when the match is over before such
    // a rally came.
    auto isLong = [] { return !IsPlaying() || match::GameManager::CurrentGame()->ball->hitsSinceServe > 2; };
    phone.WaitFor("a rally", isLong, LongestMatch);
    phone.Picture("rally", 0.3);
    phone.WaitFor("the last point", std::not_fn(&IsPlaying), LongestMatch);
    phone.Picture("winner", 1.5);
}

void ReadTheResult(ScriptedPhone& phone) {
    // WaitForResult runs before the sentence is printed, so a new level and its prizes are told
    // ahead of the heading.
    Tell("\n\"{}\", says the server.", WaitForResult(phone));
    // The rewards belong to the result panel and are read before it is left. The totals further
    // down are read only once the lobby is back.
    for (const auto& reward : ShownResult()->currentRewards)
        Tell("    + {} {}", reward->rewardTotal, reward->rewardName->text);
    phone.Picture("result", 1);
    LeaveResult(phone);
    Tell("Back in the lobby he has {} coins, and {} points of experience at level {}.\n", Coins(), XP::Points(),
         XP::Level());
    phone.Picture("back");
}

void WinAnArenaLevel(ScriptedPhone& phone) {
    constexpr int MostTries = 3;
    phone.Tap("Contests");
    phone.Tap("Arena");
    phone.WaitForText("Harbour Open");
    Ref<launchpad::ArenaItemView> card = launchpad::ArenaFlowCordinator::Instance->arenaUIHandler->items.front();
    // Evaluated afresh at each call, so it sees the level that a match has just changed.
    auto isFinished = [&] { return card->GetCardData()->currentLevel > 0; };
    // Copied before the first match, because the card's label may change once the level is won.
    std::string reward = card->rewardAmount->text;
    Tell("\nHe opens the arena. Its first level, in the \"{}\", pays {} coins for one win.\n", card->text->text,
         reward);
    // Stops at the first win. After a loss and a win, tries 0 and 1 have been played and the third
    // is left out.
    for (int tries = 0; tries < MostTries && !isFinished(); ++tries) {
        phone.Picture("arena", 2);
        phone.TapAt(MiddleOf(card->entryButtonParent));
        PlayMatch(phone);
        ReadTheResult(phone);
    }
    // Tell returns nothing, so this both tells the sentence and ends the step, with the arena
    // still open.
    if (!isFinished()) return Tell("The arena's reward will have to wait.");
    // Winning and being paid are separate: currentLevel ended the loop, while lastRedeemedLevel
    // shows that the reward was handed out.
    phone.WaitFor("the reward", [&] { return card->GetCardData()->progressChallengeData->lastRedeemedLevel > 0; });
    Tell("The arena's {} coins are among them, and its next level stands at {}.", reward, card->progressCount->text);
}

void ComeBack(ScriptedPhone& phone) {
    // Nothing is typed here, so the wait succeeds only if the app still knows the player from the
    // launch before.
    WaitForLobby(phone);
    Tell("He closes the app and opens it again. Nobody asks for his number: {} is back, and {} is ready to play.",
         UserService::GetUserName(), ChampName());
    phone.Picture("next-time");
}

using Step = void (*)(ScriptedPhone&);

/// The steps of each launch of the app.
const std::vector<Step> Launches[] = {
    {WatchItLoad, SignIn, LookAtChamps, EnterForFree, PlayMatch, ReadTheResult, EnterForCoins, PlayMatch, ReadTheResult,
     ReadTheList, WinAnArenaLevel},
    {ComeBack},
};

// Answers for the app that is current, so first(Name) and second(Name) give two different players.
std::string Name() { return authentication::UserService::RetrieveUser()->userName; }

void MeetOnline(ScriptedPhone& phone, App& first, App& second) {
    // The first phone finishes the step before the second begins it. A step must therefore not
    // wait for something that the second phone does only later in the same step.
    auto onBoth = [&](const std::function<void()>& step) { first(step), second(step); };
    onBoth([&] { WaitForLobby(phone); });
    // Only the first player's coins are read and told for both, which relies on new players
    // starting with the same amount.
    Tell("{} and {} have signed in, each on a phone of his own and with {} coins.", first(Name), second(Name),
         first(Coins));
    // The taps are a round of their own. If tapping and waiting were one step, the first phone
    // would wait for an opponent before the second had entered.
    onBoth([&] { TapEvent(phone, CoinEvent); });
    onBoth([&] {
        phone.WaitFor("an opponent", [] { return ui::PanelManager::TopPanel() == ui::PanelType::GamePlayPanel; });
    });
    Tell("Both tap \"{}\". The back end pairs them, takes the fee, and sends them to the match server.\n", CoinEvent);
    onBoth([&] { phone.Picture("opponent", 0.7); });
    // PlayMatch adds an AutoPlayer only on the phone it runs for. The second needs its own before
    // that call, which does not return until the last point.
    second([] { SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>(); });
    first([&] { PlayMatch(phone); });
    onBoth([&] {
        std::string heading = WaitForResult(phone);
        Tell("\n\"{}\", {} reads, and has {} coins and {} points of experience.", heading, Name(), Coins(),
             XP::Points());
        phone.Picture("result");
        LeaveResult(phone);
    });
}

}

void TellStory(const Options& options) {
    // One phone serves both launches, so the account made in the first is still there when
    // ComeBack runs.
    ScriptedPhone phone(options);
    for (const auto& steps : Launches)
        phone.Use([&] {
            for (Step step : steps) step(phone);
        });
}

void TellOnlineStory(const Options& options) {
    ScriptedPhone phone(options);
    SignInTwo(phone);
    // The sign-in left both phones closed. This opens them again, and so MeetOnline begins by
    // waiting for the lobby.
    phone.UseTwo([&](App& first, App& second) { MeetOnline(phone, first, second); });
}

void SignInQuietly(ScriptedPhone& phone, const std::string& number) {
    phone.Tap(SignInButton);
    phone.Type(number);
    phone.Tap("Continue");
    phone.WaitForText("Enter your code");
    // Takes the newest message as this player's, and returns without waiting for the lobby. A
    // caller who needs the lobby waits for it himself.
    phone.Type(phone.Server().sms.back().code);
}

void SignInTwo(ScriptedPhone& phone) {
    // Started before either phone is in use, as only phones that connect later are told its port.
    phone.Server().StartMatchServer();
    // Time enough for one person to reach the other window, within the 20 seconds of a search.
    phone.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 18; });
    phone.UseTwo([&](App& first, App& second) {
        // The first player is in the lobby before the second asks for a code, so the newest
        // message belongs to the one who is typing.
        first([&] { SignInQuietly(phone, Number), WaitForLobby(phone); });
        second([&] { SignInQuietly(phone, SecondNumber), WaitForLobby(phone); });
    });
}

void StartFreeMatch(ScriptedPhone& phone, const std::function<void()>& onTap) {
    WaitForLobby(phone);
    TapEvent(phone, FreeEvent);
    // Called between the tap and the wait for the court, so the caller can mark that moment. It is
    // called without a check, and an empty function would throw.
    onTap();
    WaitForFirstServe(phone);
}

void FinishMatch(ScriptedPhone& phone) {
    // The match must have begun, as it has after StartFreeMatch. Otherwise this wait ends at once
    // and the next one looks for a result that is not there.
    phone.WaitFor("the last point", std::not_fn(&IsPlaying), LongestMatch);
    WaitForResult(phone);
    LeaveResult(phone);
}

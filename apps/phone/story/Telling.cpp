/*
 * Holds the steps and readings that several chapters share. Short functions read names, balances
 * and labels from the game's own objects, while the longer ones tap, wait for a panel or a change,
 * and take pictures on the way. A match goes from PlayMatch to ReadTheResult, whose answer
 * UntilWon can use to decide on another try.
 */
#include "apps/phone/story/Telling.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"

using namespace engine;
using wallet_and_xp::XP;

std::string PlayerName() { return authentication::UserService::GetUserName(); }

std::string ChampName() {
    return (*character::CharacterDataHandler::SelectedCharacter)->GetCharacterDisplayName(false).Str();
}

// The last of the revealed champs, so there has to be at least one.
std::string NewestChamp() {
    return character::CharacterModelInfo::Instance()->Revealed().back()->GetCharacterDisplayName(false).Str();
}

int Coins() { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); }
int Tickets() { return wallet_and_xp::Wallet::Instance()->AmountOf("TICKETS"); }

std::string Read(const Ref<Label>& label) {
    std::string text = label->PlainText();
    // Line breaks become spaces first, so that the next step can shorten mixed runs as well: "A \n
    // B" turns into "A B".
    std::ranges::replace(text, '\n', ' ');
    text.erase(std::ranges::unique(text, [](char a, char b) { return a == ' ' && b == ' '; }).begin(), text.end());
    return Trim(text);
}

void Press(ScriptedPhone& phone, const Ref<Button>& button) {
    // Waits until a tap would reach the button; its object's name says what was awaited.
    phone.WaitFor(button->Owner().name, [&] { return CanBeReached(button); });
    phone.TapAt(MiddleOf(button));
}

int Pay(ScriptedPhone& phone, const std::function<void()>& steps) {
    int coins = Coins();
    steps();
    // The balance may fall some time after the last tap. From 500 coins down to 380 the price is
    // 120; steps that cost nothing would never end this wait.
    phone.WaitFor("the price", [&] { return Coins() < coins; });
    return coins - Coins();
}

void MeetABot(ScriptedPhone& phone) {
    phone.WaitFor("the search", [] { return ui::PanelManager::TopPanel() == ui::PanelType::MatchMakingPanel; });
    phone.Picture("search", 2);
    phone.WaitFor("an opponent", [] { return ui::PanelManager::TopPanel() == ui::PanelType::GamePlayPanel; });
    phone.Picture("opponent", 1.5);
}

void PlayMatch(ScriptedPhone& phone, Form form) {
    WaitForFirstServe(phone, form);
    // The end of play counts too, or a match without a second hit would be waited for in vain. It
    // is asked first, so the ball is looked at only during play.
    auto isLong = [] { return !IsPlaying() || match::GameManager::CurrentGame()->ball->hitsSinceServe > 1; };
    phone.WaitFor("a rally", isLong, LongestMatch);
    phone.Picture("rally", 0.3);
    WaitForLastPoint(phone);
    phone.Picture("winner", 1.5);
}

bool ReadTheResult(ScriptedPhone& phone) {
    std::vector<std::string> rewards, prizes;
    // The prizes of a new level are gathered in the callback, while the wait for the result is
    // still going on. Without a new level the list stays empty and the sentence about it is left
    // out.
    WaitForResult(phone, [&] {
        for (const auto& prize : XP::Instance()->Get()->levelRewardPopupDtos) prizes.push_back(prize.title.Str());
        phone.Picture("level");
    });
    for (const auto& reward : ShownResult()->currentRewards)
        rewards.push_back(fmt::format("{} {}", reward->rewardTotal, reward->rewardName->text));
    Tell("The result brings him {}.", rewards.empty() ? "nothing" : Join(rewards, ", "));
    if (!prizes.empty()) Tell("That lifts him to level {}, with {} on top.", XP::Level(), Join(prizes, " and "));
    phone.Picture("result", 1);
    // The outcome comes from the battle session, not from the words on the screen.
    return battle::BattleFlowCoordinator::Instance()->battleSession->GetMyResult() == battle::GameResult::WIN;
}

void OpenAChest(ScriptedPhone& phone) {
    phone.Picture("chest", 1);
    phone.Tap("Tap to open");
    phone.Picture("opened", 2);
    CollectPrizes(phone);
}

void UntilWon(const std::function<bool()>& play) {
    constexpr int MostTries = 6;
    // Counts the try that has just failed: the sixth loss finds `tries` at 6 and throws, so `play`
    // is called at most six times.
    for (int tries = 1; !play(); ++tries)
        if (tries == MostTries) throw std::runtime_error("The player can't win in his best form.");
}

void ChooseChamp(ScriptedPhone& phone, const std::string& name) {
    phone.Tap("Change champ");
    phone.WaitForButton("Info");
    phone.Tap("Champs");
    phone.Tap(name);
    phone.Picture("champ", 1);
    GoHome(phone);
}

/*
 * Makes the results of matches that were never played and opens them over the lobby. Play builds
 * the event, session, lines and XP, and ReachLevel may then replace the XP with one that brings a
 * new level. Show stores the lines in the session and ShowPast does without it, and both go
 * through Open, which waits for the panel and keeps it for the test. Play has to come first, as
 * the others use its session, and it doesn't touch the standings.
 */
#include "tests/game/battle/results/ShownResult.h"

#include "engine/paint/Capture.h"
#include "game/authentication/User.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/FlowPanels.h"
#include "game/battle/results/ResultPanels.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using gameContent::StaticDataUseCase;
using wallet_and_xp::UserXPResponse;

void ShownResult::Flow::OnNewGame(const Text& lastUserId, bool isStoryMode) {
    // Tests compare this text, for example "match without ann" for the opponent set up in Play.
    exits.push_back(Fill("{0} without {1}", isStoryMode ? "mission" : "match", lastUserId.Str()));
    LeavePanel(PanelType::ResultsScreenPanel);
}

void ShownResult::Flow::OnBattleClose() {
    exits.push_back("close");
    LoadingScreen::HideMmLoading();
}

ShownResult::ShownResult() {
    if (std::getenv("PICTURES")) PaintRenderTexturesWhenRead(); // or the champ's portrait is black
    phone.LaunchSignedIn();
    phone.Run(2);
}

authentication::LeanUser ShownResult::Me() {
    return authentication::LeanUser(*authentication::UserService::RetrieveUser());
}

void ShownResult::Play(GameResult result, int eventId) {
    // A copy, so that a test can change fees or schedules without touching the static data that
    // later calls look up.
    event = std::make_shared<gameContent::BattleEvent>(*StaticDataUseCase::Instance()->FindValidGameEvent(eventId));
    session = std::make_shared<BattleSession>(event, StaticDataUseCase::Instance()->GameData(), nullptr);
    authentication::LeanUser other;
    other.UserId = "ann";
    // The tags must not be seen on the screen: tests look for the name without them.
    other.UserName = "<b>Ann</b> of the Very Long Baseline";
    session->matchPlayers.push_back(other);
    session->PopulateGamePlayersMap();
    bool won = result == GameResult::WIN, lost = result == GameResult::LOSE;
    // A win is 7 : 4 and a loss 4 : 7, with the opposite result for the opponent. Other results
    // stand at 7 : 7 and are the same for both.
    lines = {{Me().UserId, 1, lost ? 4 : 7, false, result, Me()},
             {"ann", 2, won ? 4 : 7, false,
              won    ? GameResult::LOSE
              : lost ? GameResult::WIN
                     : result,
              other}};
    if (won) lines[0].VirtualRewards = {{180, "COINS"}};
    // From 20 to 50 points within level 1, which makes the 30 XP shown.
    UserXPResponse xp{.level = 1, .points = 50, .nextTarget = 100, .oldLevel = 1, .oldPoints = 20};
    wallet_and_xp::XP::Instance()->Set(xp);
    session->StoreUserLatestXP(xp);
    flow->exits.clear();
}

void ShownResult::ReachLevel() {
    // Also 30 points, but from 80 to 110, past the 100 needed for level 2.
    UserXPResponse xp{.level = 2, .points = 110, .nextTarget = 300, .oldLevel = 1, .oldPoints = 80, .prevTarget = 100};
    xp.levelRewardPopupDtos = {
        {.title = "100 Coins", .rewardType = "VirtualCurrency", .virtualAmount = 100, .currencyType = "COINS"}};
    wallet_and_xp::XP::Instance()->Set(xp);
    session->StoreUserLatestXP(xp);
}

void ShownResult::Open(PanelType type, std::shared_ptr<BattleSession> shown) {
    // With a session the lines are left out here, since Show has stored them in it. Without one
    // they are handed over directly.
    auto model = std::make_shared<MultiPlayerGameResultViewModel>(
        session->gameData, shown, shown ? std::nullopt : std::optional(lines), standings, nullptr, nullptr, flow);
    model->BattleId = ToText(event->id);
    ShowResult(type, model);
    phone.WaitFor("the result", [type] { return PanelManager::TopPanel() == type; });
    panel = PanelManager::GetRegisteredPanel<ResultScreenPanelBase>(type);
}

void ShownResult::Show(PanelType type) {
    session->SetLocalResultList(lines);
    Open(type, session);
}

void ShownResult::ShowPast() { Open(PanelType::ResultsScreenPanel, nullptr); }

void ShownResult::ShowWhole(PanelType type) {
    Show(type);
    phone.Run(4);
}

void ShownResult::Leave() {
    phone.PressBack();
    phone.Run(0.5);
}

}

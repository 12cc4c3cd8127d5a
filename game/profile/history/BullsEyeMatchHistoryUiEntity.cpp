/*
 * Fills the row of a solo run with the player's own score, and on a tap builds a result from the
 * entry and opens the single-play result screen.
 */
#include "game/profile/history/BullsEyeMatchHistoryUiEntity.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/battle/results/ResultPanels.h"
#include "game/battle/results/ResultViewModelBase.h"
#include "game/ui/OptionalParts.h"

namespace profile {

using battle::BattleUtility;

void BullsEyeMatchHistoryUiEntity::UpdateUserDetails() {
    SetText(selfScore, GetScore(selfSummary));
    SetText(selfScoreTitle, "Your Score");
}

void BullsEyeMatchHistoryUiEntity::LoadResultScreen() {
    const std::vector<Summary>& players = entry_->UserSummaries;
    // The first summary decides what kind of session this was; the test for an empty list has to
    // come before it.
    if (players.empty() || players.front().PvpSessionType != battle::PvPSessionType::SINGLE_PLAY) return;
    auto game =
        BattleUtility::GetGameData(BattleUtility::GetGameIdFrom(entry_->GameSessionId), gameContent::GameMode::BATTLE);
    if (!game) return;
    auto result = std::make_shared<battle::ResultViewModelBase>(game, nullptr, players, nullptr, nullptr, nullptr,
                                                                Ref<IGameResultClosure>(this));
    result->BattleId = BattleUtility::GetBattleIdFrom(entry_->GameSessionId);
    battle::ShowResult(PanelType::SinglePlayResultScreenPanel, result, true);
    // OnTapped() switched the button off before calling this; it is given back once the result is
    // up, so the row can be opened again.
    EnableViewButton();
}

}

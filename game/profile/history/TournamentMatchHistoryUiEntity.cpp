/*
 * Shows a tournament entry of the match history: the player's rank and score, the state of the
 * refund, and where a tap leads. Nearly all of it turns on OwnResult. A waiting entry gets a
 * countdown or the attempts left, a cancelled recorded one gets "Refunded", and only a win or a
 * loss opens the completion popup.
 */
#include "game/profile/history/TournamentMatchHistoryUiEntity.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/results/TournamentCompleteInfoPopup.h"
#include "game/ui/OptionalParts.h"

namespace profile {

using battle::BattleUtility;
using enum battle::GameResult;

void TournamentMatchHistoryUiEntity::SetResultValues() {
    // The base class goes first, so that the texts set below have the last word.
    MatchHistoryUIEntity::SetResultValues();
    if (OwnResult() == ASYNC_AWAITING) return ShowWaiting();
    if (OwnResult() != ASYNC_CANCELLED || selfSummary->PvpSessionType != battle::PvPSessionType::ASYNC_RECORD) return;
    SetText(refundText, "Refunded");
    SetVisible(refundText, true);
}

void TournamentMatchHistoryUiEntity::ShowWaiting() {
    SetText(titleText, ToUpper(entry_->RefundTime ? "Waiting for Players" : "In Progress"));
    // Dividing by 1000 turns 1700000000000 into 1700000000, the same scale as the second that the
    // pending row takes from a session id.
    if (entry_->RefundTime) return CountDownToRefund(*entry_->RefundTime / 1000);
    auto event = BattleUtility::GetBattleData(BattleUtility::GetBattleIdFrom(entry_->GameSessionId));
    if (!event) return;
    // With maxEntryCount 5 and entryFeeIndex 2 the text says 3.
    SetText(refundText, "Attempts left: " + ToText(event->maxEntryCount - event->entryFeeIndex));
    SetVisible(refundText, true);
}

void TournamentMatchHistoryUiEntity::UpdateUserDetails() {
    bool isRanked = OwnResult() == LOSE || OwnResult() == TIE || OwnResult() == WIN;
    // "TBD" stands for a result that isn't final; a final one that came without a rank leaves the
    // label blank.
    SetText(selfRank, !isRanked ? "TBD" : selfSummary->Rank ? ToText(*selfSummary->Rank) : "");
    SetText(selfRankTitle, "Your Rank");
    SetText(selfScore, GetScore(selfSummary));
    SetText(selfScoreTitle, "Your Score");
}

void TournamentMatchHistoryUiEntity::LoadResultScreen() {
    if (!entry_->IsTournamentHistory()) return;
    // Waiting and cancelled entries take this way, as they have no final standing for the popup.
    if (OwnResult() != LOSE && OwnResult() != WIN) return PlayAgain();
    LoadTournamentCompletePopUp(*selfSummary);
}

void TournamentMatchHistoryUiEntity::LoadTournamentCompletePopUp(const Summary& summary) {
    tournament::TournamentCompleteInfoPopup::Make()->Initialise(summary, *entry_);
    EnableViewButton();
}

}

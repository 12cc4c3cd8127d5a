/*
 * Writes each summary's score and heading on the player's side or the opponent's, and opens the
 * match's result by its session id.
 */
#include "game/profile/history/PvpMatchHistoryUiEntity.h"

#include "game/ui/OptionalParts.h"

namespace profile {

void PvpMatchHistoryUiEntity::UpdateUserDetails() {
    for (const Summary& player : entry_->UserSummaries) {
        bool isSelf = player.IsSelf();
        SetText(isSelf ? selfScore : opponentScore, GetScore(&player));
        SetText(isSelf ? selfScoreTitle : opponentScoreTitle, isSelf ? "Your Score" : "Opponent Score");
    }
}

void PvpMatchHistoryUiEntity::LoadResultScreen() {
    // Without a session id there is no result to open.
    if (entry_->GameSessionId.IsNone()) return;
    EnableViewButton();
    OpenResult(entry_->GameSessionId);
}

}

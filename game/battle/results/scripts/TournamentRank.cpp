/*
 * Shows a tournament place as an ordinal with a matching sprite.
 */
#include "game/battle/results/scripts/TournamentRank.h"

#include "engine/ui/Layout.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/tournament/data/AsyncTournamentResult.h"

namespace battle {

void TournamentRank::SetRank(int rank, const std::string& battleEventId) {
    Owner().SetActive(rank != tournament::AsyncTournamentResult::NoRank);
    // With a stored place of 3, a new place of 5 gives true and the second sprite; 2 or 3 gives
    // false and the first.
    isRankIncreased = ReaderWriter::GetInt(Fill("TournamentSelfRankValue{0}", battleEventId)) < rank;
    rankValue->text = Utility::GetOrdinalString(rank);
    SetRankImage();
    MarkForRebuild(holder);
}

}

#include "game/tournament/lobby/TournamentLobbyLeaderboardInfo.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/Standings.h"
#include "game/ui/OptionalParts.h"

namespace tournament {

void TournamentLobbyLeaderboardInfo::Initialize(const BattleSessionResult* standings,
                                                const gameContent::BattleEvent& battleEvent) {
    Reset();
    bestScoreTitleText->text = battle::BattleUtility::GetWinScoreLogicLabelText(battleEvent.winScoreLogic);
    emptyLeaderboard->SetActive(!standings);
    loadingLeaderboard->SetActive(standings);
    const AsyncTournamentResult* own = OwnLine(standings);
    SetVisible(selfStatusInfo, true);
    selfStatusInfo->Initialize(own, battleEvent);
    if (!standings) return;

    for (const AsyncTournamentResult& line : standings->PlayerResultDataList) {
        auto row = addedEntries_.emplace_back(Clone(playerStatusInfo, parentTransform));
        SetVisible(row, true);
        row->Initialize(&line, battleEvent);
    }
    int32_t last = battleEvent.forcedAsyncPlayerCount.value_or(0);
    ReaderWriter::SetInt(Fill("TournamentSelfRankValue{0}", battleEvent.id),
                         TournamentLobbyPlayerStatusInfo::PlaceOf(own).value_or(last));
}

void TournamentLobbyLeaderboardInfo::Reset() {
    for (const auto& row : std::exchange(addedEntries_, {}))
        if (row) Destroy(&row->Owner());
    // The next table may be another event's, and takes time to come.
    SetVisible(selfStatusInfo, false);
    SetVisible(emptyLeaderboard, false);
    SetVisible(loadingLeaderboard, true);
}

}

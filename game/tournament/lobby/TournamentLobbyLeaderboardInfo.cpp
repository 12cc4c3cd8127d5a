/*
 * Fills the leaderboard tab: the list of results, the player's own row and the stored place.
 * Initialize keeps the standings and gives the list only a count; the list then asks RowAt for
 * rows by index, so standings_ has to stay as long as the count is above zero. Reset returns the
 * tab to waiting for the next table.
 */
#include "game/tournament/lobby/TournamentLobbyLeaderboardInfo.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/Standings.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"

namespace tournament {

void TournamentLobbyLeaderboardInfo::Initialize(std::shared_ptr<const BattleSessionResult> standings,
                                                std::shared_ptr<const gameContent::BattleEvent> battleEvent) {
    standings_ = std::move(standings);
    battleEvent_ = std::move(battleEvent);
    bestScoreTitleText->text = battle::BattleUtility::GetWinScoreLogicLabelText(battleEvent_->winScoreLogic);
    // Just one of the two shows: the empty notice without standings, the rows' holder with them.
    emptyLeaderboard->SetActive(!standings_);
    loadingLeaderboard->SetActive(standings_ != nullptr);
    const AsyncTournamentResult* own = OwnLine(standings_.get());
    SetVisible(selfStatusInfo, true);
    selfStatusInfo->Initialize(own, *battleEvent_);
    if (!list->Initialized()) list->Init(0, WhileAlive(this, &TournamentLobbyLeaderboardInfo::RowAt));
    list->SetCount(standings_ ? static_cast<int>(standings_->PlayerResultDataList.size()) : 0);
    list->Refresh();
    // Without standings the place stored earlier stays as it was.
    if (!standings_) return;

    // A player without a place is stored as last: with a forced player count of 10 he gets 10, and
    // 0 if the event sets no count.
    int32_t last = battleEvent_->forcedAsyncPlayerCount.value_or(0);
    ReaderWriter::SetInt(Fill("TournamentSelfRankValue{0}", battleEvent_->id),
                         TournamentLobbyPlayerStatusInfo::PlaceOf(own).value_or(last));
}

Ref<ListItem> TournamentLobbyLeaderboardInfo::RowAt(int index) {
    auto item = list->NewItem(LongListItem);
    item->Get<TournamentLobbyPlayerStatusInfo>()->Initialize(&standings_->PlayerResultDataList[index], *battleEvent_);
    return item;
}

void TournamentLobbyLeaderboardInfo::Reset() {
    // The count drops to zero before the standings go, so that no row is asked of a null table.
    list->SetCount(0);
    standings_ = nullptr;
    // The next table may be another event's, and takes time to come.
    SetVisible(selfStatusInfo, false);
    SetVisible(emptyLeaderboard, false);
    SetVisible(loadingLeaderboard, true);
}

}

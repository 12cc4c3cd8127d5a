#pragma once

#include "engine/ui/list/ListView.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/tournament/lobby/TournamentLobbyPlayerStatusInfo.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace tournament {

/// The second tab of the screen before a tournament: its table, and the player's own row below. It stores his place,
/// so that his next result can tell whether he has moved.
class TournamentLobbyLeaderboardInfo : public Component, public launchpad::ITabInfo {
public:
    /// Its items are `TournamentLobbyPlayerStatusInfo`s.
    Ref<ListView> list;
    /// The player's own row.
    Ref<TournamentLobbyPlayerStatusInfo> selfStatusInfo;
    Ref<Label> bestScoreTitleText;
    /// What shows without standings, and what holds the rows.
    Ref<SceneObject> emptyLeaderboard, loadingLeaderboard;

    /// The standings may be null. Newer ones leave the list where it was scrolled to.
    void Initialize(std::shared_ptr<const BattleSessionResult> standings,
                    std::shared_ptr<const gameContent::BattleEvent> battleEvent);
    void Reset() override;

private:
    Ref<ListItem> RowAt(int index);

    std::shared_ptr<const BattleSessionResult> standings_;
    std::shared_ptr<const gameContent::BattleEvent> battleEvent_;
};

}

#pragma once

#include "game/launchpad/tabs/ITabInfoChanger.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/tournament/lobby/TournamentLobbyPlayerStatusInfo.h"

namespace tournament {

/// The second tab of the screen before a tournament: its table, and the player's own row below. It stores his place,
/// so that his next result can tell whether he has moved.
class TournamentLobbyLeaderboardInfo : public Component, public launchpad::ITabInfo {
public:
    /// The template of the rows, and the player's own.
    Ref<TournamentLobbyPlayerStatusInfo> playerStatusInfo, selfStatusInfo;
    Ref<Label> bestScoreTitleText;
    Ref<SceneObject> parentTransform;
    /// What shows without standings, and what holds the rows.
    Ref<SceneObject> emptyLeaderboard, loadingLeaderboard;

    /// The standings may be null.
    void Initialize(const BattleSessionResult* standings, const gameContent::BattleEvent& battleEvent);
    void Reset() override;

private:
    std::vector<Ref<TournamentLobbyPlayerStatusInfo>> addedEntries_;
};

}

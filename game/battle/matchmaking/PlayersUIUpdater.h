#pragma once

#include "engine/ui/GridLayout.h"
#include "game/battle/matchmaking/MatchProfileEntity.h"

namespace battle {

/// How large the players' places are, and how far apart.
struct LayoutGroupData {
    Vec2 profileSize{0, 0}, spacing{0, 0};
};

/// Seats the players of a search in the places of the screen.
struct PlayersUIUpdater {
    std::vector<Ref<MatchProfileEntity>> matchProfileEntities;
    LayoutGroupData profileGroupInfo;
    Ref<GridLayout> gridLayoutGroup;
    /// Marks the place that is searched for; may be absent.
    Ref<Rect> playersScrollRT;

    void SetUpView(int maxPlayerCount);
    /// The signed-in player comes first. Those for whom there is no place aren't shown.
    void UpdatePlayers(std::vector<authentication::LeanUser> players, int maxPlayer, bool matchFound,
                       bool searchFinished);
};

}

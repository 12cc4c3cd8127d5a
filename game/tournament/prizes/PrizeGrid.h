#pragma once

#include "engine/ui/GridLayout.h"
#include "game/gameContent/data/RangedReward.h"
#include "game/tournament/prizes/TournamentLobbyPrizeRewardItem.h"

namespace tournament {

/// The prizes of one range beside each other. Rows that show them derive from it.
struct PrizeGrid {
    Ref<SceneObject> rewardsRoot;
    Ref<TournamentLobbyPrizeRewardItem> rewardItemTemplate;
    /// May be absent.
    Ref<GridLayout> gridLayoutGroup;
    int constraintSize = 3;
    /// With at least so many prizes, and with fewer.
    Vec2 defaultGridCellSize{40, 40}, underConstraintGridCellSize{75, 75};

    /// Makes these parts at the end of a row. They are 76 high.
    void MakePrizeGrid(SceneObject& row);
    /// In place of those before. `realAmount` is how the real prize reads; virtual ones of 0 are left out.
    void ShowPrizes(const gameContent::RangedReward& range, const std::string& realAmount);
    void ClearPrizes();
};

}

#pragma once

#include "engine/scene/SceneObject.h"
#include "game/gameContent/data/AdsPlacementDto.h"

namespace ads {

/// The levels of a ladder beside each other, each with its reward: taken, next or still locked.
struct LadderSteps {
    /// Around the current one, when there are more.
    static constexpr size_t MostShown = 4;

    static void Show(SceneObject& row, const gameContent::AdsABTestRewardsDto& ladder, size_t current);
};

}

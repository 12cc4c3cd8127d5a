#pragma once

#include <optional>
#include <vector>

#include "game/core/data/RewardsList.h"

namespace spinner {

/// What can be won on the wheel.
struct WheelConfigModel {
    struct Slot {
        /// The name of a `RewardType`.
        Text rewardType;
        double amount = 0;
        Text currencyCode;
        Text currencyType;
        /// Seconds of a timed booster.
        float duration = 0;
        /// In percent.
        float probability = 0;
        bool isJackpot = false;
        /// Of a champ, gear, pass or loot box.
        std::optional<gameContent::Reward> reward;
    };

    std::vector<Slot> Slots;
};

}

#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/character/ItemList.h"
#include "game/core/data/RewardsList.h"

namespace battle {
class BattleSession;
}

namespace character {

/// What the steps of one upgrade share, from the tap on "UPGRADE" to the last reward.
struct CharacterUpgradeInfo {
    /// Gets the rewards that had no page of their own.
    using OnRewardsLeft = std::function<void(const gameContent::Costs&)>;

    Item CharacterInfoData;
    bool InsufficientBalance = false;
    /// It has rewards but no price.
    bool UpgradeNotAvailable = false;
    std::string RewardAmountText, UpgradeAmountText;
    gameContent::Costs rewardsLists, upgradeFees;
    /// Null on the champ's own screen.
    std::shared_ptr<battle::BattleSession> BattleSession;
};

}

#pragma once

#include <memory>
#include <string>

#include "engine/data/Record.h"
#include "game/core/content/SpriteByName.h"
#include "game/core/data/RewardsList.h"

namespace spinner {

/// The icons for amounts up to a limit.
struct MultiplierThreshold {
    double multiplierThreshold = 10;
    std::shared_ptr<Sprite> icon, multiplierIcon;
    Vec2 iconSize{50, 50};
};
RECORD(MultiplierThreshold, multiplierThreshold, icon, multiplierIcon)

struct RewardMultiplierThreshold {
    MultiplierThreshold singleMultiplierThreshold, doubleMultiplierThreshold, tripleMultiplierThreshold;
};
RECORD(RewardMultiplierThreshold, singleMultiplierThreshold, doubleMultiplierThreshold, tripleMultiplierThreshold)

struct PaidSpinButtonViewData {
    std::shared_ptr<Sprite> icon;
    std::string text;
};
RECORD(PaidSpinButtonViewData, icon, text)

struct FinalRewardViewData {
    /// For `RewardsConfig::ToString`.
    std::string text;
};
RECORD(FinalRewardViewData, text)

struct PopUpInfo {
    std::string header;
    std::string headerIfJackpot = "Jackpot";
    /// For `RewardsConfig::ToString`.
    std::string message;
    float textSize = 0, spacing = 0;
};
RECORD(PopUpInfo, header, headerIfJackpot, message, textSize, spacing)

/// How one kind of reward is presented. Templates are named by their addresses.
struct RewardData {
    gameContent::RewardType rewardType{};
    /// Also what a loot box is found by.
    std::string displayName;
    std::shared_ptr<Sprite> icon;
    /// With one, the amount doesn't choose the icon.
    std::shared_ptr<Sprite> multiplierIcon;
    /// The entry holds for `currencyType` only.
    bool useCurrencyType = false;
    std::string currencyType;
    /// Its card on the wheel.
    std::string slotTemplate;
    PaidSpinButtonViewData paidSpinButton;
    FinalRewardViewData finalRewardViewData;
    PopUpInfo popupInfo;
    std::string details;
    /// The icon that flies when the reward is collected.
    std::string rewardCollectionAnimTemplate;
    RewardMultiplierThreshold rewardMultiplierThreshold;

    const MultiplierThreshold& GetThreshold(double amount) const {
        const auto& [single, twice, thrice] = rewardMultiplierThreshold;
        if (multiplierIcon || amount <= single.multiplierThreshold) return single;
        return amount <= twice.multiplierThreshold ? twice : thrice;
    }
};
RECORD(RewardData, (rewardType, ByName), displayName, icon, multiplierIcon, useCurrencyType, currencyType,
       (slotTemplate, "template"), paidSpinButton, finalRewardViewData, popupInfo, details,
       rewardCollectionAnimTemplate, rewardMultiplierThreshold)

}

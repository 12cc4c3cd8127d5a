/*
 * Fills one popup entry from its model: the background, the icon and the amount.
 */
#include "game/rewards/UpgradeRewardsUITemplate.h"

#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace rewards {

using wallet_and_xp::CurrencyIconConfig;

void UpgradeRewardsUITemplate::InitializeView(const CharacterUpgradePopupRewardData& model, const Text& currencyType,
                                              bool backgroundEnabled) {
    SetPartEnabled(background, backgroundEnabled);
    SetRewardIcon(model.rewardIcon, model.rewardIconUrl);
    SetRewardText(model.rewardAmount);
    // Comes after the model's icon, so that a collectible currency's own icon is the last one
    // asked for.
    if (CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(currencyType))
        CurrencyIconConfig::Instance()->SetRemoteCurrencyIcon(currencyType, RewardTypeIcon);
}

void UpgradeRewardsUITemplate::SetRewardIcon(std::shared_ptr<Sprite> sprite, const std::string& url) {
    // A sprite given along with a url is ignored, not shown while the url loads.
    if (!url.empty())
        CurrencyIconConfig::LoadRemoteIcon(RewardTypeIcon, url);
    else if (sprite)
        RewardTypeIcon->sprite = std::move(sprite);
}

void UpgradeRewardsUITemplate::HighlightBackground(Color color) { SetColor(background, color); }

}

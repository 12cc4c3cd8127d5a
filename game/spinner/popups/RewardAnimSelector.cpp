/*
 * Picks the reward that the last spin brought and sends its icon to the matching counter. Animate
 * reads the campaign, the wheel's slots and the spin's result from the shared models, so they have
 * to be up to date before it is called. Both public ways to start a flight end in Fly.
 */
#include "game/spinner/popups/RewardAnimSelector.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/spinner/models/ModelLocator.h"
#include "game/spinner/models/SpinnerModels.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace spinner {

void RewardAnimSelector::Animate() {
    // The order matters: a call while the component is inactive returns before the exchange and so
    // doesn't use up the one flight.
    if (!ActiveAndEnabled() || std::exchange(isClaimed, true)) return;
    ModelLocator& models = ModelLocator::Above(*this);
    const auto& campaign = *models.GetOrCreate<UserSpinnerModel>();
    // A completed campaign, such as 7 of 7, lets the final reward fly instead of the slot's.
    if (campaign.CurrentProgression.Value() == campaign.TotalProgression.Value()) {
        const auto& reward = *models.GetOrCreate<FinalReward>();
        return Fly(reward.rewardType, reward.CurrencyType);
    }
    const auto& slots = models.GetOrCreate<WheelConfigModel>()->Slots;
    // An index of -1, from before the first spin, is raised to 0; without that the cast would turn
    // it into a huge number.
    auto index = static_cast<size_t>(std::max(models.GetOrCreate<SpinResult>()->index, 0));
    if (index < slots.size()) Fly(slots[index].rewardType, slots[index].currencyType);
}

// Neither reads nor sets isClaimed, so it can run again without a new enabling.
void RewardAnimSelector::AnimateCoinCurrency() {
    Fly("VirtualCurrency", GameConfigManager::Instance->GetVirtualCurrency());
}

void RewardAnimSelector::Fly(const Text& rewardType, const Text& currencyType) {
    if (!rewardAnimDestinationSelector) return CustomLogger::LogError("rewardAnimDestinationSelector is null!");
    if (wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(currencyType)) return;
    std::string icon = RewardsConfig::Shared()->GetRewardCollectionAnimTemplate(rewardType, currencyType);
    rewardAnimDestinationSelector->SetRewardCurrencyDestination(rewardType, currencyType);
    rewardAnimDestinationSelector->AnimateToDestination(icon, nullptr, nullptr);
}

bool RewardAnimSelector::AnimDestinationEnabled() const {
    return rewardAnimDestinationSelector && rewardAnimDestinationSelector->AnimDestinationEnabled();
}

}

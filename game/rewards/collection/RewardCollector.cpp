#include "game/rewards/collection/RewardCollector.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace rewards {

void RewardCollector::SetRewardDestination(const Text& rewardType, const Text& currencyType) {
    if (ContainsIgnoreCase(rewardType, "VirtualCurrency")) {
        destinationSceneObject = OfVirtualCurrency(currencyType);
        return;
    }
    auto listed = rewardCurrencyDestinations.OfRewardType(rewardType);
    destinationSceneObject = listed.value_or(Ref<SceneObject>());
    if (!listed)
        CustomLogger::LogError(RewardCurrencyDestinations::LogTag,
                               RewardCurrencyDestinations::UnhandledMessage(rewardType, currencyType));
}

Ref<SceneObject> RewardCollector::OfVirtualCurrency(const Text& currencyType) const {
    const auto& counters = rewardCurrencyDestinations;
    Ref<GameConfigManager> config = *GameConfigManager::Instance;
    auto is = [&](const std::string& currency) { return ContainsIgnoreCase(currencyType, currency); };
    if (is(config->GetTicketCurrency())) return counters.TicketDestinationSceneObject;
    if (is(config->GetSeasonalCurrencyKey())) return counters.SeasonalCurrencyDestinationSceneObject;
    if (is(config->GetVirtualCurrency())) return counters.VirtualCurrencyDestinationSceneObject;
    bool isShard = IsEnumName<wallet_and_xp::ShardType>(currencyType) ||
                   wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(currencyType);
    return isShard ? counters.ShardDestinationSceneObject : destinationSceneObject;
}

}

/*
 * Turns a reward's type and currency into the spot its icons fly to, which
 * `RewardCollectionManager` reads before each run.
 */
#include "game/rewards/collection/RewardCollector.h"

#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace rewards {

void RewardCollector::SetRewardDestination(const Text& rewardType, const Text& currencyType) {
    if (ContainsIgnoreCase(rewardType, "VirtualCurrency")) {
        bool isCollectible = wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(currencyType);
        // Tries the currency's own counter first, then the shard counter for collectibles, and
        // otherwise keeps the previous choice.
        destinationSceneObject = rewardCurrencyDestinations.OfVirtualCurrency(currencyType)
                                     .value_or(isCollectible ? rewardCurrencyDestinations.ShardDestinationSceneObject
                                                             : destinationSceneObject);
        return;
    }
    auto listed = rewardCurrencyDestinations.OfRewardType(rewardType);
    // Unlike a currency, an unlisted type clears the choice, so its run has no icons.
    destinationSceneObject = listed.value_or(Ref<SceneObject>());
    if (!listed)
        CustomLogger::LogError(RewardCurrencyDestinations::LogTag,
                               RewardCurrencyDestinations::UnhandledMessage(rewardType, currencyType));
}

}

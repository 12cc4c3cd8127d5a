/*
 * Looks up the counter for a reward type or a currency by searching for known words in its name.
 * An empty optional means that the name is unknown, while a null reference inside it means a known
 * kind whose counter isn't set; callers rely on the difference.
 */
#include "game/rewards/flight/RewardCurrencyDestinations.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace ui {

std::optional<Ref<SceneObject>> RewardCurrencyDestinations::OfRewardType(std::string_view rewardType) const {
    // The first row found in the name wins, so the order counts: a type containing both
    // "BonusCurrency" and "XP" goes to the real currency counter.
    const std::pair<const char*, Ref<SceneObject>> rows[] = {
        {"DepositCurrency", RealCurrencyDestinationSceneObject},
        {"BonusCurrency", RealCurrencyDestinationSceneObject},
        {"XP", XpDestinationSceneObject},
        {"CPPoints", CpPointsDestinationSceneObject},
        {"ChampPoints", ChampPointsDestinationSceneObject},
    };
    for (const auto& [part, destination] : rows)
        if (ContainsIgnoreCase(rewardType, part)) return destination;
    return std::nullopt;
}

std::optional<Ref<SceneObject>> RewardCurrencyDestinations::OfVirtualCurrency(const Text& currencyType) const {
    const GameConfigManager& config = **GameConfigManager::Instance;
    auto is = [&](const std::string& currency) { return ContainsIgnoreCase(currencyType, currency); };
    // Here too the first match wins, so a text that contains both the ticket and the virtual
    // currency's name goes to the tickets.
    if (is(config.GetTicketCurrency())) return TicketDestinationSceneObject;
    if (is(config.GetVirtualCurrency())) return VirtualCurrencyDestinationSceneObject;
    if (is(config.GetSeasonalCurrencyKey())) return SeasonalCurrencyDestinationSceneObject;
    if (IsEnumName<wallet_and_xp::ShardType>(currencyType)) return ShardDestinationSceneObject;
    return std::nullopt;
}

std::string RewardCurrencyDestinations::UnhandledMessage(std::string_view rewardType, std::string_view currencyType) {
    return fmt::format("The following isn't currently handled for a destination: RewardType ({}) CurrencyType ({})",
                       rewardType, currencyType);
}

}

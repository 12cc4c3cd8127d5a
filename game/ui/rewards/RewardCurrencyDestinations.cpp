/*
 * Picks the scene object that a reward belongs to by the first table part that its type name
 * contains, whatever the case.
 */
#include "game/ui/rewards/RewardCurrencyDestinations.h"

namespace ui {

std::optional<Ref<SceneObject>> RewardCurrencyDestinations::OfRewardType(std::string_view rewardType) const {
    // Order decides when a name holds several parts: "XP_ChampPoints" goes to the XP destination.
    const std::pair<const char*, Ref<SceneObject>> rows[] = {
        {"DepositCurrency", RealCurrencyDestinationSceneObject},
        {"BonusCurrency", RealCurrencyDestinationSceneObject},
        {"XP", XpDestinationSceneObject},
        {"CPPoints", CpPointsDestinationSceneObject},
        {"ChampPoints", ChampPointsDestinationSceneObject},
    };
    for (const auto& [part, destination] : rows)
        if (ContainsIgnoreCase(rewardType, part)) return destination;
    // No row matched. A matching row whose object is unset still gives a value, with an empty ref
    // inside.
    return std::nullopt;
}

std::string RewardCurrencyDestinations::UnhandledMessage(std::string_view rewardType, std::string_view currencyType) {
    return fmt::format("The following isn't currently handled for a destination: RewardType ({}) CurrencyType ({})",
                       rewardType, currencyType);
}

}

#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/data/Text.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Where each kind of reward flies to.
struct RewardCurrencyDestinations {
    static constexpr const char* LogTag = "Reward Collection";

    Ref<SceneObject> VirtualCurrencyDestinationSceneObject, RealCurrencyDestinationSceneObject,
        TicketDestinationSceneObject, ShardDestinationSceneObject, XpDestinationSceneObject,
        CpPointsDestinationSceneObject, ChampPointsDestinationSceneObject, SeasonalCurrencyDestinationSceneObject;

    /// For money and points, by a part of the reward type's name in any case; nothing for other types.
    std::optional<Ref<SceneObject>> OfRewardType(std::string_view rewardType) const;
    /// For the game's own currencies and shards; nothing for others.
    std::optional<Ref<SceneObject>> OfVirtualCurrency(const Text& currencyType) const;
    static std::string UnhandledMessage(std::string_view rewardType, std::string_view currencyType);
};

}

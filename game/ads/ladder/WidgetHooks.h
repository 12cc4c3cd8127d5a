#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/ads/ladder/AdsLadderStatusForUser.h"
#include "game/gameContent/data/AdsPlacementDto.h"

namespace gameContent {
struct ShopItemDto;
}

namespace launchpad {

/// What the home page's widgets ask of the ads and the shop. A widget hides itself while nobody answers.
struct WidgetHooks {
    using Ladder = gameContent::AdsABTestRewardsDto;
    using ShopItem = std::shared_ptr<gameContent::ShopItemDto>;

    static inline Global<Query<std::optional<Ladder>>> GetAdVariantDto;
    static inline Global<Query<std::optional<AdsLadderStatusForUser>>> AdsLadderStatus;
    /// Asks the server for the status, and calls back whatever the answer is.
    static inline Global<Event<std::function<void()>>> FetchUsersAdMetaData;
    /// Tells whether an ad was watched to its end.
    static inline Global<Event<const Ladder&, std::function<void(bool)>>> ShowAdRewardInfoPopup;

    /// By its store id; null unless it is on offer.
    static inline Global<Query<ShopItem, const std::string&>> GetActiveShopItem;
    /// With the source for analytics, and what to call when it closes.
    static inline Global<Event<const ShopItem&, const std::string&, std::function<void()>>> ShowMerchandiseOfferPopup;
};

}

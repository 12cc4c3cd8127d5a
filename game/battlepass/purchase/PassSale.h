#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace gameContent {
struct ShopItemDto;
}

namespace battlepass {

/// Finds the pass among the shop's items and offers it.
struct PassSale {
    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    using OnEnd = std::function<void(bool isPurchased)>;
    /// Tells the live offer that has opened the popup whether the player wants it. The offer then buys by itself.
    using OfferCallback = std::function<void(bool isAccepted)>;

    // For the live offers.

    /// The pass of a live offer; null when there is none.
    static inline Global<Query<Item>> LiveOfferItem;
    /// The player changed his mind in the app store.
    static constexpr int64_t Cancelled = -1;
    /// The HTTP status with which an offer's purchase has ended, or `Cancelled`.
    static inline Global<Event<int64_t>> OnShopItemPurchaseResponseEvent;

    /// The callback comes once: at once for an owner of the pass, and when none is on sale.
    static void ShowBattlePassBuyPopup(const std::string& triggerCta, int milestoneNum, OnEnd callback = nullptr,
                                       OfferCallback offer = nullptr);
};

}

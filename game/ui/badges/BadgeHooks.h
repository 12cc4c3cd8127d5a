#pragma once

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace launchpad {

/// What the badges ask of features that the app may lack. No answer is a no.
struct BadgeHooks {
    using Question = Global<Query<bool>>;

    /// The profile page has the daily spin, or the daily claim: without them nobody could take their badges off.
    static inline Question HasFreeSpins, HasFreeClaims;
    static inline Question ShowFreeProfileNotification;

    /// The profile's badge counts matches that have ended meanwhile, from the first time that it shows.
    static inline Global<Event<>> OnEndedMatchesWanted;

    // The shop.

    static inline Question IsAdAvailable, IsAdAvailableInOffers, IsAdAvailableInResources, IsAdAvailableInSeasonalShop;
    static inline Question CanPurchaseItemInShop, CanPurchaseItemInSeasonalShop, CanOpenLootBoxWithSeasonalGems;
    static inline Question NewShopItemAvailable, IsUserVisitedShop;

    static bool Ask(Question& question) { return (*question)().value_or(false); }
};

}

#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "game/api/JoinedCall.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/gameContent/EventList.h"
#include "game/gameContent/data/ShopCategoryDisplayName.h"
#include "game/shop/ShopItemsPurchaseCount.h"

namespace character {
struct ResponseData;
}
namespace liveops {
struct KinoaBuyShopItemParameters;
}

namespace shop {

class MerchandizeOfferPopupData;

/// The shop's service: what is for sale now, how often the player has bought it and what is new to him. It buys for the
/// game's own currencies; `IStorePurchases` sells for money, and `PassSale` offers the battle pass.
///
/// The items are shared records. A reload of the shop brings new ones, so ask again at each `CachedCategory::OnLoaded`.
class ShopHandler : public PersistentComponentSingleton<ShopHandler> {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    using Items = gameContent::ShopItemList;
    using Response = std::shared_ptr<character::ResponseData>;
    using Callback = api::JoinedCall::Callback;

    static constexpr const char* SEASONAL_SHOP = "seasonshop";
    static constexpr const char* OFFERS = "offers";
    static constexpr const char* RESOURCES = "resources";

    /// An HTTP status, the answer, and whether it is only that new counts have come. `PurchaseOutcome` tells which of
    /// them are about a certain purchase.
    static inline Global<Event<int64_t, const Response&, bool>> ShopItemPurchasedResponseEvent;
    /// The server's answer for one item; see `KeyOf`. It comes before the event above.
    static inline Global<Event<const std::string&, int64_t, const Response&>> OnBuyAnswer;

    // The player has opened the shop, or the tab of that category, since the app's start.

    bool isUserVisitedShop = false, isUserVisitedSeasonShop = false;
    bool isUserVisitedOffers = false, isUserVisitedResources = false;

    /// Answers the questions of other features. Once in an app.
    static void Register();
    /// The id; a live offer's message.
    static std::string KeyOf(const gameContent::ShopItemDto& item);

    // What is for sale. The lists are new ones.

    /// All items, also those that aren't on sale now, with the live offers at the end.
    Items GetShopData();
    /// By rank.
    Items GetPlacementItems(const std::string& placementType);
    Items GetShopItemsByCategory(const std::string& category);
    /// Those that the player may buy in their current occurrence.
    static Items GetActiveShopItems(const Items& shopItems);
    /// He has as many as he may have; of the season's pass that is one.
    static bool IsSoldOut(gameContent::ShopItemDto& item);

    // One item; null when there is none.

    /// On sale now, and shown in the shop.
    Item GetActiveShopItem(const std::string& storeId);
    /// On sale now.
    Item GetShopItemDto(const std::string& storeId);
    Item GetShopItemForKinoa(const Text& messageId);

    /// The answer comes by `ShopItemPurchasedResponseEvent`. Another call for the same item joins the one that runs, or
    /// repeats it when its answer is lost. A live offer has the id "-1" and its parameters.
    void BuyShopItem(const std::string& shopItemId, const std::string& requestId, const std::string& sourceForServerBI,
                     const liveops::KinoaBuyShopItemParameters* kinoaBuyShopItemParameters = nullptr);
    /// Asks the server for the counts. Nothing happens without a signed-in player.
    void FetchPurchaseLimit(Callback callback = nullptr);
    /// A live offer's comes from its message.
    int GetPurchaseCount(int32_t shopItemId, int32_t occurrenceId, const Text& kinoaId) const;
    /// The server has told new ones.
    void SetShopItemsPurchaseCount(std::vector<ShopItemsPurchaseCount> shopItemsPurchaseData);

    // Which items the player hasn't seen yet.

    bool IsNewShopItem(const gameContent::ShopItemDto& itemData) const;
    void ClearNewShopItemId(const std::string& itemId);
    /// It is new again.
    void ClearLastSeenEventId(const std::string& shopItemId);

    // Live offers. One of the same message is replaced.

    void AddKinoaItemInShopData(const Item& shopItemDto);
    void RemoveKinoaItemFromShopData(const Text& kinoaMessageId);
    void RemoveAllKinoaItems();

    /// The titles of the category tabs.
    const gameContent::ShopCategoryDisplayName& GetShopDisplayName();
    /// What a chest may hold, as a list of `LootBoxDropsInfo`.
    void FetchLootBoxDropsInfoData(const std::string& lootBoxName, Callback callback);
    /// `source` is "kinoa" for a live offer, "firebase" for a nudge.
    void ShowMerchandiseOfferPopup(const Item& itemDto, const std::shared_ptr<MerchandizeOfferPopupData>& data,
                                   std::function<void()> callback, const std::string& triggerReason,
                                   const std::string& triggerCriteria, const std::string& source);

    // For badges.

    bool NewShopItemAvailable();
    bool IsAdAvailable();
    bool IsAdAvailableInSeasonalShop() { return HasAdOffer(GetShopItemsByCategory(SEASONAL_SHOP)); }
    bool IsAdAvailableInOffers() { return HasAdOffer(GetShopItemsByCategory(OFFERS)); }
    bool IsAdAvailableInResources() { return HasAdOffer(GetShopItemsByCategory(RESOURCES)); }
    /// The season's cheapest item, unless the player has been there.
    bool CanPurchaseItemInShop();
    bool CanPurchaseItemInSeasonalShop();
    bool CanOpenLootBoxWithSeasonalGems();

    // For the header above the items of one placement.

    static bool AllItemsHavingSameTime(const Items& placementItems);
    static bool HideTimer(const Items& placementItems);

protected:
    void Init() override;

private:
    using Ids = std::set<std::string>;

    /// In all occurrences.
    int CountAll(std::string_view shopItemId) const;
    static bool HasAdOffer(const Items& items);
    std::shared_ptr<api::JoinedCall> MakeCountCall();
    void RenewCounts();
    Items OnOffer();
    Items GetSeasonalShopItemShown();
    void MarkNewItems(const Items& items);
    void SaveLastSeenIds() const;
    void PurchaseOfferFromInAppCurrency(const liveops::KinoaBuyShopItemParameters& offer, const std::string& requestId,
                                        const std::string& sourceForServerBI);
    void OnBuyResponse(const std::string& key, const std::string& requestId, const api::NetworkResponse& answer);

    Items kinoaShopData_;
    std::vector<ShopItemsPurchaseCount> shopItemsPurchaseData_;
    std::shared_ptr<api::JoinedCall> countCall_ = MakeCountCall();
    static constexpr double Never = -1000;

    struct Purchase {
        std::string requestId;
        double sentAt = Never;
        int countBefore = 0;
    };
    /// Those that the server hasn't answered, by `KeyOf`.
    std::map<std::string, Purchase> underWay_;
    Ids newShopItemIds_, lastSeenShopItemIds_;
    std::optional<gameContent::ShopCategoryDisplayName> displayData_;
};

}

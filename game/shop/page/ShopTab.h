#pragma once

#include "engine/ui/list/ListView.h"
#include "game/shop/PurchaseOutcome.h"
#include "game/shop/ShopPurchaseState.h"
#include "game/shop/page/ShopItemResource.h"
#include "game/ui/badges/INotification.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace ui {
class TabItem;
}

namespace shop {

class ShopItemBase;
class ShopItemPurchasePopupBase;

/// In the order of the page's tabs.
ENUM(ShopCategory, Offers, Resources, SeasonShop)

/// The lobby's page on which everything is for sale: sections one below the other, with a tab for each category that
/// leads to its first section. It also sells: with a popup for the game's own currencies, in the app store, for a
/// video, or as a live offer.
class ShopTab : public launchpad::LaunchpadtabBase, public launchpad::INotification {
public:
    using Item = ShopHandler::Item;
    using Response = ShopHandler::Response;
    using Card = Ref<ShopItemBase>;

    /// The page begins to show.
    static inline Global<Event<>> OnShopTabOpened;

    /// One for each category.
    std::vector<Ref<TabItem>> tabItems;
    Ref<SceneObject> tabBar;
    Ref<ListView> list;
    /// While the list waits for its first pictures, and while there is nothing for sale.
    Ref<SceneObject> loading, nothingForSale;
    /// Over the page while a purchase is under way.
    Ref<SceneObject> purchaseBlocker;

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab6; }
    UiPage GetUiPage() const override { return UiPage::SeasonalShop; }
    void ShowTab(const std::string& triggerSource) override;
    void ResetTab() override;
    void HideTab() override;

    /// The list was there already when the page was shown last.
    bool HasShopTabOpened() const { return hasShopTabOpened_; }
    void ScrollToItem(const gameContent::ShopItemDto& item);
    /// None while it is out of sight.
    Card GetShopItem(const gameContent::ShopItemDto& item) const;

    void OnItemBuyClicked(const Card& card);
    virtual void OnItemInfoClicked(const Card& card);

    void OnCreated() override;
    void OnDisabled() override;

protected:
    virtual void OnShopLootBoxDropsInfoPopupClosed(const Item&) {}
    virtual void OnShopItemPurchasePopupClosed(bool isSuccessful);
    virtual void ShowShopItemPopup(const Item& item, ShopPurchaseState state, const Response& responseData = nullptr);

private:
    // The list.

    void InitializePlacements();
    void CheckPlacementItems();
    Routine BuildList();
    Ref<ListItem> OnGetItemByIndex(int index);

    // The tabs.

    void InitializeTabs();
    void Highlight(int index);
    void SelectTab(int index);
    void OnTabClicked(int index, Text, bool);
    void GoToTab(int index);
    int GetInitialTabIndex() const;
    const ShopPlacementData* FirstPlacementOf(int category) const;
    void OnScrolled(Vec2);
    void MarkVisited(launchpad::NewNotificationId badge, bool ShopHandler::* isVisited);
    std::string CurrentTabName() const;

    // Buying.

    void BuyWithVideo(const Card& card);
    void BuyInAppStore(const Item& item);
    void OnPurchaseEnded(const Item& item, ShopPurchaseState state, const Response& responseData);
    void OnBuyAnswer(const std::string&, int64_t, const Response&) { RefreshCards(); }
    void OnPurchaseAnswer(int64_t, const Response&, bool isPushed);
    void RefreshCards();
    void CompleteGuide();
    std::string SourceForServerBi() const;

    ShopItemResource shopItemResource_;
    /// Names of the categories that had items since the page was made, in lower case.
    std::set<std::string> listOfCategory_;
    Ref<TabItem> currentTab_;
    Running building_, awaitingVideo_;
    bool isShown_ = false, hasShopTabOpened_ = false;

    Card purchasingItem_;
    Ref<ShopItemPurchasePopupBase> purchaseConfirmationPopup_;
    std::shared_ptr<PurchaseOutcome> videoOutcome_;
    std::string requestId_;
    /// The purchase began in the item's offer popup.
    bool infoBuyClicked_ = false;
};

}

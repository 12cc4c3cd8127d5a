// What the shop's page looks like.

#include "engine/ui/Widgets.h"
#include "game/shop/cards/ShopGearItem.h"
#include "game/shop/cards/ShopItem.h"
#include "game/shop/cards/ShopSpecialGearItem.h"
#include "game/shop/guide/FueShopPurchase.h"
#include "game/shop/page/DarizeShopTab.h"
#include "game/shop/page/HorizontalHolderUI.h"
#include "game/shop/page/ShopPlacement.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/badges/ShopBadges.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/ListItems.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"

namespace shop {

using namespace launchpad;

namespace {

// The same distance parts the cards of a row and the rows of the list.
constexpr float Gap = 14;

LongListStyle RowStyle(float height) { return {.itemHeight = height, .item = {.gap = Gap}, .gap = Gap}; }

// The row carries the holder, the placement and the timer together. With `shopPlacement` set, the
// holder passes its data there and needs no cards. `ShopPlacement::OnCreated` uses `timer` at
// once, so it has to be set in this callback.
void FillHeader(SceneObject& row) {
    row.Add<HorizontalHolderUI>([&](HorizontalHolderUI& holder) {
        holder.shopPlacement = row.Add<ShopPlacement>([&](ShopPlacement& header) {
            header.titleText = Share(WriteLine(row, "", Large));
            SceneObject& end = Row(row);
            header.timer = row.Add<TimerStatusDisplay>([&](TimerStatusDisplay& timer) {
                timer.timerStatusParent = &end;
                timer.timerStatusText = Pill(end, "", Tone::Card(), Small);
                timer.showWithTimerIcon = true;
            });
        });
    });
}

template <class CardClass>
void FillCards(SceneObject& row, int count) {
    row.Add<HorizontalHolderUI>([&](HorizontalHolderUI& holder) {
        for (int i = 0; i < count; ++i) {
            const Box look{.gap = 8, .inset = 12, .color = Tone::Card(), .align = Align::Center};
            // Cards that share a row stack their parts; a single one has the whole width and lays
            // them side by side.
            SceneObject& card = Share(count > 1 ? Column(row, look) : Row(row, look));
            CardClass::Fill(card);
            // `SetItemData` matches cards to items by index, so the order here is the order of the
            // items on screen. `Fill` has to add the component before it can be fetched.
            holder.cards.push_back(card.Get<CardClass>());
        }
    });
}

template <class Badge>
void AddCategory(ShopTab& shop, const Ref<TabController>& bar, ShopCategory category, const char* picture,
                 NewNotificationId badge) {
    // The category's own name; `ShopTab::InitializeTabs` sets the configured title later.
    auto tab = AddTab(bar, EnumName(category), picture);
    AddBadge<Badge>(tab->Owner(), badge);
    shop.tabItems.push_back(tab);
}

// The order of the categories must not change on its own: `ShopTab` uses a tab's index as a
// `ShopCategory` value and as the place in its tables of visits and titles.
void FillTabs(ShopTab& shop, SceneObject& body) {
    using enum NewNotificationId;
    Ref<TabController> bar = TabBar(body);
    shop.tabBar = &bar->Owner();
    bar->IsInitialized = true; // The page itself leads its tabs.
    AddCategory<ShopOffersTabNotification>(shop, bar, ShopCategory::Offers, "gift", SHOP_OFFERS);
    AddCategory<ShopResourceTabNotification>(shop, bar, ShopCategory::Resources, "coin", SHOP_RESOURCES);
    AddCategory<SeasonalShopShopTabNotification>(shop, bar, ShopCategory::SeasonShop, "gem", SHOP_SEASONSHOP);
}

}

void DarizeShopTab::Fill(LobbyPage& page) {
    page.root.Add<DarizeShopTab>([&](DarizeShopTab& shop) {
        FillTabs(shop, page.body);
        shop.list = LongList(page.body, RowStyle(410), [](SceneObject& row) { FillCards<ShopItem>(row, 3); });
        // The list's first template comes from `LongList`, which is given no name, so it gets one
        // here. `TemplateOf` in the shop tab returns these names, and a row finds its template by
        // them: rename both together.
        shop.list->templates.front()->name = "AllItemsHolder";
        AddListItem(shop.list, "PlacementHolder", RowStyle(64), FillHeader);
        AddListItem(shop.list, "1GearItemHolder", RowStyle(560),
                    [](SceneObject& row) { FillCards<ShopGearItem>(row, 3); });
        AddListItem(shop.list, "SpecialGearItem", RowStyle(400),
                    [](SceneObject& row) { FillCards<ShopSpecialGearItem>(row, 1); });
        AddListItem(shop.list, "SpecialItem", RowStyle(370),
                    [](SceneObject& row) { FillCards<ShopSpecialItem>(row, 1); });

        // This and the loading dots lie on the list and leave the tabs free, whereas the blocker
        // covers the page's root.
        shop.nothingForSale = &Stretch(Centered(shop.list->Owner()));
        Write(*shop.nothingForSale, "New offers are on their way.", Normal, Tone::Dim());
        shop.loading = &Stretch(LoadingDots(shop.list->Owner()));
        shop.purchaseBlocker = &Cover(page.root, Tone::None, "Blocker")->Owner();
        // They start hidden, and `ShopTab` shows each when its moment comes.
        for (const auto& later : {shop.nothingForSale, shop.loading, shop.purchaseBlocker}) later->SetActive(false);
        page.root.Add<fue::FueShopPurchase>([&](fue::FueShopPurchase& step) { step.shopTab = &shop; });
    });
}

}

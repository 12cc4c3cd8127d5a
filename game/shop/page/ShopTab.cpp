/*
 * Runs the shop's page: turns the placements into rows, shows them in a list that reuses its
 * views, and keeps tabs and scrolling in step. `ShowTab` and `ResetTab` go through
 * `InitializePlacements`, which rebuilds `shopItemResource_` and then starts `BuildList` or
 * refreshes a list already built. The list asks `OnGetItemByIndex` for its rows, so its count has
 * to follow each change of that resource. `GoToTab` moves the list to a tab's section, and
 * `OnScrolled` picks the tab for the section in sight.
 */
#include "game/shop/page/ShopTab.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/character/model/References.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/shop/bi/SeasonalShopBi.h"
#include "game/shop/page/HorizontalHolderUI.h"
#include "game/shop/popups/ShopItemPurchasePopupBase.h"
#include "game/shop/popups/ShopLootBoxDropsInfoPopUp.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/TabItem.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace shop {

using namespace gameContent;
using character::References;
using launchpad::NewNotificationId;

namespace {

/// Before the first list comes, in which its pictures are loaded; and until its tab is chosen.
constexpr double SecondsBeforeList = 1, SecondsBeforeTab = 0.2;

/// What a tab's visit takes back: its badge, and the reason for another one.
struct Visit {
    NewNotificationId badge;
    bool ShopHandler::* isVisited;
};
// `SelectTab` reads this by the tab's index, so the entries stand in the order of the tabs.
constexpr Visit Visits[] = {{NewNotificationId::SHOP_OFFERS, &ShopHandler::isUserVisitedOffers},
                            {NewNotificationId::SHOP_RESOURCES, &ShopHandler::isUserVisitedResources},
                            {NewNotificationId::SHOP_SEASONSHOP, &ShopHandler::isUserVisitedSeasonShop}};

// The result serves as a tab's index and as a `ShopCategory` value. An empty name gives 0 quietly,
// an unknown one gives 0 with an error in the log.
int IndexOf(const std::string& category) {
    if (category.empty()) return 0;
    auto known = ParseEnum<ShopCategory>(category, {.anyCase = true});
    if (!known) CustomLogger::LogError("Error parsing shop category: " + category);
    return known ? static_cast<int>(*known) : 0;
}

// The names are those that the page gives to its list's templates; the list picks the view by
// them.
std::string TemplateOf(const HorizontalHolder& row) {
    switch (row.HolderType) {
        case ShopItemCardType::Placement:
            return "PlacementHolder";
        case ShopItemCardType::Large:
            // A large row is made with exactly one item, so `front` is there and decides for the
            // row.
            return row.ShopItems.front()->HasGearReward() ? "SpecialGearItem" : "SpecialItem";
        case ShopItemCardType::SmallGear:
            return "1GearItemHolder";
        default:
            return "AllItemsHolder";
    }
}

}

void ShopTab::OnCreated() {
    for (size_t i = 0; i < tabItems.size(); ++i) {
        // The index given here comes back in `OnTabClicked`.
        tabItems[i]->Initialize({}, static_cast<int>(i));
        tabItems[i]->OnTabSelected().Add(this, &ShopTab::OnTabClicked);
    }
    list->scroll->onChanged.Add(this, &ShopTab::OnScrolled);
    ShopItemPurchasePopupBase::OnPopupClosed->Add(this, &ShopTab::OnShopItemPurchasePopupClosed);
    ShopLootBoxDropsInfoPopUp::OnPopupHideComplete->Add(this, &ShopTab::OnShopLootBoxDropsInfoPopupClosed);
    ShopHandler::OnBuyAnswer->Add(this, &ShopTab::OnBuyAnswer);
    ShopHandler::ShopItemPurchasedResponseEvent->Add(this, &ShopTab::OnPurchaseAnswer);
    // Another phone of his may have bought the season's pass.
    challenges::ChallengeFlowCoordinator::Instance()->OnChallengeDataUpdated.Add(this, &ShopTab::RefreshCards);
}

// ---- coming and going

void ShopTab::ShowTab(const std::string& triggerSource) {
    isShown_ = true;
    (*OnShopTabOpened)();
    challenges::ToastManager::Instance()->uiTrigger = false;
    LoadingScreen::HideGenericLoading();
    UiManager::SetUiPage(GetUiPage());
    LaunchpadtabBase::ShowTab(triggerSource);
    // Comes before the report below, since it chooses the tab whose name is sent.
    InitializePlacements();
    SeasonalShopBi().SendSeasonalShopViewOpen(CurrentTabName());
    MarkVisited(NewNotificationId::SHOP, &ShopHandler::isUserVisitedShop);
}

/// Something leads here while the page shows. On the way to it, this comes before `ShowTab`.
void ShopTab::ResetTab() {
    if (!isShown_) return;
    Owner().SetActive(true); // else the list would not be built
    InitializePlacements();
}

void ShopTab::HideTab() {
    LaunchpadtabBase::HideTab();
    isShown_ = false;
    if (purchaseConfirmationPopup_) purchaseConfirmationPopup_->Hide(0);
    // A purchase still under way is forgotten with the visit: its item, the wait for a video and
    // that video's outcome.
    purchasingItem_ = {};
    awaitingVideo_.Stop();
    videoOutcome_.reset();
    SetVisible(purchaseBlocker, false);
    // Cleared before `GetInitialTabIndex` reads it below, so that the next visit starts at the
    // first section and not at an old wish.
    References::Instance->SelectedShopTab.clear();
    if (!list->Initialized()) return;
    // The next visit begins there, and the page shows already while it slides in.
    list->MoveTo(0);
    // Unlike `SelectTab` this doesn't count as a visit, so the tab's badge stays until the player
    // really comes.
    Highlight(GetInitialTabIndex());
}

/// Another screen may cover the lobby in the midst of a purchase. A match would end the popup without a word.
void ShopTab::OnDisabled() {
    if (purchaseConfirmationPopup_) purchaseConfirmationPopup_->Close();
    SetVisible(purchaseBlocker, false);
}

// ---- the list

void ShopTab::InitializePlacements() {
    CheckPlacementItems();
    InitializeTabs();
    hasShopTabOpened_ = list->Initialized();
    // Until the list is built it can't scroll, so the tab is chosen at once and `BuildList` moves
    // to its section later.
    if (!hasShopTabOpened_) {
        SelectTab(GetInitialTabIndex());
        return StartRoutine(building_, BuildList());
    }
    list->SetCount(shopItemResource_.HorizontalHoldersCount());
    // The fallback position: `GoToTab` leaves the list where it is when the tab has no section.
    list->MoveTo(0);
    list->Refresh();
    GoToTab(GetInitialTabIndex());
}

void ShopTab::CheckPlacementItems() {
    // Starts from nothing, so rows of sold out or ended items drop out and the indexes are counted
    // anew. Without placement data the list is simply empty.
    shopItemResource_ = {};
    for (const ShopPlacementDto& placement :
         StaticDataUseCase::Instance()->ShopPlacementData.value_or(std::vector<ShopPlacementDto>()))
        shopItemResource_.AddPlacement(placement,
                                       ShopHandler::Instance()->GetPlacementItems(placement.Placement.Str()));
    // Names are only added here, so a category whose items have run out keeps its tab. Lower case
    // makes them comparable with the tabs' names.
    for (const ShopPlacementData& placement : shopItemResource_.ShopPlacements)
        listOfCategory_.insert(ToLower(placement.PlacementName));
    SetVisible(nothingForSale, shopItemResource_.HorizontalHoldersCount() == 0);
}

Routine ShopTab::BuildList() {
    SetVisible(loading, shopItemResource_.HorizontalHoldersCount() > 0);
    co_await RealSeconds(SecondsBeforeList);
    SetVisible(loading, false);
    // The count is read after the wait, as the placements may have been rebuilt meanwhile. For the
    // same reason the tab is worked out again below.
    list->Init(shopItemResource_.HorizontalHoldersCount(), WhileAlive(this, &ShopTab::OnGetItemByIndex));
    co_await RealSeconds(SecondsBeforeTab);
    GoToTab(GetInitialTabIndex());
}

Ref<ListItem> ShopTab::OnGetItemByIndex(int index) {
    const HorizontalHolder* row = shopItemResource_.GetItemDataByIndex(index);
    if (!row) return {};
    Ref<ListItem> item = list->NewItem(TemplateOf(*row));
    auto view = item->Get<HorizontalHolderUI>();
    // A reused view already has its callbacks; its data is set each time, since it may have shown
    // another row.
    if (item->FirstUse())
        view->Init(WhileAlive(this, &ShopTab::OnItemBuyClicked), WhileAlive(this, &ShopTab::OnItemInfoClicked));
    view->SetItemData(*row);
    return item;
}

/// With the gap above it, where the cards' badges stand out.
void ShopTab::ScrollToItem(const ShopItemDto& item) {
    if (auto row = shopItemResource_.FindRowOf(item)) list->MoveTo(row->ResourceIndex, list->spacing.y);
}

// Finds the row in the data first, then its view. The result is empty when the item has no card
// row or the list isn't showing that row now.
ShopTab::Card ShopTab::GetShopItem(const ShopItemDto& item) const {
    auto row = shopItemResource_.FindRowOf(item);
    Ref<ListItem> shown = row ? list->ShownItem(row->ResourceIndex) : Ref<ListItem>();
    return shown ? shown->Get<HorizontalHolderUI>()->GetShopItem(item) : Card();
}

// ---- the tabs

void ShopTab::InitializeTabs() {
    const ShopCategoryDisplayName& names = ShopHandler::Instance()->GetShopDisplayName();
    // In the order of the tabs, as the loop pairs them by index. A category without a configured
    // title leaves its tab's title alone.
    const std::optional<RemoteConfig::DisplayConfig>* titles[] = {&names.Offers, &names.Resources, &names.SeasonShop};
    for (size_t i = 0; i < tabItems.size(); ++i) {
        tabItems[i]->SetTabVisibility(listOfCategory_.contains(ToLower(tabItems[i]->TabName().Str())));
        if (const auto& title = *titles[i]) tabItems[i]->SetTabTitle(title->DisplayName);
    }
    SetVisible(tabBar, !listOfCategory_.empty());
}

void ShopTab::Highlight(int index) {
    // Empty until the first tab is chosen.
    if (currentTab_) currentTab_->Hide();
    currentTab_ = tabItems.at(static_cast<size_t>(index));
    currentTab_->Show();
}

void ShopTab::SelectTab(int index) {
    Highlight(index);
    MarkVisited(Visits[index].badge, Visits[index].isVisited);
}

// Takes the badge away and sets the handler's flag for the same part of the shop; the pointer to
// member says which flag.
void ShopTab::MarkVisited(NewNotificationId badge, bool ShopHandler::* isVisited) {
    SendNotification(badge, false, "", 0, launchpad::NewNotificationType::NOTIFICATION_DEFAULT, false);
    (*ShopHandler::Instance()).*isVisited = true;
}

/// What is sold out or has ended stays where the player saw it, and is gone when he turns to another part of the shop.
void ShopTab::OnTabClicked(int index, Text, bool) {
    // Before the list is built there is nothing to refresh, and the click merely chooses the tab.
    // Afterwards the rows must be renewed before `GoToTab`, which looks up the section's index in
    // them.
    if (list->Initialized()) {
        CheckPlacementItems();
        list->SetCount(shopItemResource_.HorizontalHoldersCount());
        list->Refresh();
    }
    GoToTab(index);
}

void ShopTab::GoToTab(int index) {
    SelectTab(index);
    if (auto placement = FirstPlacementOf(index)) list->MoveTo(placement->ResourceIndex);
}

// Several sections may share a category; the tab leads to the topmost. Null when it has none, and
// callers then stay where they are or choose another tab.
const ShopPlacementData* ShopTab::FirstPlacementOf(int category) const {
    for (const ShopPlacementData& placement : shopItemResource_.ShopPlacements)
        if (EqualsIgnoreCase(placement.PlacementName, EnumName(static_cast<ShopCategory>(category)))) return &placement;
    return nullptr;
}

/// Where others have led the player, if there is anything for sale.
int ShopTab::GetInitialTabIndex() const {
    const std::string& wanted = References::Instance->SelectedShopTab;
    // The check for an empty name is needed because `IndexOf` turns it into 0, which would pass
    // for a wish for the first tab.
    if (int index = IndexOf(wanted); !wanted.empty() && FirstPlacementOf(index)) return index;
    const auto& placements = shopItemResource_.ShopPlacements;
    return placements.empty() ? 0 : IndexOf(placements.front().PlacementName);
}

/// The tab follows the player's finger. After a jump the list may not reach the section's header.
void ShopTab::OnScrolled(Vec2) {
    // Goes on just while a finger drags or the list still glides. Otherwise a jump to a section
    // could choose another tab than the one pressed.
    if (!list->scroll->Dragging() && list->scroll->Velocity() == Vec2(0)) return;
    // The middle of the view: with an offset of 1000 and a height of 800 it is 1400. A shown
    // header at 1200 has passed it and chooses its tab, one at 1900 hasn't.
    float reached = list->scroll->Offset(1) + list->scroll->ViewSize().y / 2;
    for (const ShopPlacementData& placement : shopItemResource_.ShopPlacements) {
        Ref<ListItem> header = list->ShownItem(placement.ResourceIndex);
        // Places count downwards as negative numbers, hence the sign. Headers that are out of
        // sight are passed over, and if none is left the tab stays as it is.
        if (!header || -list->PlaceOf(placement.ResourceIndex).y >= reached) continue;
        int index = IndexOf(placement.PlacementName);
        // Scrolling calls this over and over, so the current tab isn't chosen again and its badge
        // message isn't sent each time.
        return currentTab_ == tabItems.at(static_cast<size_t>(index)) ? void() : SelectTab(index);
    }
}

// Lower case for the report, and empty as long as no tab has been chosen.
std::string ShopTab::CurrentTabName() const { return currentTab_ ? ToLower(currentTab_->TabName().Str()) : ""; }

}

/*
 * Runs the platform's market page. Fill builds the tab bar and the three views, GetTabInitializer
 * turns a tab's name into the function that opens and loads its view, and InitializeTab runs that
 * function or shows a toast for a tab that isn't available. The events for buy presses and late
 * results stay connected while the page is hidden, so their handlers go by isShown_, which ShowTab
 * and HideTab keep.
 */
#include "game/marketplace/spare/ChampsMarketplaceTab.h"

#include "engine/ui/Widgets.h"
#include "game/bi/BiConstants.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/spare/CharacterInfoCard.h"
#include "game/marketplace/bi/MarketplaceBuyFlowBi.h"
#include "game/marketplace/page/CharacterMarketplaceChampsInfo.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/marketplace/passes/MarketplacePassesInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"

namespace marketplace::platform {

using Popup = MarketplaceItemPurchasePopupBase;

void ChampsMarketplaceTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<ChampsMarketplaceTab>([&](ChampsMarketplaceTab& tab) {
        using enum MarketplaceTabs::Enum;
        tab.tabController = TabBar(page.body);
        for (auto sub : {CHAMPS, PASSES, GEAR}) AddTab(tab.tabController, MarketplaceTabs::ToUIString(sub));
        // Has no view of its own; being unavailable, it gets the "Coming Soon" toast from
        // InitializeTab.
        AddTab(tab.tabController, MarketplaceTabs::ToUIString(OTHER))->SetTabAvailable(false);
        tab.marketplaceChampsInfo = CharacterMarketplaceChampsInfo::Make(page.body);
        tab.passesInfo = MarketplacePassesInfo::Make(page.body);
        tab.gearInfo = inventory::CharacterInventoryGearInfo::Make(page.body);
        tab.topScreenToastParent = &Pin(MakeWidget<Rect>("Remarks", page.body)->Owner(), {0.5f, 1}, {420, Touchable});
        tab.toast = character::Toast::MakeTemplate(*tab.topScreenToastParent);
    });
}

void ChampsMarketplaceTab::OnCreated() {
    RegisterEvents();
    character::CharacterInfoCard::BuyButtonClicked->Add(this, &ChampsMarketplaceTab::HandleBuyButtonClicked);
    Popup::OnLateResult->Add(this, &ChampsMarketplaceTab::OnLateResult);
}

void ChampsMarketplaceTab::ShowTab(const std::string& triggerSource) {
    // Must be true before OnLateResult is called below, which does nothing on a hidden page.
    isShown_ = true;
    UiManager::SetUiPage(GetUiPage());
    LaunchpadTabControllerBase::ShowTab(triggerSource);
    // Asks again for a result that came while the page was hidden, when the event was ignored.
    OnLateResult();
}

void ChampsMarketplaceTab::HideTab() {
    isShown_ = false;
    LaunchpadTabControllerBase::HideTab();
    nftInfoForMarketplacePopup_ = nullptr;
}

std::function<void()> ChampsMarketplaceTab::GetTabInitializer(const Text& name) {
    auto is = [&](MarketplaceTabs::Enum tab) {
        // A name matches if it contains the sub-tab's text in any case, so the order of the checks
        // below decides if two texts fit.
        return ContainsIgnoreCase(name.Str(), MarketplaceTabs::ToUIString(tab));
    };
    if (is(MarketplaceTabs::CHAMPS))
        return [this] { Open(marketplaceChampsInfo), marketplaceChampsInfo->Initialize(); };
    if (is(MarketplaceTabs::PASSES)) return [this] { Open(passesInfo), passesInfo->Initialize(); };
    // An unknown name gives a function that does nothing, so InitializeTab can call the result
    // without a check.
    if (!is(MarketplaceTabs::GEAR)) return [] {};
    return [this] {
        Open(gearInfo);
        UiManager::TriggerSource = Text(EnumText(UiPage::Marketplace));
        // The record is null unless a buy button was pressed since the page was last hidden.
        gearInfo->Initialize(nftInfoForMarketplacePopup_, gear::GearCategory::RACKET);
    };
}

// The given view becomes the current tab and is the one of the three left visible.
void ChampsMarketplaceTab::Open(const Ref<launchpad::ITabInfo>& view) {
    ChangeTab(view);
    SetVisible(marketplaceChampsInfo, view == marketplaceChampsInfo);
    SetVisible(passesInfo, view == passesInfo);
    SetVisible(gearInfo, view == gearInfo);
}

void ChampsMarketplaceTab::InitializeTab(bool available, const std::function<void()>& initializer) {
    if (!available)
        return character::Toast::ShowOnce(topScreenToastInstance_, toast, topScreenToastParent, "Coming Soon");
    initializer();
    // A toast left from an unavailable tab would otherwise stay over the view just opened.
    if (topScreenToastInstance_) topScreenToastInstance_->Delete();
}

void ChampsMarketplaceTab::HandleBuyButtonClicked(const character::Item& record) {
    // The event belongs to the card class and not to this page, so a press may come from cards
    // shown elsewhere.
    if (!isShown_) return;
    nftInfoForMarketplacePopup_ = record;
    MarketplaceBuyFlowBi().SendBuyBi(BiConstants::CLICK, "nft", "", *record,
                                     MarketplaceTabs::ToUIString(MarketplaceTabs::CHAMPS));
    Popup::Open(record, MarketplacePurchaseState::Unowned);
}

void ChampsMarketplaceTab::OnLateResult() {
    if (isShown_) Popup::TellLateResult();
}

}

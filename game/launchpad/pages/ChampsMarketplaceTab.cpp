/*
 * Runs the market page: it switches between the champs and passes views, opens the purchase popup
 * and tells the player about items sold. Its handlers stay subscribed while another page shows, so
 * isShown_, set in ShowTab and cleared in HideTab, keeps them quiet. News comes one piece at a
 * time through ShowNews: a late purchase result goes first, then the oldest entry in the shared
 * list of sold items. A sale leaves that list only once its popup has opened.
 */
#include "game/launchpad/pages/ChampsMarketplaceTab.h"

#include "engine/routine/Calls.h"
#include "game/authentication/UserService.h"
#include "game/bi/BiConstants.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/marketplace/bi/MarketplaceBuyFlowBi.h"
#include "game/marketplace/bi/MarketplaceListingBi.h"
#include "game/marketplace/buy/MarketplaceItemPurchasePopupBase.h"
#include "game/marketplace/page/CharacterMarketplaceCard.h"
#include "game/marketplace/page/CharacterMarketplaceChampsInfo.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/marketplace/passes/MarketplacePassesInfo.h"
#include "game/settings/token/QELWallet.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/TabController.h"
#include "game/wallet_and_xp/Wallet.h"

namespace marketplace {

using character::CharacterModelInfo;
using character::ExpandableInfoCard;
using launchpad::LaunchpadPanel;
using Popup = MarketplaceItemPurchasePopupBase;

namespace {

/// Elsewhere the player isn't to be disturbed.
bool AllowsNews(UiPage page) {
    return page != UiPage::Matchmaking && page != UiPage::GamePlay && page != UiPage::Result &&
           page != UiPage::AgeAndLocation;
}

void ReportSale(const character::CharacterModelInfoData& sold, UiPage page) {
    const GameConfigManager& settings = **GameConfigManager::Instance;
    const auto& wallet = *wallet_and_xp::Wallet::Instance();
    // The amounts are those in the wallet at the time of the report, which is made right after the
    // popup has opened.
    MarketplaceListingBi().SendMarketplaceSoldPopupView(
        BiConstants::POPUP, BiConstants::GetBIName(page), "OKAY", "OKAY", "SOLD!",
        "Congratulations! \nYour tokens have been transferred to your wallet.",
        static_cast<float>(wallet.AmountOf(settings.GetVirtualCurrency())),
        static_cast<float>(wallet.AmountOf(settings.GetTicketCurrency())), wallet.RealBalance().ToFloat(), sold);
}

}

void ChampsMarketplaceTab::OnCreated() {
    // They were another player's.
    Popup::LateResults->clear();
    RegisterEvents();
    CharacterMarketplaceCard::BuyButtonClicked->Add(this, &ChampsMarketplaceTab::HandleBuyButtonClicked);
    ExpandableInfoCard::OnCardClicked->Add(this, &ChampsMarketplaceTab::OnExpandableCardClicked);
    Popup::OnPopupClosed->Add(this, &ChampsMarketplaceTab::OnMarketplaceItemPopupClosed);
    Popup::OnLateResult->Add(this, &ChampsMarketplaceTab::ShowNews);
    character::CharactersModelInfoUseCase::NftSoldMsgEvent->Add(this, &ChampsMarketplaceTab::OnItemSold);
    settings::QELWallet::OnClose->Add(this, &ChampsMarketplaceTab::OnQELWalletClosed);
    marketplaceChampsInfo->OnMarketplaceLoading.Add(this, &ChampsMarketplaceTab::OnMarketplaceLoading);
    marketplaceChampsInfo->OnMarketplaceRefreshed.Add(this, &ChampsMarketplaceTab::OnMarketplaceRefreshed);
}

// ShowNews comes after isShown_ and the page name are set, because it tests both. If the name of
// the page before were still in place, for instance Result, AllowsNews would hold the sale back.
void ChampsMarketplaceTab::ShowTab(const std::string& triggerSource) {
    isShown_ = true;
    if (auto lobby = LaunchpadPanel::Registered()) lobby->Header->HideHeaderTooltipsIfShown();
    UiManager::SetUiPage(GetUiPage());
    LaunchpadTabControllerBase::ShowTab(triggerSource);
    // With no sale left to tell, the stored ids of announced sales are no longer needed, so the
    // list starts empty again.
    if (CharacterModelInfo::Instance()->SoldNftInfoDatas.empty())
        ReaderWriter::SaveData(Constant::SOLD_NFT_IDS, std::vector<std::string>());
    ShowNews();
    challenges::ToastManager::Instance()->uiTrigger = true;
}

void ChampsMarketplaceTab::HideTab() {
    isShown_ = false;
    LaunchpadTabControllerBase::HideTab();
    // The bars are brought back on leaving, so the next page has them whatever state this one left
    // them in. Without a lobby there is nothing to restore.
    if (auto lobby = LaunchpadPanel::Registered()) {
        lobby->ShowFooter(false);
        lobby->ShowHeader();
    }
}

// Picks the view whose section text occurs in the tab's name, regardless of case, with champs
// tried before passes. A name that fits neither gives an empty function, so the caller must check
// it before calling.
std::function<void()> ChampsMarketplaceTab::GetTabInitializer(const Text& name) {
    const std::pair<MarketplaceTabs::Enum, Ref<MarketplaceListInfo>> views[] = {
        {MarketplaceTabs::CHAMPS, marketplaceChampsInfo}, {MarketplaceTabs::PASSES, mintInfo}};
    // The array is local, so the returned function holds its own copies of the view and the
    // section text.
    for (const auto& [tab, view] : views)
        if (std::string section = MarketplaceTabs::ToUIString(tab); ContainsIgnoreCase(name.Str(), section))
            return [this, view = view, section] { InitializeView(view, section); };
    return nullptr;
}

void ChampsMarketplaceTab::InitializeView(const Ref<MarketplaceListInfo>& view, const std::string& section) {
    ChangeTab(view);
    // Exactly one of the two views is left visible, and this is settled before the chosen one
    // loads its content.
    SetVisible(marketplaceChampsInfo, view == marketplaceChampsInfo);
    SetVisible(mintInfo, view == mintInfo);
    view->Initialize();
    MarketplaceBuyFlowBi().SendClick(BiConstants::CLICK, BiConstants::CHANGE_TAB, SelectedTabName, section);
}

/// Money may have come, so prices look different.
void ChampsMarketplaceTab::OnQELWalletClosed() {
    // Selecting the tab that is already selected draws it again. A hidden page skips this.
    if (isShown_) OnTabSelected(SelectedTabIndex, SelectedTabName, tabController->IsTabAvailable(SelectedTabIndex));
}

// ---- buying

void ChampsMarketplaceTab::HandleBuyButtonClicked(const Item& record) {
    if (!isShown_) return;
    MarketplaceBuyFlowBi().SendBuyBi(BiConstants::CLICK, "nft", "", *record,
                                     MarketplaceTabs::ToUIString(MarketplaceTabs::CHAMPS));
    Popup::Open(record, MarketplacePurchaseState::Unowned);
}

void ChampsMarketplaceTab::OnExpandableCardClicked(const Item& record, bool) {
    // The player's own listing is no offer to him, so a tap on it opens no purchase popup.
    if (record->userId != authentication::UserService::GetUserId()) HandleBuyButtonClicked(record);
}

// ---- news

/// The item may come into the list of sold ones only after this.
void ChampsMarketplaceTab::OnItemSold(const character::NftMarketplaceListingDto&) {
    // The zero delay puts the news off until after this event. The player may have left by then,
    // which is why ShowNews checks isShown_ once more.
    if (isShown_) StartRoutine(CallAfter(0, [this] { ShowNews(); }));
}

/// What can't be shown now comes first next time.
void ChampsMarketplaceTab::ShowNews() {
    // TellLateResult returning true means that a result has been told, and the sale then waits for
    // a later call.
    if (isShown_ && !Popup::TellLateResult()) ShowNFTSoldPopup(*UiManager::CurrentUiPage);
}

// Tells at most one sale per call. With three items in the list, the first is shown and two remain
// for later calls.
void ChampsMarketplaceTab::ShowNFTSoldPopup(UiPage currentPage) {
    character::Items& sold = CharacterModelInfo::Instance()->SoldNftInfoDatas;
    if (sold.empty() || !AllowsNews(currentPage)) return;
    // The item is copied out because the erase below destroys the list's own element, while the id
    // and the report still need it.
    Item item = sold.front();
    // If the popup can't open, the sale stays at the front and is tried again next time.
    if (!Popup::Open(item, MarketplacePurchaseState::Sold)) return;
    sold.erase(sold.begin());
    // The id is added to the stored ones rather than replacing them, so earlier announcements stay
    // on record.
    auto announced = ReaderWriter::GetData<std::vector<std::string>>(Constant::SOLD_NFT_IDS);
    announced.push_back(item->characterId);
    ReaderWriter::SaveData(Constant::SOLD_NFT_IDS, announced);
    // Called after the erase, so that the list no longer holds the sale just told.
    launchpad::CollectionNews::KeepUntoldSales();
    // The report is sent only for an item that carries the seller's listing.
    if (item->SellerMarketplaceListingDto) ReportSale(*item, currentPage);
}

// ---- remarks

void ChampsMarketplaceTab::OnMarketplaceLoading(int) { DisplayBottomScreenToast("Loading", 1); }
void ChampsMarketplaceTab::OnMarketplaceRefreshed() { DisplayBottomScreenToast("LISTINGS UPDATED", 3); }

void ChampsMarketplaceTab::DisplayBottomScreenToast(const std::string& text, float seconds) {
    // These remarks come from the champs view, which can report while the page is switched off; no
    // toast is made then.
    if (!Owner().ActiveInHierarchy()) return;
    // Each remark gets a copy of its own, so "LISTINGS UPDATED" doesn't have to wait for "Loading"
    // to end.
    auto shown = Clone(toast, bottomScreenToastParent);
    shown->Owner().SetActive(true);
    shown->Initialize(text, seconds, nullptr);
}

}

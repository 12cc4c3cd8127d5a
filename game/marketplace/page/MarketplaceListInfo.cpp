/*
 * Runs the life that the market's lists share. ListingPages asks for pages through the derived
 * class's FetchMarketplaceData, and its events come back here, where the listings are handed to
 * the derived class and the empty note is updated. Sales, delistings and a purchase popup that
 * asks for a refresh begin an open list anew. MakeParts has to run before OnCreated, which
 * connects to the parts it makes.
 */
#include "game/marketplace/page/MarketplaceListInfo.h"

#include "game/character/CharactersModelInfoUseCase.h"
#include "game/marketplace/buy/MarketplaceItemPurchasePopupBase.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/EmptyNote.h"
#include "game/ui/lobby/ILaunchpadPanel.h"

namespace marketplace {

using character::CharactersModelInfoUseCase;

void MarketplaceListInfo::MakeParts(SceneObject& view, const Ref<Component>& list) {
    pages = view.Add<ListingPages>([&](ListingPages& made) { made.scrollRect = list->Get<ScrollView>(); });
    emptyText = EmptyNote(view);
    // The note's parent is what gets shown and hidden. The button below is placed in it too, so
    // both come and go together.
    emptyView = emptyText->Owner().Parent();
    goBackBtn = FixSize(Tappable(Centered(*emptyView), "OKAY"), {300, -1});
}

void MarketplaceListInfo::OnCreated() {
    pages->request = WhileAlive(this, &MarketplaceListInfo::FetchMarketplaceData);
    pages->OnLoading.Add(this, &MarketplaceListInfo::OnLoading);
    pages->OnLoaded.Add(this, &MarketplaceListInfo::OnLoaded);
    pages->OnFailed.Add(this, &MarketplaceListInfo::OnFailed);
    goBackBtn->onClick.Add(this, &MarketplaceListInfo::OnGoBackClicked);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Add(this, &MarketplaceListInfo::RefreshMarketplace);
    CharactersModelInfoUseCase::NftSoldMsgEvent->Add(this, &MarketplaceListInfo::OnItemSold);
    MarketplaceItemPurchasePopupBase::OnPopupClosed->Add(this, &MarketplaceListInfo::OnPopupClosed);
}

void MarketplaceListInfo::Initialize() {
    isOpen_ = true;
    SetVisible(emptyView, false);
    pages->Begin();
}

void MarketplaceListInfo::Reset() {
    isOpen_ = false;
    pages->Stop();
    ResetUI();
}

void MarketplaceListInfo::RefreshMarketplace() {
    // The sale events are global and also arrive before the first Initialize or after Reset; a
    // closed list must not start loading then.
    if (!isOpen_) return;
    Initialize();
    OnMarketplaceRefreshed();
}

void MarketplaceListInfo::OnPopupClosed(bool refreshNeeded) {
    if (refreshNeeded) RefreshMarketplace();
}

void MarketplaceListInfo::OnLoaded(const Items& listings) {
    // The listings go in first, because ShowEmptyView asks IsEmpty, which has to count this page.
    PopulateMarketplaceData(listings);
    ShowEmptyView(EmptyReason());
    // An empty page does not advance CurrentPageNumber, so one is added to report the page that
    // was asked for: three pages with listings and then an empty one give 3 + 1 = 4.
    OnMarketplaceLoadComplete(pages->CurrentPageNumber + (listings.empty() ? 1 : 0));
}

void MarketplaceListInfo::OnFailed() { ShowEmptyView("Unable to connect to the marketplace. Please try again later."); }

void MarketplaceListInfo::ShowEmptyView(const std::string& reason) {
    // The note appears only when the list holds nothing, so a failure on a later page leaves the
    // cards already loaded in view.
    SetVisible(emptyView, IsEmpty());
    emptyText->text = reason;
}

std::string MarketplaceListInfo::EmptyReason() const {
    return Fill("No {0} available at this time.\nCheck back later!", SectionName());
}

void MarketplaceListInfo::OnGoBackClicked() {
    // Without a registered lobby the tap does nothing.
    if (auto lobby = launchpad::ILaunchpadPanel::Registered())
        lobby->NavigateToTab(UiPage::Playground, std::string(EnumText(UiPage::Marketplace)), true);
}

}

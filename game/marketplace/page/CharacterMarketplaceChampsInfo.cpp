/*
 * Shows the champs on sale in a long list, either plain or through a stored filter. The page
 * loader calls FetchMarketplaceData, the answer reaches PopulateMarketplaceData, which appends to
 * listings_ and raises the list's count, and CardAt fills a card from the same index. Closing the
 * filter view starts all this over through Initialize. The count must not exceed the size of
 * listings_, since CardAt does not check its index.
 */
#include "game/marketplace/page/CharacterMarketplaceChampsInfo.h"

#include "engine/routine/Calls.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/NftExtensions.h"
#include "game/inventory/filter/FilterStore.h"
#include "game/inventory/filter/FilterView.h"
#include "game/marketplace/bi/MarketplaceBuyFlowBi.h"
#include "game/marketplace/buy/FilterViewModelUseCase.h"
#include "game/marketplace/page/CharacterMarketplaceCard.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiPage.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/Patience.h"

namespace marketplace {

using character::CharactersModelInfoUseCase;
using namespace inventory;

namespace {

constexpr FilterScreenName Filters = FilterScreenName::ChampMarketplace;
constexpr const char* FilterSection = "champs";

// Looked up anew at each call, so a filter that was set or removed takes effect with the next
// fetch.
bool HasFilter() { return FilterStore::Find(Filters) != nullptr; }
FilterBi FilterEvent() { return FilterBi(std::string(EnumText(UiPage::Marketplace))); }

}

Ref<CharacterMarketplaceChampsInfo> CharacterMarketplaceChampsInfo::Make(SceneObject& parent) {
    SceneObject& view = Grow(Column(parent));
    return view.Add<CharacterMarketplaceChampsInfo>([&](CharacterMarketplaceChampsInfo& info) {
        SceneObject& bar = Row(view);
        Spacer(bar);
        info.filterButton = Tappable(bar, "Sort and filter", Tone::Quiet());
        info.list = LongList(view, {.itemHeight = 200}, CharacterMarketplaceCard::Fill);
        // Comes after the list is made, because MakeParts takes the ScrollView from it.
        info.MakeParts(view, info.list);
    });
}

void CharacterMarketplaceChampsInfo::OnCreated() {
    MarketplaceListInfo::OnCreated();
    list->Init(0, WhileAlive(this, &CharacterMarketplaceChampsInfo::CardAt));
    filterButton->onClick.Add(this, &CharacterMarketplaceChampsInfo::LoadFilterView);
}

void CharacterMarketplaceChampsInfo::Initialize() {
    // Pages are appended, so the old listings must go before the base class begins again, or the
    // new ones would follow them.
    ResetUI();
    MarketplaceListInfo::Initialize();
}

std::string CharacterMarketplaceChampsInfo::SectionName() const {
    return MarketplaceTabs::ToUIString(MarketplaceTabs::CHAMPS);
}

/// The filtered listings are counted one by one, the others by pages.
void CharacterMarketplaceChampsInfo::FetchMarketplaceData(int page, ListingPages::Answer onAnswer) {
    constexpr int Size = ListingPages::PageSize;
    if (!HasFilter())
        return CharactersModelInfoUseCase::Instance()->FetchMarketplaceData(std::move(onAnswer), page, "NFT", Size);
    isLoading_ = true;
    LoadingScreen::ShowUnicornLoading();
    // Takes the loading screen down after a while even if no answer comes. The request itself goes
    // on, and a late answer is still passed along.
    StartRoutine(patience_, CallAfter(Patience, [this] { HideLoader(); }));
    // The answer may come when the panel is gone, so the panel is checked before it is touched;
    // onAnswer is called in either case.
    auto showAll = [self = Ref(this), onAnswer = std::move(onAnswer)](const api::NetworkResponse& response) {
        if (self) self->HideLoader();
        onAnswer(response);
    };
    FilterViewModelUseCase::Instance()->FetchFilteredListing(showAll, Size, page * Size);
}

/// By then it may be another screen's.
void CharacterMarketplaceChampsInfo::HideLoader() {
    // The answer, the timer and OnDisabled can all lead here. The first one clears the flag and
    // hides the screen, and the later ones find it false and do nothing.
    if (std::exchange(isLoading_, false)) LoadingScreen::HideUnicornLoading();
}

void CharacterMarketplaceChampsInfo::PopulateMarketplaceData(const Items& listings) {
    listings_.insert(listings_.end(), listings.begin(), listings.end());
    list->SetCount(static_cast<int>(listings_.size()));
    // Reports everything loaded so far, not only the new page: 20 listings followed by 10 more are
    // reported as 30. An empty page sends no such report.
    if (!listings.empty())
        MarketplaceBuyFlowBi().SendMarketplaceViewOpen(SectionName(), NftExtensions::GetNftIds(listings_),
                                                       static_cast<int>(listings_.size()));
    // Taking the value out empties the member, so the filter event goes out once, with the first
    // page after the filter view has closed, even if that page is empty.
    if (auto data = std::exchange(filterBiData_, {})) FilterEvent().SendFilterEvent(FilterSection, *data, listings_);
}

void CharacterMarketplaceChampsInfo::LoadFilterView() {
    FilterView::Open(Filters, WhileAlive(this, &CharacterMarketplaceChampsInfo::OnFilterViewClosed));
    FilterEvent().SendFilterOpenEvent(FilterSection, listings_);
}

void CharacterMarketplaceChampsInfo::OnFilterViewClosed(const std::optional<FilterBiData>& data) {
    // Must be stored before Initialize, which starts the load whose result uses it up. A call
    // without data also clears what an earlier one left.
    filterBiData_ = data;
    Initialize();
}

Ref<ListItem> CharacterMarketplaceChampsInfo::CardAt(int index) {
    auto item = list->NewItem(LongListItem);
    auto card = item->Get<CharacterMarketplaceCard>();
    // The row may have been used for another champ, so its old state is cleared before the new
    // record goes in.
    card->Reset();
    card->Initialize(listings_[index]);
    return item;
}

void CharacterMarketplaceChampsInfo::ResetUI() {
    listings_.clear();
    list->SetCount(0);
}

std::string CharacterMarketplaceChampsInfo::EmptyReason() const {
    // With a filter set, an empty list means that nothing matched, not that nothing is for sale.
    return HasFilter() ? FilterView::NothingFound : MarketplaceListInfo::EmptyReason();
}

}

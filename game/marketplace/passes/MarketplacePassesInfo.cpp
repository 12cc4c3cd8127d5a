/*
 * Shows the passes on sale as one card for each pair of type and category. Each page that arrives
 * is merged into groups_, which is then cut down to the first pass of each pair, and CardAt fills
 * a card from the entry at the same index. The list's count has to follow the size of groups_,
 * because CardAt does not check the index.
 */
#include "game/marketplace/passes/MarketplacePassesInfo.h"

#include <algorithm>

#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/marketplace/passes/BuyPassFromSellersPopUp.h"
#include "game/marketplace/passes/MarketplacePassCategoryInfoCard.h"
#include "game/ui/build/Build.h"

namespace marketplace {

Ref<MarketplacePassesInfo> MarketplacePassesInfo::Make(SceneObject& parent) {
    SceneObject& view = Grow(Column(parent));
    return view.Add<MarketplacePassesInfo>([&](MarketplacePassesInfo& info) {
        info.list = LongList(view, {.itemHeight = 170}, MarketplacePassCategoryInfoCard::Fill);
        info.MakeParts(view, info.list);
    });
}

void MarketplacePassesInfo::OnCreated() {
    MarketplaceListInfo::OnCreated();
    list->Init(0, WhileAlive(this, &MarketplacePassesInfo::CardAt));
    BuyPassFromSellersPopUp::OnHideComplete->Add(this, &MarketplacePassesInfo::OnSellersPopupClosed);
}

std::string MarketplacePassesInfo::SectionName() const { return MarketplaceTabs::ToUIString(MarketplaceTabs::PASSES); }

void MarketplacePassesInfo::FetchMarketplaceData(int page, ListingPages::Answer onAnswer) {
    character::CharactersModelInfoUseCase::Instance()->FetchMarketplaceData(std::move(onAnswer), page, "MINT_PASS",
                                                                            ListingPages::PageSize);
}

// Compares each pass with those already kept and preserves their order. Passes of the categories
// A, B, A with one type come out as A, B, with the earlier A kept. An empty input gives an empty
// result.
MarketplaceListInfo::Items MarketplacePassesInfo::FirstOfEachCategory(const Items& listings) {
    Items first;
    for (const auto& pass : listings)
        if (std::ranges::none_of(first, [&](const auto& other) {
                return other->characterType == pass->characterType && other->GetNftCategory() == pass->GetNftCategory();
            }))
            first.push_back(pass);
    return first;
}

/// After a refresh the former cards stay until the first page has come.
void MarketplacePassesInfo::PopulateMarketplaceData(const Items& listings) {
    // A page with listings is already counted at this point and an empty one is not, so the first
    // page is seen as 1 or 0. A second page with listings gives 2 and is added to the groups
    // instead of replacing them.
    bool isFirstPage = pages->CurrentPageNumber == (listings.empty() ? 0 : 1);
    if (isFirstPage) groups_.clear();
    groups_.insert(groups_.end(), listings.begin(), listings.end());
    // Runs over the old groups and the new page together, so a pair known from an earlier page
    // gets no second card.
    groups_ = FirstOfEachCategory(groups_);
    list->SetCount(static_cast<int>(groups_.size()));
    // After a refresh the count may be the same as before while the records differ, so the visible
    // cards have to be filled again.
    list->Refresh();
}

Ref<ListItem> MarketplacePassesInfo::CardAt(int index) {
    auto item = list->NewItem(LongListItem);
    item->Get<MarketplacePassCategoryInfoCard>()->Initialize(groups_[index]);
    return item;
}

// The base class's Reset comes here but its Initialize does not, which is why the cards can
// outlast a refresh.
void MarketplacePassesInfo::ResetUI() {
    groups_.clear();
    list->SetCount(0);
}

}

#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/NftMarketplaceListingDto.h"
#include "game/marketplace/buy/ListingPages.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace marketplace {

/// Base of the market's sub-tabs: what players offer, page by page, or why nothing is there. It begins anew when
/// something was sold or taken off the market.
class MarketplaceListInfo : public Component, public launchpad::ITabInfo {
public:
    using Items = character::Items;

    // Pages count from 1.
    Event<int> OnMarketplaceLoading, OnMarketplaceLoadComplete;
    Event<> OnMarketplaceRefreshed;

    Ref<ListingPages> pages;
    Ref<SceneObject> emptyView;
    Ref<Label> emptyText;
    Ref<Button> goBackBtn;

    virtual void Initialize();
    void Reset() override;
    void RefreshMarketplace();

    void OnCreated() override;

protected:
    virtual std::string SectionName() const = 0;
    virtual void FetchMarketplaceData(int page, ListingPages::Answer onAnswer) = 0;
    /// Another page, which may be empty.
    virtual void PopulateMarketplaceData(const Items& listings) = 0;
    virtual bool IsEmpty() const = 0;
    virtual void ResetUI() = 0;
    virtual std::string EmptyReason() const;

    /// For templates: what all these lists have beside their cards.
    void MakeParts(SceneObject& view, const Ref<Component>& list);

private:
    void OnLoading(int page) { OnMarketplaceLoading(page); }
    void OnLoaded(const Items& listings);
    void OnFailed();
    void ShowEmptyView(const std::string& reason);
    void OnPopupClosed(bool refreshNeeded);
    void OnItemSold(const character::NftMarketplaceListingDto&) { RefreshMarketplace(); }
    void OnGoBackClicked();

    bool isOpen_ = false;
};

}

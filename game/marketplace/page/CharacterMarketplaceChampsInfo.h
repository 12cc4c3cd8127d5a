/*
 * Declares the market's list of champs: the base class drives the loading and the empty note, and
 * this class supplies the fetching, the cards and the filter.
 */
#pragma once

#include "engine/ui/list/ListView.h"
#include "game/inventory/filter/FilterBi.h"
#include "game/marketplace/page/MarketplaceListInfo.h"

namespace marketplace {

/// The champs that players offer.
class CharacterMarketplaceChampsInfo : public MarketplaceListInfo {
public:
    Ref<ListView> list;
    Ref<Button> filterButton;

    /// Fills the parent.
    static Ref<CharacterMarketplaceChampsInfo> Make(SceneObject& parent);

    void Initialize() override;
    void OnCreated() override;
    // A panel that is disabled during a filtered load must not leave the loading screen up.
    void OnDisabled() override { HideLoader(); }

protected:
    std::string SectionName() const override;
    void FetchMarketplaceData(int page, ListingPages::Answer onAnswer) override;
    void PopulateMarketplaceData(const Items& listings) override;
    bool IsEmpty() const override { return listings_.empty(); }
    void ResetUI() override;
    std::string EmptyReason() const override;

private:
    void HideLoader();
    void LoadFilterView();
    void OnFilterViewClosed(const std::optional<inventory::FilterBiData>& data);
    Ref<ListItem> CardAt(int index);

    // Pages loaded since the last ResetUI, in order of arrival. A card's index in the list is its
    // index here.
    Items listings_;
    /// Until the filtered list has come.
    std::optional<inventory::FilterBiData> filterBiData_;
    // True while this panel still has to take down the loading screen it put up.
    bool isLoading_ = false;
    Running patience_;
};

}

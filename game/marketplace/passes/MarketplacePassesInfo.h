#pragma once

#include "engine/ui/list/ListView.h"
#include "game/marketplace/page/MarketplaceListInfo.h"

namespace marketplace {

/// The recruit passes that players offer: one card for each type and category, which leads to all its sellers.
class MarketplacePassesInfo : public MarketplaceListInfo {
public:
    Ref<ListView> list;

    /// Fills the parent.
    static Ref<MarketplacePassesInfo> Make(SceneObject& parent);
    /// The first of each type and category, in their order.
    static Items FirstOfEachCategory(const Items& listings);

    void OnCreated() override;

protected:
    std::string SectionName() const override;
    void FetchMarketplaceData(int page, ListingPages::Answer onAnswer) override;
    void PopulateMarketplaceData(const Items& listings) override;
    bool IsEmpty() const override { return groups_.empty(); }
    void ResetUI() override;

private:
    void OnSellersPopupClosed(const character::Item&) { RefreshMarketplace(); }
    Ref<ListItem> CardAt(int index);

    Items groups_;
};

}

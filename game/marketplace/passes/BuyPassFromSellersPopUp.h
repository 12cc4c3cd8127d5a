#pragma once

#include "engine/ui/list/ListView.h"
#include "game/inventory/champ/cards/Toast.h"
#include "game/marketplace/buy/ListingPages.h"
#include "game/ui/build/PopupCard.h"

namespace marketplace {

/// Everybody who sells one kind of pass. Choosing one opens the popup that buys it.
class BuyPassFromSellersPopUp : public PopupBase {
public:
    static constexpr const char* Template = "marketplace/pass_sellers";

    /// With the pass that was chosen; null when there was none.
    static inline Global<Event<const character::Item&>> OnHideComplete;

    Ref<Label> title;
    Ref<Image> cardBackground;
    Ref<ListView> list;
    Ref<ListingPages> pages;
    Ref<character::Toast> toast;

    static void Register();
    /// Above all panels.
    static void Open(const std::string& type, const std::string& category);

    void OnCreated() override;
    void Hide(float delay) override;
    void OnHideCompleted() override;

private:
    void Fill(PopupCard& card);
    void ShowSellersOf(const std::string& type, const std::string& category);
    void OnLoading(int page);
    void PopulateMarketplaceData(const character::Items& listings);
    void OnSellerPassInfoItemBuyClicked(const character::Item& record);
    Ref<ListItem> RowAt(int index);

    std::string passType_, passCategory_;
    character::Items sellers_;
    character::Item buyingFromSellerInfo_;
    Ref<character::Toast> loadingToast_;
    bool isLeaving_ = false;
};

}

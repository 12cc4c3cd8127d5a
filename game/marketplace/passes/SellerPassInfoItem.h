#pragma once

#include "engine/event/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/inventory/champ/cards/Toast.h"

namespace marketplace {

class MarketplaceNewNftBannerInfo;

/// One pass for sale, with its seller and price.
class SellerPassInfoItem : public Component {
public:
    static inline Global<Event<const character::Item&>> BuyButtonClicked;

    Ref<Label> idText, sellerLabelText;
    Ref<Button> buyButton, copyAddressBtn;
    Ref<MarketplaceNewNftBannerInfo> newNftBannerInfo;
    Ref<character::Toast> toast;

    /// The row of a long list becomes an item.
    static void Fill(SceneObject& row);

    void Initialize(const character::Item& record);

    void OnCreated() override;

private:
    void HandleBuyClicked();
    void OnCopyAddressClicked();

    character::Item record_;
    bool isSelf_ = false;
    Ref<character::Toast> toastInstance_;
};

}

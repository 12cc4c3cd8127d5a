#pragma once

#include "game/shop/cards/ShopItemBase.h"
#include "game/shop/page/ShopItemResource.h"

namespace shop {

class ShopPlacement;

/// Shows one row of the shop's list: the header of a section, or its cards.
class HorizontalHolderUI : public Component {
public:
    Ref<ShopPlacement> shopPlacement;
    std::vector<Ref<ShopItemBase>> cards;

    void Init(ShopItemBase::Callback buyClicked, ShopItemBase::Callback infoClicked);
    void SetItemData(const HorizontalHolder& row);
    /// The card with this item's id, if it is shown.
    Ref<ShopItemBase> GetShopItem(const gameContent::ShopItemDto& item) const;

private:
    void ShowItem(ShopItemBase& card, const ShopItemBase::Item& item, bool showTimer);

    ShopItemBase::Callback buyClicked_, infoClicked_;
};

}

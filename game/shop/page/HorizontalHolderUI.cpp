/*
 * Fills one reusable row of the list, either through its `shopPlacement` or card by card. `Init`
 * must come before `SetItemData`, which hands the stored callbacks on to the cards.
 */
#include "game/shop/page/HorizontalHolderUI.h"

#include "game/shop/page/ShopPlacement.h"

namespace shop {

void HorizontalHolderUI::Init(ShopItemBase::Callback buyClicked, ShopItemBase::Callback infoClicked) {
    buyClicked_ = std::move(buyClicked);
    infoClicked_ = std::move(infoClicked);
}

void HorizontalHolderUI::SetItemData(const HorizontalHolder& row) {
    if (shopPlacement) return shopPlacement->Initialize(row.PlacementData, row.ShopItems);
    for (size_t place = 0; place < cards.size(); ++place) {
        bool isFilled = place < row.ShopItems.size();
        cards[place]->Owner().SetActive(isFilled);
        // The cards are told to count down just when the header doesn't do it for them.
        if (isFilled) ShowItem(*cards[place], row.ShopItems[place], !row.ShowTimerStatus);
    }
}

/// A row that comes back into sight has the same items. Another one of their section may have come or gone meanwhile.
void HorizontalHolderUI::ShowItem(ShopItemBase& card, const ShopItemBase::Item& item, bool showTimer) {
    if (card.ItemData() != item) return card.Initialize(item, showTimer, buyClicked_, infoClicked_);
    card.LetTimerShow(showTimer);
    card.UpdateOnEnable();
}

Ref<ShopItemBase> HorizontalHolderUI::GetShopItem(const gameContent::ShopItemDto& item) const {
    // A surplus card is switched off but keeps its former item, so its id alone doesn't prove that
    // it is shown.
    for (const auto& card : cards)
        if (card->Owner().ActiveInHierarchy() && card->ItemData() && card->ItemData()->Id == item.Id) return card;
    return {};
}

}

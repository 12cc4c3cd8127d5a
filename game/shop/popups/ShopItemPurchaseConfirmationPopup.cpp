/*
 * Adapts the purchase popup to other items by adding a button that opens the list of a chest's
 * possible contents. The button sits in questionParent, which the base shows only while the item
 * is on offer, so it disappears once a purchase begins or has a result.
 */
#include "game/shop/popups/ShopItemPurchaseConfirmationPopup.h"

#include "game/shop/popups/PurchasePopupLook.h"
#include "game/shop/popups/ShopLootBoxDropsInfoPopUp.h"
#include "game/ui/OptionalParts.h"

namespace shop {

Ref<ShopItemPurchaseConfirmationPopup> ShopItemPurchaseConfirmationPopup::Make() {
    return MakePurchasePopup<ShopItemPurchaseConfirmationPopup>([](auto& popup, PopupCard&) {
        popup.questionParent = &Centered(*popup.detailsParent);
        popup.infoButton = Tappable(*popup.questionParent, "What may be in it?", Tone::Quiet());
        popup.infoButton->onClick.Add(&popup, &ShopItemPurchaseConfirmationPopup::OnInfoClicked);
    });
}

void ShopItemPurchaseConfirmationPopup::InitializePopup() {
    SetVisible(infoButton, itemData->ItemRewardType() == gameContent::RewardType::LootBox);
}

void ShopItemPurchaseConfirmationPopup::OnInfoClicked() { ShopLootBoxDropsInfoPopUp::Make()->Show(itemData); }

}

/*
 * Adapts the purchase popup to gear: Make adds a block of facts to the shared look, and
 * InitializePopup fills it and swaps the item's name, ground colour and picture for those of the
 * gear.
 */
#include "game/shop/popups/ShopGearPurchaseConfirmationPopup.h"

#include "game/character/RarityColorData.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/shop/cards/GearFacts.h"
#include "game/shop/cards/ShopItemImageLoader.h"
#include "game/shop/popups/PurchasePopupLook.h"
#include "game/ui/OptionalParts.h"

namespace shop {

Ref<ShopGearPurchaseConfirmationPopup> ShopGearPurchaseConfirmationPopup::Make() {
    return MakePurchasePopup<ShopGearPurchaseConfirmationPopup>(
        [](auto& popup, PopupCard&) { popup.gearFacts = GearFacts::Make(*popup.detailsParent); });
}

void ShopGearPurchaseConfirmationPopup::InitializePopup() {
    auto info = gear::GearModelInfo::Instance()->GenerateGearInfoDataFromShopData(*itemData);
    gearFacts->Show(info);
    // Without a known piece, the name and picture that Show has set stay.
    if (!info.gear) return;
    itemName = info.gear->GetDisplayName(true);
    // Written into the item itself, so other holders of this item see the rarity too.
    itemData->GearRarity = info.gear->Rarity;
    const character::GearRarityColorData colors;
    if (auto look = colors.GetRarityColor(info.gear->Rarity)) SetColor(pictureGround, look->bgColor);
    inventory::ShowGearPicture(itemImageLoader->image, *info.gear);
}

}

/*
 * Builds the parts that the purchase popups share and hands them to the popup's fields. The body's
 * parts are added in the order in which they stand in the column. Most texts start empty, because
 * ShopItemPurchasePopupBase fills them and shows or hides the parts for each state.
 */
#include "game/shop/popups/PurchasePopupLook.h"

#include "game/rewards/Glitter.h"
#include "game/shop/cards/ShopItemImageLoader.h"
#include "game/shop/popups/ShopTransactionProcessingPanel.h"

namespace shop {

namespace {

constexpr float PictureSize = 240;

void FillPicture(ShopItemPurchasePopupBase& popup, SceneObject& column) {
    SceneObject& frame =
        FixSize(Row(Centered(column), {.color = Tone::Back(), .align = Align::Center}), Vec2(PictureSize));
    // Kept apart from the picture so that a kind of popup can recolour it, as the one for gear
    // does by rarity.
    popup.pictureGround = frame.Get<Image>();
    popup.pictureGround->catchesTouches = false;
    // The icon is 200 wide in a frame of 240, which leaves a rim of the ground visible.
    popup.itemImageLoader = frame.Add<ShopItemImageLoader>(
        [&](ShopItemImageLoader& loader) { loader.image = Icon(frame, "", PictureSize - 40); });
    popup.failedTransactionBanner = &Centered(frame);
    Pin(*popup.failedTransactionBanner, {1, 0}, Vec2(90), {20, -20});
    Pill(*popup.failedTransactionBanner, "×", Tone::Bad(), Large);
}

void FillBuyButton(ShopItemPurchasePopupBase& popup, PopupCard& card) {
    popup.buyButton = Share(Tappable(card.buttons, "", Tone::Gold()));
    popup.buyButtonText = LabelOf(popup.buyButton);
    popup.buyButtonIcon = Icon(popup.buyButton->Owner(), "", 48);
    // Moves the icon in front of the label, which was made first.
    popup.buyButtonIcon->Owner().SetSiblingIndex(0);
    popup.handGesture = &Pin(Icon(popup.buyButton->Owner(), "hand", 90)->Owner(), {0.5f, 0}, Vec2(90), {60, -50});
}

}

void FillPurchasePopup(ShopItemPurchasePopupBase& popup, PopupCard& card) {
    popup.title = card.title;
    popup.cancel = card.close;
    popup.itemNameTopText = WriteLine(card.body, "", Large, Tone::Gold());
    FillPicture(popup, card.body);
    // Stays empty here. The kind's own fill runs after this function and puts its parts in it.
    popup.detailsParent = &Column(card.body, {.align = Align::Center});
    popup.descriptionText = Write(card.body, "");
    // The name has a line above the picture and one below; SetItemNameText shows one of them at
    // most.
    popup.itemNameBottomText = WriteLine(card.body, "", Large, Tone::Gold());
    popup.purchaseLimitText = Write(card.body, "", Small, Tone::Dim());
    popup.insufficientFundsText = &Centered(card.body);
    Pill(*popup.insufficientFundsText, "Insufficient funds to complete this transaction", Tone::Bad(), Small);
    FillBuyButton(popup, card);
    popup.transactionProcessingPanel = ShopTransactionProcessingPanel::Make(card.content);
    popup.particleEffect = &rewards::Celebration(card.content);
    // Made last, it would come after all its siblings; this moves it to second place among them.
    popup.particleEffect->SetSiblingIndex(1);
}

}

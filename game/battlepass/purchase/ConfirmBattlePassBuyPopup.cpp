/*
 * Shows how the purchase of the pass stands, in one window whose parts are switched by state.
 * ShowPopup() opens it and keeps the callback, and SetPurchaseState() may change it while it is
 * open. When the hiding is complete, the last state is reported as bought or not bought and the
 * object destroys itself, so each purchase needs a new one from Make().
 */
#include "game/battlepass/purchase/ConfirmBattlePassBuyPopup.h"

#include "game/rewards/Glitter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace battlepass {

using enum ShopPurchaseState;

namespace {

void FillPopup(ConfirmBattlePassBuyPopup& popup, PopupCard& card) {
    popup.titleText = card.title;
    SceneObject& pass = Column(card.body, {.gap = 20, .align = Align::Center});
    popup.itemTitleParent = &pass;
    Ref<Image> crown = rewards::ShiningIcon(pass, "crown", 190, Tone::Gold());
    Write(pass, "The premium rewards of this season are yours to claim.");
    popup.particleEffect =
        &rewards::Sparks(crown->Owner(), "sparkles", {.count = 24, .size = 44, .speed = 320, .gravity = 200}, 1.2f)
             ->Owner();

    popup.fadePanel = &Centered(card.body);
    Icon(*popup.fadePanel, "crown", 130)->color.a = 0.35f;
    popup.statusText = &Write(card.body, "The pass could not be bought.")->Owner();
    popup.lowerDescParent = &Write(card.body, "Please try again later.", Small, Tone::Dim())->Owner();
    popup.waitingText = &Write(card.body, "The pass is yours as soon as the store has your payment.")->Owner();
    popup.button = Share(Tappable(card.buttons, "OK", Tone::Good()));
    popup.button->onClick.Add(&popup, &ConfirmBattlePassBuyPopup::OnCTAClicked);
}

}

Ref<ConfirmBattlePassBuyPopup> ConfirmBattlePassBuyPopup::Make() {
    return MakeFeaturePopup<ConfirmBattlePassBuyPopup>(
        "PassPurchaseStatus", {.title = "Season Pass", .width = 600, .order = SortingOrder::FeaturePopup + 1},
        FillPopup);
}

void ConfirmBattlePassBuyPopup::ShowPopup(float delay, std::function<void(bool)> onHide) {
    onHide_ = std::move(onHide);
    // The button's state doubles as the mark that the popup is open, and Hide() does nothing
    // without it.
    button->interactable = true;
    Owner().SetActive(true);
    Show(delay);
}

void ConfirmBattlePassBuyPopup::SetPurchaseState(ShopPurchaseState state) {
    purchaseState_ = state;
    // Unowned and Failed look the same to the player. Owned shows none of the switched parts, only
    // its title.
    bool hasFailed = state == Unowned || state == Failed;
    for (const auto& part : {statusText, lowerDescParent, fadePanel}) SetVisible(part, hasFailed);
    for (const auto& part : {itemTitleParent, particleEffect}) SetVisible(part, state == Success);
    SetVisible(waitingText, state == StillProcessing);
    if (hasFailed) titleText->text = "TRANSACTION\nFAILED";
    if (state == StillProcessing) titleText->text = "STILL PROCESSING";
    if (state == Owned) titleText->text = "OWNED";
    if (state == Success) titleText->text = "PURCHASE\nSUCCESSFUL";
}

void ConfirmBattlePassBuyPopup::Hide(float delay) {
    // A second tap or call during the hiding is ignored, so the hiding isn't started twice.
    if (!button->interactable) return;
    button->interactable = false;
    PopupBase::Hide(delay);
}

void ConfirmBattlePassBuyPopup::OnHideCompleted() {
    PopupBase::OnHideCompleted();
    // The callback is taken out before it is called, so it can't run again. Only Success counts as
    // bought, so closing on StillProcessing or Owned reports false. It runs before Destroy(),
    // while the popup still exists.
    if (auto onHide = std::exchange(onHide_, nullptr)) onHide(purchaseState_ == Success);
    Destroy(Ref(&Owner()));
}

}

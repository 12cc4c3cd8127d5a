/*
 * Shows one reward at a time and returns to a neutral state once it is closed. Show copies the
 * data, fills the parts, and only then activates the popup and starts the base's opening. Hide
 * locks the buttons and starts the closing, and OnHideCompleted resets what the next reward may
 * not set itself.
 */
#include "game/spinner/popups/SpinnerRewardPopup.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/rewards/Glitter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace spinner {

Ref<SpinnerRewardPopup> SpinnerRewardPopup::Make(SceneObject& parent) {
    auto made = MakeFeaturePopup<SpinnerRewardPopup>(
        "SpinnerRewardPopup", {.title = DEFAULT_HEADER}, [](SpinnerRewardPopup& popup, PopupCard& card) {
            popup.headerText = card.title;
            popup.rewardIcon = rewards::ShiningIcon(card.body, "gift", 180, Tone::Gold());
            SceneObject& factor = Centered(card.body);
            popup.multiplierText = Write(factor, "", Title, Tone::Gold());
            popup.multiplierIcon = Icon(factor, "rocket", 64);
            popup.rewardText = Write(card.body, "", Large - 4);
            popup.rewardText->bold = false;
            popup.watchAdButton = Share(Tappable(card.buttons, "", Tone::Gold()));
            popup.watchAdButtonText = LabelOf(popup.watchAdButton);
            Icon(popup.watchAdButton->Owner(), "video", 48)->Owner().SetAsFirstSibling();
            popup.collectButton = Share(Tappable(card.buttons, CLAIM_STRING, Tone::Good()));
            popup.collectButtonText = LabelOf(popup.collectButton);
            popup.watchAdDescription = Write(card.card, "", Small, Tone::Dim());
            popup.watchAdDescription->alignment = Align::Center;
            popup.ResetPopup();
            card.root.SetActive(false);
        });
    made->Owner().SetParent(&parent);
    return made;
}

// Both buttons are locked together, so that during the closing neither a second collect nor a
// video can be started.
void SpinnerRewardPopup::SetInteractable(bool interactable) {
    collectButton->interactable = watchAdButton->interactable = interactable;
}

void SpinnerRewardPopup::Show(const SpinnerRewardData& data) {
    rewardData = data;
    ApplyRewardConfig();
    Owner().SetActive(true);
    // Undoes the lock that an earlier Hide left behind.
    SetInteractable(true);
    Show(0);
}

void SpinnerRewardPopup::ApplyRewardConfig() {
    const WheelConfigModel::Slot& slot = rewardData.WheelSlot;
    rewardIcon->sprite = rewardData.Icon;
    rewardText->text = rewardData.Message;
    auto currencies = wallet_and_xp::CurrencyIconConfig::Instance();
    // A collectible currency replaces the message and icon that were set just above: the text
    // becomes the bare amount, such as "5". An empty currency type isn't looked up.
    if (!slot.currencyType.IsEmpty() && currencies->IsCurrencyTypeCollectible(slot.currencyType)) {
        rewardText->text = ToText(slot.amount);
        currencies->SetRemoteCurrencyIcon(slot.currencyType, rewardIcon);
    }
    // This only switches the multiplier on; ResetPopup switches it off again. Without a sprite of
    // its own, the reward keeps the image that is already there.
    if (rewardData.IsMultiplierReward) {
        ApplyMultiplierReward(true);
        multiplierText->text = rewardData.MultiplierText;
        if (rewardData.MultiplierSprite) multiplierIcon->sprite = rewardData.MultiplierSprite;
    }
    // A plain win shows the default header even if the data brings another.
    bool hasOwnHeader = slot.isJackpot || rewardData.IsMegaReward || !rewardData.IsRewardAvailable;
    headerText->text = hasOwnHeader ? rewardData.Header : DEFAULT_HEADER;
    if (!rewardData.IsRewardAvailable) collectButtonText->text = TRY_AGAIN_STRING;

    watchAdButtonText->text = rewardData.watchAdCta;
    watchAdDescription->text = rewardData.watchAdtext;
    // The video needs both a label and a reward in the virtual currency; a booster gets no button
    // even with a label.
    setAdButtonStateFor2xReward(!rewardData.watchAdCta.empty() &&
                                slot.currencyType == GameConfigManager::Instance->GetVirtualCurrency());
}

void SpinnerRewardPopup::ApplyMultiplierReward(bool shown) {
    SetVisible(multiplierText, shown);
    SetVisible(multiplierIcon, shown);
}

void SpinnerRewardPopup::setAdButtonStateFor2xReward(bool shown) {
    SetVisible(watchAdButton, shown);
    SetVisible(watchAdDescription, shown);
}

void SpinnerRewardPopup::Hide() {
    // Keeps a popup that is already closed from running the closing and its reset again.
    if (!Owner().ActiveSelf()) return;
    SetInteractable(false);
    Hide(0);
}

// The reset waits for the end of the closing, so that the label and the multiplier don't change
// while they can still be seen.
void SpinnerRewardPopup::OnHideCompleted() {
    PopupBase::OnHideCompleted();
    ResetPopup();
    Owner().SetActive(false);
}

// Covers just the parts that ApplyRewardConfig changes in one direction only; the header, texts
// and video button are set anew for every reward.
void SpinnerRewardPopup::ResetPopup() {
    ApplyMultiplierReward(false);
    collectButtonText->text = CLAIM_STRING;
}

}

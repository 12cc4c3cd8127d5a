/*
 * Builds a reward view in code and copies its public fields into its parts. A caller fills the
 * fields first and then calls Show, which applies them before the popup becomes visible. A field
 * that is changed later has no effect until ApplyPopUpConfig or Show runs again. Which button is
 * offered and how wide the card is are separate calls.
 */
#include "game/spinner/popups/RewardPopup.h"

#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace spinner {

Ref<RewardPopup> RewardPopup::Make() {
    PopupCard card = MakeCard("RewardPopup");
    card.root.SetActive(false);
    return card.root.Add<RewardPopup>([&](RewardPopup& popup) {
        auto button = [&](const char* text, Color color) {
            Ref<Button> made = Share(Tappable(card.buttons, text, color));
            return ButtonTextPair{made, LabelOf(made)};
        };
        popup.titleCollection = &card.header;
        popup.titleText = card.title;
        popup.popupRectTransform = card.card.Get<Rect>();
        // The widths that SetPopUpSize chooses from: index 0 gives 600 and 1 gives 660.
        popup.popUpSizeEntity = {{.totalWidth = 600}, {.totalWidth = 660}};
        SceneObject& pictures = Centered(card.body);
        popup.rewardImage = Icon(pictures, "gift", 160);
        popup.textMultiplier = Write(pictures, "", Title, Tone::Gold());
        popup.multiplierImage = Icon(pictures, "gift", 64);
        popup.messageText = Write(card.body, "");
        popup.layoutGroup = card.buttons.Get<HorizontalLayout>();
        popup.claimButton = button("CLAIM", Tone::Good());
        popup.tryAgainButton = button("TRY AGAIN", Tone::Quiet());
    });
}

void RewardPopup::Show() {
    ApplyPopUpConfig();
    Owner().SetActive(true);
}

void RewardPopup::ApplyPopUpConfig() {
    SetTextAndButtonState(title, message, icon, claimString, tryAgainString);
    // Without a title the whole header is hidden, not just its text.
    SetTitleCollection(!title.empty());
}

// Takes only part of its input from the parameters: the multiplier, its sprite, the message's size
// and the spacing still come from the fields, so set those first when calling this directly.
void RewardPopup::SetTextAndButtonState(const std::string& heading, const std::string& text,
                                        std::shared_ptr<Sprite> sprite, const std::string& claim,
                                        const std::string& tryAgain) {
    titleText->text = heading;
    textMultiplier->text = multiplier;
    SetVisible(multiplierImage, multiplierSprite != nullptr);
    multiplierImage->sprite = multiplierSprite;
    FixSize(messageText, textSize);
    layoutGroup->spacing = spacing;
    // Turns a typed backslash followed by an n into a real line break.
    messageText->text = Replace(text, "\\n", "\n");
    // A label stays until another text replaces it: after "OK", an empty string leaves "OK" and
    // doesn't bring back "CLAIM".
    if (!claim.empty()) claimButton.SetText(claim);
    if (!tryAgain.empty()) tryAgainButton.SetText(tryAgain);
    rewardImage->sprite = std::move(sprite);
}

// An index past the end, here 2 or more, leaves the width as it is.
void RewardPopup::SetPopUpSize(size_t index) {
    if (index < popUpSizeEntity.size()) popupRectTransform->sizeDelta.x = popUpSizeEntity[index].totalWidth;
}

void RewardPopup::ActivateButton(bool claim) {
    claimButton.SetActive(claim);
    tryAgainButton.SetActive(!claim);
}

Subscription RewardPopup::ClaimButtonAddListener(std::function<void()> action) {
    return claimButton.button->onClick.Add(std::move(action));
}

Subscription RewardPopup::TryAgainButtonAddListener(std::function<void()> action) {
    return tryAgainButton.button->onClick.Add(std::move(action));
}

}

/*
 * Shows a popup of up to three buttons inside an object that itself stays active, so only its
 * content appears and disappears. Show fills the view from a copy of the config, wakes the buttons
 * and listens for the device's back key. Hide deadens the buttons and starts the Leave routine,
 * which plays the animation and then hides the content; a new Show has to stop that routine first.
 */
#include "game/ui/popup/GeneralPopup.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/ui/OptionalParts.h"

namespace ui {

void GeneralPopup::OnStart() {
    PopUpView::OnStart();
    SetVisible(popupContent, false);
}

void GeneralPopup::Show(const PopUpConfig& config) {
    // It may be shown again while it still leaves.
    leaving_.Stop();
    // Takes the animator out of the state that the "Hide" trigger left it in.
    if (animator) animator->Rebind();
    Apply(config);
    SetButtonsRespond(true);
    SetVisible(popupContent, true);
    DeviceBackManager::RegisterListener(this);
}

void GeneralPopup::Apply(const PopUpConfig& config) {
    config_ = config;
    ApplyTexts(config_);
    cancelButton.SetText(config_.cancelString);
    cancelButton.SetActive(config_.Has(PopUpButton::Cancel));
    SetButtonWidths();
    ApplySize(config_.size);
    if (messageText) {
        // Indexed by PopupTextAlignment, so the order must stay Left, Center, Right: Right is 2
        // and gives MiddleRight.
        constexpr Align alignments[] = {Align::MiddleLeft, Align::Center, Align::MiddleRight};
        messageText->alignment = alignments[static_cast<int>(config_.popupTextAlignment)];
        if (!config_.fontType.empty()) messageText->font = config_.fontType;
    }
    ApplyTextSize(config_.textSize);
    // The height of the text depends on its width, font and size, so this follows all three.
    FitMessage();
    if (titleIcon) {
        titleIcon->Owner().SetActive(config_.titleIcon != nullptr);
        if (config_.titleIcon) titleIcon->sprite = config_.titleIcon;
    }
    SetVisible(messageBg, config_.showMessageBG);
    // Binding must precede Install, which moves the events out of config_.
    config_.BindEvents();
    Install(config_.yesEvents, yesButton.button);
    Install(config_.noEvents, noButton.button);
    Install(config_.cancelEvents, cancelButton.button);
    Install(config_.closeEvents, closeButton);
}

void GeneralPopup::SetButtonWidths() const {
    float yes = WidthOf(yesButton), no = WidthOf(noButton), cancel = WidthOf(cancelButton);
    if (setAllButtonsToSameWidth) {
        // Widths of 120, 90 and 150 all become 150.
        yes = no = cancel = std::max({yes, no, cancel});
    } else {
        no += buttonPadding;
        cancel += buttonPadding;
    }
    SetWidth(yesButton.button, yes);
    SetWidth(noButton.button, no);
    SetWidth(cancelButton.button, cancel);
}

void GeneralPopup::SetButtonsRespond(bool respond) const {
    for (auto& button : {yesButton.button, noButton.button, cancelButton.button, closeButton})
        SetInteractable(button, respond);
}

void GeneralPopup::Hide() {
    SetButtonsRespond(false);
    StartRoutine(leaving_, Leave());
}

Routine GeneralPopup::Leave() {
    Trigger(animator, "Hide");
    // The back key is given up before the wait, so that a popup on its way out no longer answers
    // it.
    DeviceBackManager::UnregisterListener(this);
    co_await Seconds(0.5);
    SetVisible(popupContent, false);
}

void GeneralPopup::OnBack() { Press({closeButton, cancelButton.button, noButton.button, yesButton.button}); }

bool GeneralPopup::OnDeviceBack() {
    OnBack();
    return true;
}

}

/*
 * Holds what the onboarding screens share: a blocker with a loading message, a Continue button and
 * a message line that can act as a button. Screens set these parts through the controller's
 * pointer, filled in OnStart, and a press on Continue goes back to the panel shown last. Raising
 * the blocker also blocks the back key.
 */
#include "game/onboarding/ui/OnBoardingOverlay.h"

#include "game/onboarding/controller/OnBoardingController.h"
#include "game/ui/panel/PanelManager.h"

namespace onboarding {

void OnBoardingOverlay::OnStart() {
    Panel::OnStart();
    OnBoardingController::Instance()->onBoardingOverlay = this;
}

void OnBoardingOverlay::OnContinue() {
    if (Ref<Panel> screen = PanelManager::LastShownPanel()) screen->OnContinue();
}

void OnBoardingOverlay::UpdateBlockerAndNext(bool activeBlocker, bool toggleNext, const std::string& message) {
    if (blockerGO)
        blockerGO->SetActive(activeBlocker);
    else
        CustomLogger::Log("OnBoardingOverlay. UpdateBlockerAndNext Blocker GO is null");
    // Continue is shown exactly when the blocker isn't; with toggleNext false it is left alone.
    if (toggleNext) ShowContinueButton(!activeBlocker);
    if (loadingMessageText) {
        loadingMessageText->Owner().SetActive(activeBlocker);
        loadingMessageText->text = message;
    } else {
        CustomLogger::Log("OnBoardingOverlay. UpdateBlockerAndNext loadingMessageText is null");
    }
    // Dropping the old block first means that repeated calls never hold more than one.
    backKeyBlock_.reset();
    if (activeBlocker) backKeyBlock_.emplace();
}

void OnBoardingOverlay::ShowContinueButton(bool visible) {
    if (continueButton) continueButton->Owner().SetActive(visible);
    // Raised even without a button, since NumberInputPanel hides its verifying text on it.
    OnContinueButtonVisibilityUpdated(visible);
}

void OnBoardingOverlay::ShowMessage(const std::string& message, bool isButton) {
    errorMessage->text = message;
    errorMessage->underlined = isButton;
    errorMessage->Owner().SetActive(true);
    textButton->interactable = isButton;
    textButton->Owner().SetActive(isButton);
}

void OnBoardingOverlay::HideBlockerAndNext() {
    UpdateBlockerAndNext(false, false);
    // Done separately, because toggleNext above would show the button.
    ShowContinueButton(false);
    ShowMessage("");
    // Must follow ShowMessage, which activates the line even for an empty text.
    errorMessage->Owner().SetActive(false);
}

void OnBoardingOverlay::SetContinueInteractability(bool interactable) {
    if (!continueButton) return CustomLogger::LogWarning("OnBoardingOverlays: continueButton is not assigned.");
    continueButton->interactable = interactable;
}

void OnBoardingOverlay::SetNumberInputView(float height) {
    ButtonRT()->pivot.y = 1;
    ButtonRT()->anchoredPosition.y = height;
    // A height of 400 puts these elements at 300.
    for (const Ref<Rect>& element : bottomElements) element->anchoredPosition.y = height - 100;
}

}

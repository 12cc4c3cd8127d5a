#pragma once

#include <optional>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/ui/panel/Panel.h"

namespace onboarding {

/// Lies over all log-in screens: it stops the player while a request runs, and has their continue button and their line
/// for messages.
class OnBoardingOverlay : public Panel {
public:
    Event<> OnTextButtonPressed;
    Event<bool> OnContinueButtonVisibilityUpdated;

    Ref<SceneObject> blockerGO;
    Ref<Button> continueButton;
    Ref<Label> loadingMessageText;
    Ref<Label> errorMessage;
    /// Over the message.
    Ref<Button> textButton;
    std::vector<Ref<Rect>> bottomElements;

    bool ContinueInteractability() const { return continueButton && continueButton->interactable; }
    Ref<Rect> ButtonRT() const { return continueButton->Get<Rect>(); }
    bool IsBlockerActive() const { return blockerGO && blockerGO->ActiveSelf(); }

    /// With `toggleNext` the continue button shows while the blocker doesn't.
    void UpdateBlockerAndNext(bool activeBlocker, bool toggleNext, const std::string& message = "");
    void ShowMessage(const std::string& message, bool isButton = false);
    void HideBlockerAndNext();
    void SetContinueInteractability(bool interactable);
    void TextButtonPressed() { OnTextButtonPressed(); }
    void SetNumberInputView(float height);

    void Show() override { Owner().SetActive(true); }
    void Hide() override { Owner().SetActive(false); }
    /// Lets the screen on top go on.
    void OnContinue() override;
    void OnStart() override;

private:
    void ShowContinueButton(bool visible);

    std::optional<BackKeyBlock> backKeyBlock_;
};

}

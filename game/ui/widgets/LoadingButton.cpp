/*
 * Switches a button between its label and a loading indicator. OnStart looks below the object for
 * the indicator and label that the scene left unset. The button is also looked up on demand, so
 * SetInteractable and IsInteractable work before OnStart has run.
 */
#include "game/ui/widgets/LoadingButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/FadeLoading.h"

namespace ui {

namespace {

template <class T>
Ref<SceneObject> ObjectBelow(const SceneObject& object) {
    auto found = object.GetInChildren<T>(true);
    return found ? &found->Owner() : nullptr;
}

}

void LoadingButton::OnStart() {
    FindButton();
    if (!loadingGO) loadingGO = ObjectBelow<FadeLoading>(Owner());
    if (!buttonTextGO) buttonTextGO = ObjectBelow<Label>(Owner());
}

Ref<Button> LoadingButton::FindButton() {
    if (!button) button = Get<Button>();
    return button;
}

// The label shows exactly when the indicator doesn't, and the button takes taps only along with
// the label.
void LoadingButton::ShowLoading(bool status) {
    if (!Ref(this)) return;
    SetVisible(loadingGO, status);
    SetVisible(buttonTextGO, !status);
    ui::SetInteractable(button, !status);
    SetVisible(blockerGO, status);
}

void LoadingButton::SetInteractable(bool value) {
    if (FindButton()) button->interactable = value;
}
// Also false when the object has no button.
bool LoadingButton::IsInteractable() { return FindButton() && button->interactable; }

void LoadingButton::SetLoadingText(const std::string& text) {
    // The label must sit on buttonTextGO itself; without one the text is dropped.
    if (auto label = buttonTextGO ? buttonTextGO->Get<Label>() : nullptr) label->text = text;
}

}

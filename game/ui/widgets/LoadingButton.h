#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Button;
}

namespace ui {

/// Lets a button show that its work is under way: an indicator takes the place of its label, and it can't be tapped.
class LoadingButton : public Component {
public:
    // What the scene doesn't set is found on the button.
    Ref<Button> button;
    Ref<SceneObject> loadingGO;
    Ref<SceneObject> buttonTextGO;
    /// Only if the scene has one.
    Ref<SceneObject> blockerGO;

    void ShowLoading(bool status);
    void SetInteractable(bool value);
    bool IsInteractable();
    void SetLoadingText(const std::string& text);

    void OnStart() override;

private:
    Ref<Button> FindButton();
};

}

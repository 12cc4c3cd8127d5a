#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Button;
}

namespace core {

/// Gives a button a sound.
class ButtonAudio : public Component {
public:
    /// The one on the same object unless the scene sets another.
    Ref<Button> button;
    std::string audioClipName = "Generic_Button";

    void OnCreated() override;
    void HandleButtonClick();
};

}

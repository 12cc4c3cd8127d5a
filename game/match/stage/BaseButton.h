#pragma once

#include <string>

#include "engine/ui/Button.h"

namespace match {

/// Lets a button sound when it is tapped.
class BaseButton : public engine::Component {
public:
    /// The object's own when the scene sets none.
    engine::Ref<engine::Button> button;
    std::string audioClipName = "Generic_Button";
    /// Kept by the scenes, but the sound comes at once.
    float _soundDelay = 0.1f;

    void PlayClickSound() { DelayedSound(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void DelayedSound();
};

}

#pragma once

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Image;
}

namespace ui {

/// Covers the screen for a moment while a panel slides in, and takes all touches: a quick second tap was meant for what
/// the first one has left.
class ScreenTransition : public Component {
public:
    static inline Global<Ref<ScreenTransition>> Instance;

    Ref<Image> transitionImage;
    float transitionTime = 0.5f;

    /// The image is there at once and fades away.
    static void ShowTransition();

    void OnCreated() override;
    void OnStart() override { transitionTime = 0.3f; }
};

}

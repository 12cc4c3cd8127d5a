#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/Namespaces.h"

namespace match {

/// Covers the screen while the harness gets ready.
class LoadingScreen : public Component {
public:
    /// Holds the camera that there is before the match scene's own.
    Ref<SceneObject> camera;
    Ref<CanvasGroup> canvasGroup;

    static Ref<LoadingScreen> Make();

    void Hide();
};

}

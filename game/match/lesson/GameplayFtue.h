#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace fue {

/// The root of the lesson's template.
class GameplayFtue : public Component {
public:
    /// Goes to the top of the scene.
    Ref<SceneObject> overlayCanvas;
    /// The steps of the lesson. They sleep until it begins: in a real match the template is only there for its
    /// practice.
    Ref<SceneObject> lesson;

    void OnStart() override { overlayCanvas->SetParent(nullptr); }
};

}

#pragma once

#include "engine/object/Ref.h"
#include "game/Namespaces.h"

namespace engine {
class SceneObject;
}

namespace ui {

/// Makes the canvas of modules that build their widgets at run time.
class CanvasCreator {
public:
    static Ref<SceneObject> CreateCanvas(int sortOrder);
};

}

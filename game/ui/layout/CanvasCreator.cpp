/*
 * Makes a canvas with the given sort order, puts it on the UI layer and answers its object.
 */
#include "game/ui/layout/CanvasCreator.h"

#include "engine/ui/Widgets.h"

namespace ui {

Ref<SceneObject> CanvasCreator::CreateCanvas(int sortOrder) {
    constexpr int UiLayer = 5;
    SceneObject& module = MakeCanvas("Module", sortOrder)->Owner();
    module.layer = UiLayer;
    return &module;
}

}

/*
 * Gives an object a canvas that sorts apart from its parent's, and a touch receiver with it.
 */
#include "game/ui/build/OwnLayer.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/TouchReceiver.h"

namespace ui {

SceneObject& OwnLayer(SceneObject& object) {
    object.Add<Canvas>([](Canvas& canvas) { canvas.overrideSorting = true; });
    object.Add<TouchReceiver>();
    return object;
}

}

/*
 * While the finger is held, each frame's horizontal drag turns the object about its vertical axis,
 * against the drag's sign.
 */
#include "game/match/devtools/demo/DragRotator.h"

#include "engine/input/Input.h"

namespace match {

void DragRotator::OnFrame() {
    dragging = Input::Current->Held();
    if (!dragging) return;
    float degrees = -horizontalSpeed * Input::Current->Delta().x;
    Place().SetLocalRotation(Place().LocalRotation() * FromEuler({0, degrees, 0}));
}

}

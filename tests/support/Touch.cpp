/*
 * Plays a finger into the current app, with a frame of 1/60 s after each press, move and release,
 * so that the app meets them one by one.
 */
#include "tests/support/Touch.h"

#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

constexpr double Frame = 1.0 / 60;

void Step() { App::Current().Step(Frame); }

}

void Tap(Vec2 point) {
    Input::Current->Press(point);
    Step();
    Input::Current->Release(point);
    Step();
}
void Tap(Ref<SceneObject> widget) { Tap(MiddleOf(widget)); }
void Tap(Ref<Component> widget) { Tap(MiddleOf(widget)); }

void Drag(Vec2 from, Vec2 to, int frames) {
    Input::Current->Press(from);
    Step();
    // Counting from 1 makes the last move land on `to`. Ten frames make twelve steps, with the
    // press and the release.
    for (int i = 1; i <= frames; ++i) {
        Input::Current->Move(Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames)));
        Step();
    }
    Input::Current->Release(to);
    Step();
}

}

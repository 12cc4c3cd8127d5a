/*
 * Makes a tap out of a press and a release over the same collider. Once a frame `Follow` notes
 * what lies under a press, and on release it looks again and tells the listeners if nothing
 * changed.
 */
#include "engine/physics/ColliderTaps.h"

#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ITapped.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace engine {

ColliderTaps::ColliderTaps() {
    // Its turn has to come first.
    *Input::Current;
    App::Current().EachFrame(Phase::Input, [this] { Follow(); });
}

Ref<Collider> ColliderTaps::At(Vec2 screenPoint) {
    auto cameras = Camera::All();
    for (size_t i = cameras.size(); i-- > 0;) {
        const Camera& camera = *cameras[i];
        // A camera with a target doesn't paint on the screen, so it can't be tapped.
        if (camera.target) continue;
        auto hit = Physics::Current->CastRay(camera.ScreenToRay(screenPoint), camera.farPlane, camera.cullingMask);
        if (hit) return hit->collider;
    }
    return {};
}

void ColliderTaps::Follow() {
    const Input& input = *Input::Current;
    if (input.Pressed()) pressed_ = At(input.Position());
    if (!input.Released() || !pressed_) return;
    // Emptied before any listener runs, so one press gives at most one tap.
    Ref<Collider> tapped = std::exchange(pressed_, {});
    if (At(input.Position()) != tapped) return;
    // Checked one by one, as an earlier listener may have destroyed or disabled a later one.
    for (auto& listener : tapped->Owner().GetAll<ITapped>())
        if (listener && listener.As<Component>()->ActiveAndEnabled()) Guarded("tap", [&] { listener->OnTapped(); });
}

}

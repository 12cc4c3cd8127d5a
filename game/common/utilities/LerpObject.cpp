/*
 * Move records the start and the settings; OnFrame then waits out the delay and sets a position
 * between start and goal in each frame until both agree to about two decimals.
 */
#include "game/common/utilities/LerpObject.h"

#include "engine/app/Clock.h"

namespace common {

namespace {

// Compares in hundredths: 1.234 and 1.231 both round to 123 and count as close.
bool AreClose(Vec3 a, Vec3 b) {
    auto rounded = [](float value) { return std::nearbyint(value * 100.0); };
    return rounded(a.x) == rounded(b.x) && rounded(a.y) == rounded(b.y) && rounded(a.z) == rounded(b.z);
}

}

void LerpObject::Move(Ref<SceneObject> destination, float duration, float delay, std::function<void()> onComplete) {
    destination_ = destination;
    duration_ = duration;
    waitDuration_ = delay;
    onComplete_ = std::move(onComplete);
    elapsedTime_ = 0;
    startPos_ = Place().Position();
    shouldMove_ = true;
}

void LerpObject::OnFrame() {
    if (!shouldMove_) return;
    if (waitDuration_ > 0) {
        waitDuration_ -= Time().FrameTime();
        return;
    }
    elapsedTime_ += Time().FrameTime();
    Vec3 goal = destination_ ? destination_->transform.Position() : Place().Position();
    Place().SetPosition(Lerp(startPos_, goal, duration_ > 0 ? elapsedTime_ / duration_ : 1));
    if (!AreClose(Place().Position(), goal)) return;
    shouldMove_ = false;
    // Emptied before the call, so the callback may start another Move without losing its new
    // callback.
    if (auto done = std::exchange(onComplete_, nullptr)) done();
}

}

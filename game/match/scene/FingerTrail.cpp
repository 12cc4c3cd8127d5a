/*
 * Draws a line from where the finger went down to where it is now, and fades it out on Hide.
 * OnFrame keeps both points up to date but shows the line only once the finger has moved far
 * enough, so a tap leaves none. The fades run on the line's own material.
 */
#include "game/match/scene/FingerTrail.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Widgets.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

bool WaitsForNetwork() {
    engine::Ref<GameInstance> game = GameManager::CurrentGame();
    return Device::Current->reachability == Reachability::NotReachable && (!game || game->needsNetwork);
}

}

Ref<FingerTrail> FingerTrail::Make() {
    auto line = MakeHidden("Line", &MakeCanvas("FingerLine", 5)->Owner())->Add<LineRenderer>();
    line->materials = {Paint({1, 1, 1, 0.8f})};
    return SceneObject::Make("FingerTrail")->Add<FingerTrail>([&](FingerTrail& trail) { trail.lineRenderer = line; });
}

void FingerTrail::OnFrame() {
    const Input& input = *Input::Current;
    bool isPressed = input.Pressed();
    if (!lineRenderer || WaitsForNetwork()) return;
    // A finger still held after Hide draws nothing until it is pressed anew.
    if (!isPressed && !(started_ && input.Held())) return;
    Vec3 finger(input.Position(), 0);
    // Makes room on the first press; on later frames it keeps the start point.
    lineRenderer->points.resize(2);
    if (isPressed) {
        started_ = true;
        startPos_ = input.Position();
        lineRenderer->points[0] = finger;
    }
    lineRenderer->points[1] = finger;
    bool isShown = lineRenderer->Owner().ActiveSelf() && !hiding_;
    // A swipe from (100, 100) to (112, 116) is exactly 20 long and still hidden. A line that is
    // fading out does not count as shown, so a new swipe can bring it back.
    if (isShown || glm::distance(startPos_, input.Position()) <= 20) return;
    hiding_.Stop();
    lineRenderer->Owner().SetActive(true);
    FadeLine(1, 0.1);
}

void FingerTrail::FadeLine(float opacity, double seconds) {
    auto material = lineRenderer->OwnMaterial();
    if (!material) return;
    // Both fades drive the same value, so the earlier one has to end first.
    Tween::Kill(material);
    Tween::To(material, "_Opacity", opacity, seconds);
}

void FingerTrail::Hide() {
    started_ = false;
    // Calling Hide again restarts the wait; the line goes 0.7 seconds after the last call.
    hiding_.Stop();
    if (lineRenderer && lineRenderer->Owner().ActiveSelf()) StartRoutine(hiding_, FadeOut());
}

Routine FingerTrail::FadeOut() {
    co_await Seconds(0.5);
    FadeLine(0, 0.2);
    co_await Seconds(0.2);
    lineRenderer->Owner().SetActive(false);
}

}

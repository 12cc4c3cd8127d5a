/*
 * Turns each frame's touches into pointer events for scene objects. A finger has its own entry in
 * fingers_ from its begin to its end, and within a frame Enter, Press, Move and Release run in
 * that order. Press chooses the objects for pressing, clicking and dragging; Move and Release rely
 * on that choice, and Move may withdraw the first two.
 */
#include "engine/ui/TouchDispatcher.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/ui/Control.h"
#include "engine/ui/DoubleTap.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

TouchDispatcher::TouchDispatcher() {
    // Its turn has to come first.
    *Input::Current;
    App::Current().EachFrame(Phase::Input, [this] { Dispatch(); });
}

void TouchDispatcher::Dispatch() {
    for (const Touch& touch : Input::Current->Touches()) {
        // Clears what an earlier touch with the same number may have left.
        if (touch.phase == Touch::Phase::Began) fingers_[touch.finger] = {};
        auto place = fingers_.find(touch.finger);
        // A finger whose begin wasn't seen is ignored.
        if (place == fingers_.end()) continue;
        Finger& finger = place->second;
        finger.event.finger = touch.finger;
        finger.event.position = touch.position;
        finger.event.delta = touch.delta;
        finger.event.hit = HitAt(touch.position);
        Enter(finger, finger.event.hit);
        if (touch.phase == Touch::Phase::Began) Press(finger);
        // Also for a touch that ends in this frame, so its last movement counts before the
        // release.
        if (touch.delta != Vec2(0)) Move(finger);
        if (touch.phase != Touch::Phase::Ended) continue;
        Release(finger);
        // With nothing hit, every object still entered hears the exit.
        Enter(finger, {});
        fingers_.erase(touch.finger);
    }
}

void TouchDispatcher::Press(Finger& finger) {
    finger.event.pressPosition = finger.event.position;
    const auto& hit = finger.event.hit;
    // Chosen before the double tap check, so a press that is turned away there can still become a
    // drag.
    finger.dragged = HandlerOf<IDrag>(hit);
    if (DoubleTap::Current->Misses(finger.event.position)) return;
    DoubleTap::Current->Begin(finger.event.position);
    Control::Select(hit ? hit->GetInParents<Control>() : Ref<Control>());
    finger.clicked = HandlerOf<IPointerClick>(hit);
    finger.pressed = HandlerOf<IPointerDown>(hit);
    // An object that takes only clicks counts as pressed too, which lets Move compare it with the
    // dragged one.
    if (!finger.pressed) finger.pressed = finger.clicked;
    Tell(finger.pressed, &IPointerDown::OnPointerDown, finger.event);
}

void TouchDispatcher::Move(Finger& finger) {
    if (!finger.dragged) return;
    if (!finger.event.dragging) {
        Vec2 way = finger.event.position - finger.event.pressPosition;
        if (glm::length(way) < DragThreshold) return;
        finger.event.dragging = true;
        // On a slow phone half a swipe may lie between two frames.
        PointerEvent begin = finger.event;
        // The drag begins at the threshold, not at the finger. If that were 10 and the finger had
        // moved 50, the first OnDrag would still bring the remaining 40.
        begin.position = begin.pressPosition + glm::normalize(way) * DragThreshold;
        Tell(finger.dragged, &IBeginDrag::OnBeginDrag, begin);
        // What follows a drag and was pressed itself still gets its click; others are let go.
        if (finger.pressed != finger.dragged) {
            Tell(finger.pressed, &IPointerUp::OnPointerUp, finger.event);
            // Keeps Release from telling a second up or a click.
            finger.pressed = finger.clicked = {};
        }
    }
    Tell(finger.dragged, &IDrag::OnDrag, finger.event);
}

void TouchDispatcher::Release(Finger& finger) {
    Tell(finger.pressed, &IPointerUp::OnPointerUp, finger.event);
    // The finger may have moved to another child, as long as the same object handles its click.
    if (finger.clicked && finger.clicked == HandlerOf<IPointerClick>(finger.event.hit))
        Tell(finger.clicked, &IPointerClick::OnPointerClick, finger.event);
    // `dragging` is set only after OnBeginDrag was told, so each end has its begin.
    if (finger.event.dragging) Tell(finger.dragged, &IEndDrag::OnEndDrag, finger.event);
}

void TouchDispatcher::Enter(Finger& finger, const Ref<SceneObject>& hit) {
    std::vector<Ref<SceneObject>> now;
    for (Ref<SceneObject> object = hit; object; object = object->Parent()) now.push_back(object);
    // Only the difference between the two lists is told: going from one button to another in the
    // same panel leaves the panel entered. Exits come before enters, both from the touched object
    // upwards.
    auto before = std::exchange(finger.entered, now);
    auto contains = [](const auto& list, const auto& object) {
        return std::find(list.begin(), list.end(), object) != list.end();
    };
    for (auto& object : before)
        if (object && !contains(now, object)) Tell(object, &IPointerExit::OnPointerExit, finger.event);
    for (auto& object : now)
        if (object && !contains(before, object)) Tell(object, &IPointerEnter::OnPointerEnter, finger.event);
}

}

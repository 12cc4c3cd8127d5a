/*
 * Turns pointer events into swipes with one of eight directions, or into clicks. A drag's start
 * and current points go to `Detect`, which measures the way and passes direction and angle to
 * `Send`. `swiped` silences the rest of a drag unless detection is continuous, and `detectedSwipe`
 * tells the release whether anything was sent.
 */
#include "game/ui/tabs/SwipeDetector.h"

#include <cmath>

#include "engine/ui/ScrollView.h"

namespace ui {

void SwipeDetector::OnPointerClick(const PointerEvent&) {
    // A click that follows a drag is no click; the next press clears the flag.
    if (dragStarted) return;
    // Otherwise a second click in a row would count as a repeat and be dropped.
    lastSwipeDirection = SwipeDirection::None;
    Send(SwipeDirection::Click, 0);
    // No drag ends after a click, and the next one may send its swipe.
    swiped = false;
}

void SwipeDetector::OnBeginDrag(const PointerEvent& event) {
    dragStarted = true;
    fingerDownPosition = event.position;
    detectedSwipe = false;
    if (parentScrollRect) parentScrollRect->OnBeginDrag(event);
}

void SwipeDetector::OnDrag(const PointerEvent& event) {
    if (!detectSwipeOnlyAfterRelease) {
        fingerUpPosition = event.position;
        Detect();
    }
    if (parentScrollRect) parentScrollRect->OnDrag(event);
}

void SwipeDetector::OnEndDrag(const PointerEvent& event) {
    lastSwipeDirection = SwipeDirection::None;
    fingerUpPosition = event.position;
    // A drag that sent nothing gets a last chance here. `swiped` is cleared only afterwards, so
    // `CancelSwipes` holds through the release.
    if (!detectedSwipe) Detect();
    swiped = false;
    if (parentScrollRect) parentScrollRect->OnEndDrag(event);
}

void SwipeDetector::Detect() {
    if (swiped && !detectSwipeContinuously) return;
    Vec2 way = fingerUpPosition - fingerDownPosition;
    // One axis has to pass the limit alone: at 20, (21, 0) is a swipe and (15, 15) is not.
    if (std::abs(way.x) <= minDistanceForSwipe && std::abs(way.y) <= minDistanceForSwipe) return;
    float angle = glm::degrees(std::atan2(way.y, way.x));
    // `atan2` gives -180 to 180. Straight down is -90 and becomes 270, which lies in the Down
    // sector.
    if (angle < 0) angle += 360;
    Send(DirectionOf(angle), angle);
}

SwipeDirection SwipeDetector::DirectionOf(float angle) {
    struct Sector {
        float from, to;
        SwipeDirection direction;
    };
    // Bounds belong to both neighbours, so the straight directions come first.
    static constexpr Sector Sectors[] = {
        {65, 115, SwipeDirection::Up},     {245, 295, SwipeDirection::Down},     {335, 360, SwipeDirection::Right},
        {0, 25, SwipeDirection::Right},    {155, 205, SwipeDirection::Left},     {115, 155, SwipeDirection::UpLeft},
        {25, 65, SwipeDirection::UpRight}, {205, 245, SwipeDirection::DownLeft}, {295, 335, SwipeDirection::DownRight},
    };
    // Right has two rows because it spans the turn from 360 to 0: 350 and 10 both give it.
    for (const Sector& sector : Sectors)
        if (angle >= sector.from && angle <= sector.to) return sector.direction;
    return SwipeDirection::None;
}

/// The next swipe of the same drag is measured from here.
void SwipeDetector::Send(SwipeDirection direction, float angle) {
    // Taken before the start point moves.
    SwipeData swipe{fingerDownPosition, fingerUpPosition, direction, angle};
    fingerDownPosition = fingerUpPosition;
    // A drag going on the same way sends nothing new, yet its start point has moved on.
    if (direction == lastSwipeDirection) return;
    // Set before listeners run, so they see the state with this swipe counted.
    detectedSwipe = swiped = true;
    lastSwipeDirection = direction;
    OnSwipe(swipe);
}

}

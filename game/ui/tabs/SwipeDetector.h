#pragma once

#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvent.h"
#include "game/ui/tabs/SwipeData.h"

namespace engine {
class ScrollView;
}

namespace ui {

/// Tells of swipes and clicks on a widget, and hands its drags on to the scroll view that it lies in.
class SwipeDetector : public Component,
                      public IPointerDown,
                      public IPointerClick,
                      public IBeginDrag,
                      public IDrag,
                      public IEndDrag {
public:
    /// Where the current swipe began and where the finger is.
    Vec2 fingerDownPosition{0, 0}, fingerUpPosition{0, 0};
    /// One drag may send several swipes: one for each change of direction.
    bool detectSwipeContinuously = false;
    bool detectSwipeOnlyAfterRelease = false;
    /// In pixels, along one axis.
    float minDistanceForSwipe = 20;
    Ref<ScrollView> parentScrollRect;
    Event<SwipeData> OnSwipe;
    /// One was sent in this drag.
    bool swiped = false;
    SwipeDirection lastSwipeDirection = SwipeDirection::None;
    bool detectedSwipe = false;
    /// Since the last press.
    bool dragStarted = false;

    /// The current drag sends no more, unless it detects continuously.
    void CancelSwipes() { swiped = true; }
    static SwipeDirection DirectionOf(float angle);

    void OnPointerDown(const PointerEvent&) override { dragStarted = false; }
    void OnPointerClick(const PointerEvent&) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    void Detect();
    void Send(SwipeDirection direction, float angle);
};

}

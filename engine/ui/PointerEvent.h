#pragma once

#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class SceneObject;

/// What a finger does on a widget. Positions are the screen's pixels.
struct PointerEvent {
    int finger = 0;
    Vec2 position{0, 0};
    /// Since the last frame.
    Vec2 delta{0, 0};
    /// Where the finger came down.
    Vec2 pressPosition{0, 0};
    /// It has moved too far for a tap.
    bool dragging = false;
    /// What lies topmost under the finger.
    Ref<SceneObject> hit;
};

// Any component may implement these. Those of the touched object hear of it, else of the nearest one above that has
// some; inactive and disabled components don't.

class IPointerDown {
public:
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
/// Wherever the finger is by then.
class IPointerUp {
public:
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
/// Pressed and released on the same object.
class IPointerClick {
public:
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

/// All objects above the touched one are entered and left as well.
class IPointerEnter {
public:
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
class IPointerExit {
public:
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

/// The object that hears the begin of a drag hears all of it.
class IBeginDrag {
public:
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
};
class IDrag {
public:
    virtual ~IDrag() = default;
    virtual void OnDrag(const PointerEvent& event) = 0;
};
class IEndDrag {
public:
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};

}

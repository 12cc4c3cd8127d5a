#pragma once

#include <array>

#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A widget's rectangle: anchors are fractions of the parent's, the rest is in its units. With anchors that lie
/// apart the rectangle grows with its parent.
class Rect : public Component {
public:
    Rect() = default;
    Rect(const Rect&) = default;
    ~Rect() override;

    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    /// From the anchors to the pivot.
    Vec2 anchoredPosition{0, 0};
    /// How much larger the rectangle is than the room between its anchors.
    Vec2 sizeDelta{100, 100};

    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Sets `sizeDelta` so that the rectangle gets this size.
    void SetSize(Vec2 size);

    /// Corners relative to the anchors.
    Vec2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    Vec2 OffsetMax() const { return anchoredPosition + sizeDelta * (Vec2(1) - pivot); }
    void SetOffsets(Vec2 min, Vec2 max);
    /// As large as the parent, whatever size that gets.
    void FillParent();
    /// The rectangle stays where it is.
    void MovePivot(Vec2 to);

    /// Lower left corner as seen from the pivot.
    Vec2 Min() const { return -pivot * Size(); }
    Vec2 Max() const { return (Vec2(1) - pivot) * Size(); }
    Vec2 Center() const { return (Min() + Max()) * 0.5f; }

    /// Bottom left, top left, top right, bottom right.
    std::array<Vec3, 4> WorldCorners() const;
    bool Contains(Vec3 worldPoint) const;
    /// On a canvas the world's units are the screen's pixels.
    bool Contains(Vec2 screenPoint) const { return Contains(Vec3(screenPoint, Place().Position().z)); }

    /// How often code asked for its layout to be computed anew.
    int Rebuilds() const { return rebuilds_; }

private:
    friend class Layouts;
    friend class SceneObject;
    friend class Transform;
    friend class World;
    /// Calls `OnRectChanged` on the object when the size is new.
    void TellChange();
    Vec2 ParentSize() const;
    Vec2 RoomBetweenAnchors() const;
    Vec2 AnchorPoint() const;
    Vec2 PlaceInParent() const { return AnchorPoint() + anchoredPosition; }
    void SetPlaceInParent(Vec2 place);

    void Join(Transform& transform);

    Transform* transform_ = nullptr;
    int rebuilds_ = 0;
};

}

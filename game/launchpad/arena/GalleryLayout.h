#pragma once

#include <vector>

#include "engine/math/Math.h"
#include "game/Namespaces.h"

namespace launchpad {

enum class DisplacementType { Normal, Linear, Circular };
enum class ScrollAxis { Horizontal, Vertical };
enum class HorizontalAlignment { Center, Left, Right };
enum class VerticalAlignment { Center, Top, Bottom };

/// How a gallery's cards stand around its centre. What is "linear" is complete one card from the centre, the rest at
/// the end of the window of cards that are shown.
struct GallerySettings {
    float itemsWidth = 300, itemsHeight = 300;
    /// Below 0 they overlap.
    float spaceBetweenItems = 20;
    ScrollAxis scrollAxis = ScrollAxis::Horizontal;
    bool reverseOrder = false, infiniteLoop = false;
    /// How many cards are wished around the centre.
    int activeItems = 5;
    HorizontalAlignment horizontalAlignment = HorizontalAlignment::Center;
    VerticalAlignment verticalAlignment = VerticalAlignment::Center;

    bool hasScaleTransition = false, linearScale = false;
    float minScaleDownValue = 0.8f;
    bool hasDisplacementTransition = false;
    DisplacementType displacementType = DisplacementType::Normal;
    /// Of the outermost card, across the axis.
    float maxDisplacementPos = 0;
    bool hasRotationOverZ = false, linearRotation = false;
    float maxRotationZ = 45;
};

/// Where a gallery's cards stand at each scroll position: 0 at the first card, 1 at the last. The cards lie in a
/// container, and that in a strip which moves.
class GalleryLayout {
public:
    struct Slot {
        /// An endless gallery counts on beyond both ends; `card` is the one that stands there.
        int index = 0, card = 0;
        /// The distance from the centre: as a part of half the window, and in cards up to 1.
        float ratio = 0, linear = 0;
        float scale = 1, rotation = 0;
        Vec2 place{0, 0};
    };
    struct Area {
        Vec2 size, offset;
    };

    GalleryLayout() = default;
    /// An endless gallery needs four cards; with fewer it is bounded.
    GalleryLayout(const GallerySettings& settings, int count);

    bool IsEndless() const { return settings_.infiniteLoop; }
    /// From one card to the next.
    float Step() const { return step_; }
    float SmallestScale() const { return settings_.minScaleDownValue; }
    /// Of every card.
    Vec2 Pivot() const;
    Area SwipeArea() const;

    float Along(Vec2 point) const { return IsVertical() ? point.y : point.x; }
    float PositionOfStrip(Vec2 strip) const;
    Vec2 StripAt(float position) const;
    /// Where a finger takes the strip that it has moved so far.
    Vec2 Dragged(Vec2 strip, Vec2 movement) const;
    /// The container closes the gaps that shrunk cards leave.
    Vec2 ContainerAt(float position) const;

    /// Only `getReal` gives -1 for the place before an endless gallery's first card.
    int CenterIndex(float position, bool getReal) const;
    int LoopIndex(int index) const;
    /// The cards that are shown while the strip stands there.
    std::vector<Slot> SlotsAt(Vec2 strip) const;

private:
    bool IsVertical() const { return settings_.scrollAxis == ScrollAxis::Vertical; }
    Vec2 Oriented(float along, float across) const { return IsVertical() ? Vec2(across, along) : Vec2(along, across); }
    float Direction() const { return settings_.reverseOrder ? -1.f : 1.f; }
    float Pitch() const { return width_ + settings_.spaceBetweenItems; }
    /// 1 at the top or right, 0 at the bottom or left.
    float CrossAlignment() const;
    float Limited(float position) const { return IsEndless() ? position : Clamp01(position); }
    Slot SlotFor(int index, float position) const;
    float Gap(const Slot& one, const Slot& next) const;
    void LineUp(std::vector<Slot>& slots) const;
    float Displacement(const Slot& slot, float fromCenter) const;
    void FitCircle();
    void SumShrinkage();

    GallerySettings settings_;
    int count_ = 0;
    /// The window reaches so many cards to each side.
    int reach_ = 2;
    /// Of a card: along the axis, and across it.
    float width_ = 0, height_ = 0;
    float step_ = 1;
    /// Across the axis, of the circle that the cards stand on.
    float circleCenter_ = 0;
    /// The container's place for each card in the centre.
    std::vector<float> shrinkage_;
};

}

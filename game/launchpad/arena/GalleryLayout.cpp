/*
 * Does the arithmetic of a row of cards without touching a scene object. A position counts from 0
 * at the first card to 1 at the last; strip offsets turn into positions and back, and SlotsAt
 * turns an offset into the place, scale and rotation of each card near the centre. The constructor
 * settles the settings and the table of lost widths once, and the const methods read them. Sizes
 * are kept as along and across the row, and Oriented puts them back into x and y at the end.
 */
#include "game/launchpad/arena/GalleryLayout.h"

namespace launchpad {

namespace {

float SignOf(float value) { return value < 0 ? -1.f : 1.f; }

}

// At least two cards are reckoned on each side of the centre: 7 active items of 10 cards give a
// reach of 3. Five cards give a step of 0.25, and fewer than two get 1, so that nothing divides by
// zero.
GalleryLayout::GalleryLayout(const GallerySettings& settings, int count)
    : settings_(settings),
      count_(count),
      reach_(std::max(std::min(settings.activeItems, count) / 2, 2)),
      width_(std::abs(IsVertical() ? settings.itemsHeight : settings.itemsWidth)),
      height_(std::abs(IsVertical() ? settings.itemsWidth : settings.itemsHeight)),
      step_(count < 2 ? 1 : 1.f / float(count - 1)) {
    // The window spans at least four slots, so with fewer cards an endless gallery would need one
    // card in two places.
    if (count < 4) settings_.infiniteLoop = false;
    settings_.minScaleDownValue = settings.hasScaleTransition ? Clamp01(settings.minScaleDownValue) : 1;
    if (!settings.hasDisplacementTransition) settings_.maxDisplacementPos = 0;
    // Needs the scale settled above, since it adds up gaps between scaled cards.
    if (settings.displacementType == DisplacementType::Circular) FitCircle();
    SumShrinkage();
}

// The circle through the centre card and the outermost one.
void GalleryLayout::FitCircle() {
    float& displacement = settings_.maxDisplacementPos;
    float outermost = 0;
    for (int i = 0; i < reach_; ++i) outermost += Gap(SlotFor(i, 0), SlotFor(i + 1, 0));
    // Held to the distance of the outermost card, keeping its sign, so that the arc is at most a
    // quarter of the circle on each side.
    displacement = std::min(std::abs(displacement), std::abs(outermost)) * SignOf(displacement);
    // An outermost card 300 away and displaced by 100 gives (90000 + 10000) / 200 = 500 as the
    // radius. Displacement then finds 500 - 400 = 100 at that card and 0 at the centre.
    if (displacement != 0) circleCenter_ = (outermost * outermost + displacement * displacement) / (2 * displacement);
}

void GalleryLayout::SumShrinkage() {
    float loss = (1 - SmallestScale()) * width_;
    float sum = settings_.linearScale ? -loss / 2 : 0;
    shrinkage_ = {0};
    for (int card = 1; card < count_; ++card) {
        bool isWhole = card > reach_ || settings_.linearScale;
        // Entry n is the width lost between card 0 and card n when n is centred. Cards 200 wide
        // that shrink to 0.8 lose 40: with a reach of 2 the entries are 0, 10, 40, 80, and with
        // linear scale 0, 20, 60, 100.
        sum += isWhole ? loss : loss / float(2 * reach_) * float(2 * card - 1);
        shrinkage_.push_back(sum);
    }
}

float GalleryLayout::CrossAlignment() const {
    // Indexed by the alignment enums' values, so the order must follow theirs.
    constexpr float ByHorizontal[] = {0.5f, 0, 1}, ByVertical[] = {0.5f, 1, 0};
    return IsVertical() ? ByHorizontal[int(settings_.horizontalAlignment)]
                        : ByVertical[int(settings_.verticalAlignment)];
}

Vec2 GalleryLayout::Pivot() const { return Oriented(0.5f, CrossAlignment()); }

GalleryLayout::Area GalleryLayout::SwipeArea() const {
    float displacement = settings_.maxDisplacementPos, side = CrossAlignment();
    float small = height_ * SmallestScale();
    float cards = (height_ + small) / 2;
    if (settings_.hasDisplacementTransition && side != 0.5f)
        cards = (side == 1) == (displacement > 0) ? height_ : small;
    // Centred cards 400 high that shrink to 200 and are displaced by 150 need 300 + 150 = 450. The
    // area is not smaller than a full card.
    float across = std::max(cards + std::abs(displacement), height_);
    return {Oriented(Pitch() * float(2 * reach_ + 1), across),
            Oriented(0, SignOf(displacement) * (across - height_) / 2)};
}

float GalleryLayout::PositionOfStrip(Vec2 strip) const {
    return count_ < 2 || Pitch() == 0 ? 0 : Direction() * Along(strip) / (-Pitch() * float(count_ - 1));
}

Vec2 GalleryLayout::StripAt(float position) const {
    return Oriented(-Direction() * Pitch() * float(std::max(count_ - 1, 0)) * position,
                    height_ * (CrossAlignment() - 0.5f));
}

// A bounded gallery gives way by one card at each end.
Vec2 GalleryLayout::Dragged(Vec2 strip, Vec2 movement) const {
    float along = Along(strip + movement);
    // With 5 cards and a pitch of 220 the last one is centred at -880, and the strip may go from
    // 220 to -1100.
    if (!IsEndless()) along = Direction() * std::min(std::max(Direction() * along, -Pitch() * float(count_)), Pitch());
    // Drops the finger's movement across the row and puts the alignment's offset back.
    return Oriented(along, 0) + StripAt(0);
}

Vec2 GalleryLayout::ContainerAt(float position) const {
    if (count_ < 2) return {0, 0};
    position = Limited(position);
    int next = std::clamp(int(position / step_) + 1, 1, IsEndless() ? count_ : count_ - 1);
    float before = shrinkage_[next - 1];
    // Beyond the last card of an endless gallery the table has no entry, so a full card's loss is
    // used. Halfway from card 1 to card 2, entries of 10 and 40 give 10 + 0.5 * 30 = 25.
    float growth = IsEndless() && next >= count_ - 1 ? width_ * (1 - SmallestScale()) : shrinkage_[next] - before;
    float share = 1 - std::abs(position - float(next) * step_) / step_;
    return Oriented((before + share * growth) * Direction(), 0);
}

// A tie goes to the card that is further from the first.
int GalleryLayout::CenterIndex(float position, bool getReal) const {
    position = Limited(position);
    int whole = int(position / step_);
    float distance = std::abs(position);
    bool isPastHalf = distance - float(whole) * step_ >= float(whole + 1) * step_ - distance;
    // With a step of 0.25, position 0.125 is a tie and gives 1. Just before the first card, -0.15
    // gives -1 if getReal is set and 0 otherwise.
    if (position >= 0) return whole + isPastHalf;
    return whole - (getReal && isPastHalf);
}

// The remainder of a negative index is negative in C++, hence the added count: -1 of 5 becomes 4.
int GalleryLayout::LoopIndex(int index) const { return IsEndless() ? (index % count_ + count_) % count_ : index; }

GalleryLayout::Slot GalleryLayout::SlotFor(int index, float position) const {
    float offset = position - float(index) * step_;
    Slot slot{.index = index,
              .card = LoopIndex(index),
              .ratio = std::abs(offset) / (count_ < 2 ? 1 : step_ * float(reach_)),
              .linear = std::min(std::abs(offset) / step_, 1.f)};
    // Linear reaches the smallest scale one step from the centre, ratio at the reach. One step
    // away with a reach of 2 and a smallest scale of 0.8, that is 0.8 against 0.9.
    slot.scale = 1 - (1 - SmallestScale()) * Clamp01(settings_.linearScale ? slot.linear : slot.ratio);
    if (settings_.hasRotationOverZ)
        slot.rotation = (settings_.linearRotation ? slot.linear : slot.ratio) * settings_.maxRotationZ * SignOf(offset);
    return slot;
}

float GalleryLayout::Gap(const Slot& one, const Slot& next) const {
    return settings_.spaceBetweenItems + width_ * (one.scale + next.scale) / 2;
}

// Card 0 stands at 0, and those between it and the window count as fully shrunk. Places are along x here.
void GalleryLayout::LineUp(std::vector<Slot>& slots) const {
    // The slot that holds card 0, if the window includes it: a window from -2 has it at 2. The
    // others are lined up outwards from there.
    int start = slots.front().index, anchor = std::max(-start, 0);
    float small = width_ * SmallestScale(), space = settings_.spaceBetweenItems;
    if (start >= 1)
        slots[0].place.x =
            (small / 2 + space + (small + space) * float(start - 1) + width_ / 2 * slots[0].scale) * Direction();
    for (int j = anchor + 1; j < std::ssize(slots); ++j)
        slots[j].place.x = slots[j - 1].place.x + Gap(slots[j - 1], slots[j]) * Direction();
    for (int j = anchor - 1; j >= 0; --j)
        slots[j].place.x = slots[j + 1].place.x - Gap(slots[j], slots[j + 1]) * Direction();
}

float GalleryLayout::Displacement(const Slot& slot, float fromCenter) const {
    if (settings_.displacementType == DisplacementType::Circular) {
        // Beyond the circle's edge the root would be of a negative number; zero keeps such a card
        // level with the circle's centre.
        float root = std::sqrt(std::max(0.f, circleCenter_ * circleCenter_ - fromCenter * fromCenter));
        return circleCenter_ - SignOf(circleCenter_) * root;
    }
    bool isLinear = settings_.displacementType == DisplacementType::Linear;
    return (isLinear ? slot.linear : slot.ratio) * settings_.maxDisplacementPos;
}

std::vector<GalleryLayout::Slot> GalleryLayout::SlotsAt(Vec2 strip) const {
    if (count_ == 0) return {};
    float position = Limited(PositionOfStrip(strip));
    int center = CenterIndex(position, false), start = center - reach_, end = center + reach_;
    if (!IsEndless())
        start = std::max(start, 0), end = std::min(end, count_ - 1);
    else if (2 * reach_ == count_)
        ++start; // else one card would stand at both ends

    std::vector<Slot> slots;
    for (int index = start; index <= end; ++index) slots.push_back(SlotFor(index, position));
    LineUp(slots);
    // Shifts places counted from card 0 into distances from the middle of the gallery, which the
    // circle needs.
    float base = Along(ContainerAt(position) + strip);
    for (Slot& slot : slots) slot.place = Oriented(slot.place.x, Displacement(slot, base + slot.place.x));
    return slots;
}

}

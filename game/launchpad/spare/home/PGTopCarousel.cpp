/*
 * Turns a ring of cards by placing every card anew around the current one. Keys, swipes and
 * Highlight all end in HighlightIndex, which wraps the index and calls Arrange for each card.
 * While cards are moving, isAnimating_ holds off keys and swipes, but not direct calls to
 * HighlightIndex.
 */
#include "game/launchpad/spare/home/PGTopCarousel.h"

#include "engine/input/Input.h"
#include "engine/tween/Tween.h"

namespace launchpad::platform {

void PGTopCarousel::OnFrame() {
    if (!isAnimating_ && Input::Current->Pressed(Key::Left)) MoveLeft();
    // The flag is tested again because MoveLeft may just have set it; both keys in one frame turn
    // the ring once.
    if (!isAnimating_ && Input::Current->Pressed(Key::Right)) MoveRight();
}

void PGTopCarousel::HandleSwipe(SwipeData data) {
    if (isAnimating_) return;
    if (data.Direction == SwipeDirection::Left) MoveLeft();
    if (data.Direction == SwipeDirection::Right) MoveRight();
}

void PGTopCarousel::Highlight(PGTopType type, bool animate) {
    auto found = std::ranges::find_if(items_, [type](const auto& item) { return item->Type() == type; });
    HighlightIndex(found == items_.end() ? -1 : static_cast<int>(found - items_.begin()), animate);
}

/// Two cards stand on the left, all others on the right.
void PGTopCarousel::HighlightIndex(int index, bool animate) {
    if (items_.empty()) return;
    // Adding the count keeps the remainder from going negative: with five cards, -1 becomes 4 and
    // 5 becomes 0.
    currentIndex_ = (index + Count()) % Count();
    isAnimating_ = false;
    // Five cards get the offsets -2 to 2, three get -2 to 0, and a single card gets just 0.
    int left = std::min(2, Count() - 1);
    for (int offset = -left; offset < Count() - left; ++offset) Arrange(offset, animate);
}

void PGTopCarousel::Arrange(int offset, bool animate) {
    Ref<Rect> card = items_[(currentIndex_ + offset + Count()) % Count()]->Get<Rect>();
    float scale = offset == 0 ? 1 : 0.9f;
    Vec2 position(static_cast<float>(offset * paddingX), offset == 0 ? 0 : card->anchoredPosition.y);
    Vec3 rotation(0, 0, 3.0f * static_cast<float>(offset));
    Tween::Kill(card);

    // A card that goes round the end, say from -900 to 900, has a negative product and jumps, so
    // that it doesn't slide across the others. To or from the middle the product is 0 and the card
    // still glides.
    bool changesSides = card->anchoredPosition.x * position.x < 0;
    if (!animate || changesSides) {
        card->Place().SetLocalScale(Vec3(scale));
        card->Place().SetLocalEuler(rotation);
        card->anchoredPosition = position;
        return;
    }
    isAnimating_ = true;
    Tween::Scale(card, scale, animTime).Ease(easeType);
    Tween::MoveAnchored(card, position, animTime).Ease(easeType);
    Tween::RotateLocal(card, rotation, animTime).Ease(easeType).OnComplete(WhileAlive(this, [this] {
        isAnimating_ = false;
    }));
}

}

/*
 * Moves a scroll view to the row of a card and widens the room below the grid while a card at its
 * end is open. GetLayoutDetails must have read the original bottom padding before it is changed,
 * and Initialize must have set the counts before a card opens. Opening and closing then each start
 * two tweens, one for the padding and one for the scroll position.
 */
#include "game/inventory/spare/ExpandingCardsLayoutHelper.h"

#include "engine/tween/Tween.h"

namespace inventory {

void ExpandingCardsLayoutHelper::GetLayoutDetails() { initialGridLayoutBottomPadding_ = gridLayout->padding.bottom; }

void ExpandingCardsLayoutHelper::Initialize(int cardTotal) {
    totalCards_ = cardTotal + extraCardsCount;
    // At least 1, because LastRowIsFull and RowOf divide by it.
    cardsPerRow_ = std::max(1, gridLayout->constraintCount);
}

void ExpandingCardsLayoutHelper::Reset() {
    if (initialGridLayoutBottomPadding_ == 0) GetLayoutDetails();
    gridLayout->padding.bottom = initialGridLayoutBottomPadding_;
    // In a reversed grid the top card has the highest index: of 6 children that is 5, which RowOf
    // puts in row 1.
    if (scrollToTopOnReset) AdjustScroll(IsReversed() ? totalCards_ - 1 : 0, scrollingSpeed);
}

// ---- room below

int ExpandingCardsLayoutHelper::WithoutExtraCard(int cardIndex) const {
    return IsReversed() && !LastRowIsFull() && extraCardsCount < 1 ? cardIndex - 1 : cardIndex;
}

void ExpandingCardsLayoutHelper::ExpandCard(int cardIndex) {
    int index = WithoutExtraCard(cardIndex);
    bool grows;
    if (IsReversed()) {
        // Reversed, the low indices lie at the bottom. With two cards in a row, cards 0 and 1 need
        // the room if the last row is full, and card 0 alone if it isn't.
        largestIndexToExpandGrid_ = cardsPerRow_ - (LastRowIsFull() ? 1 : 2);
        grows = index <= largestIndexToExpandGrid_;
    } else {
        // In normal order the last two indices count: of 6 children, 4 and 5.
        largestIndexToExpandGrid_ = totalCards_ - 2;
        grows = index >= largestIndexToExpandGrid_;
    }
    float padding = initialGridLayoutBottomPadding_ + (grows ? gridLayoutBottomExpandByAmount : 0);
    TweenBottomPadding(padding, gridLayoutBottomExpandSpeed);
    AdjustScroll(index, scrollingSpeed);
}

void ExpandingCardsLayoutHelper::CollapseCard(int cardIndex) {
    TweenBottomPadding(initialGridLayoutBottomPadding_, gridLayoutBottomCollapseSpeed);
    AdjustScroll(WithoutExtraCard(cardIndex), scrollingSpeed);
}

void ExpandingCardsLayoutHelper::TweenBottomPadding(float to, float seconds) {
    if (gridLayout->padding.bottom == to) return;
    Tween::To(
        gridLayout, [](const LayoutGroup& grid) { return grid.padding.bottom; },
        [](LayoutGroup& grid, float bottom) { grid.padding.bottom = bottom; }, to, seconds);
}

// ---- scrolling

int ExpandingCardsLayoutHelper::RowOf(int cardIndex) const {
    // The place counts from 1 at the top, and the division rounds up. With two in a row, index 4
    // is at place 5 and so in row 3. In a reversed grid of 6 it is at place 2, in row 1.
    int place = IsReversed() ? totalCards_ - cardIndex : cardIndex + 1;
    return (place + cardsPerRow_ - 1) / cardsPerRow_;
}

void ExpandingCardsLayoutHelper::AdjustScroll(int cardIndex, float duration) {
    if (!snapSelectedCardToTop) {
        Tween::To(scrollRect, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition,
                  CalculateNormalizedVerticalPos(cardIndex), duration);
    } else if (cardsPerRow_ < totalCards_) {
        // Not reached when all cards fit into one row, as there is no other row to go to.
        Tween::To(
            scrollRect, [](const ScrollView& view) { return view.Offset(1); },
            [](ScrollView& view, float offset) { view.SetOffset(1, offset); }, CalculateVerticalTargetPos(cardIndex),
            duration);
    }
}

float ExpandingCardsLayoutHelper::CalculateNormalizedVerticalPos(int cardIndex) const {
    int row = RowOf(cardIndex);
    float height = gridLayout->PreferredHeight();
    // The first row is the top as it is, and an empty grid would lead to a division by zero.
    if (row < 2 || height <= 0) return 1;
    const Padding& padding = gridLayout->padding;
    float end = padding.top + padding.bottom + static_cast<float>(row - 1) * gridLayout->spacing.y +
                static_cast<float>(row) * gridLayout->cellSize.y;
    // The share of the height that lies below the row. Three rows of 300 with gaps of 10 and
    // padding of 20 above and below make 960. Row 2 ends at 650, which gives 310 / 960 or about
    // 0.32, and row 3 gives 0, the bottom.
    return std::clamp((height - end) / height, 0.0f, 1.0f);
}

float ExpandingCardsLayoutHelper::CalculateVerticalTargetPos(int cardIndex) const {
    int row = RowOf(cardIndex);
    const Padding& padding = gridLayout->padding;
    bool willGrow = cardIndex <= largestIndexToExpandGrid_ && padding.bottom == initialGridLayoutBottomPadding_;
    float most = scrollRect->content->Height() + (willGrow ? gridLayoutBottomExpandByAmount : 0);
    float spacing = gridLayout->spacing.y;
    float target = row < 2 ? padding.top - spacing
                           : padding.top + static_cast<float>(row - 1) * (gridLayout->cellSize.y + spacing);
    // With the same sizes row 3 gives 20 + 2 * 310 = 640. The lower bound matters for row 1 when
    // the gap is larger than the top padding: 5 - 10 would be -5.
    return std::clamp(target, 0.0f, most);
}

}

#pragma once

#include "engine/ui/ScrollView.h"
#include "game/ui/widgets/ReversibleGridLayoutGroup.h"

namespace inventory {

/// Brings the row of a card into view when that opens or closes, and makes room below the last row for an open card. A
/// card's index is its place among the grid's children.
class ExpandingCardsLayoutHelper {
public:
    Ref<ReversibleGridLayoutGroup> gridLayout;
    Ref<ScrollView> scrollRect;
    float scrollingSpeed = 0.2f;
    /// What is added below the grid while a card of its last row is open, and how quickly.
    float gridLayoutBottomExpandByAmount = 0;
    float gridLayoutBottomExpandSpeed = 0.2f, gridLayoutBottomCollapseSpeed = 0.2f;
    bool scrollToTopOnReset = false;
    /// How many of the grid's children are no cards.
    int extraCardsCount = 0;
    /// The row goes to the top of the view. Else the view goes as far along the list as the row stands in it.
    bool snapSelectedCardToTop = false;

    /// Remembers the grid's room below as it was built.
    void GetLayoutDetails();
    void Initialize(int cardTotal);
    void ExpandCard(int cardIndex);
    void CollapseCard(int cardIndex);
    void Reset();

    void AdjustScroll(int cardIndex, float duration);
    /// How much of the content is then hidden above the view.
    float CalculateVerticalTargetPos(int cardIndex) const;
    /// 1 is the top.
    float CalculateNormalizedVerticalPos(int cardIndex) const;

private:
    bool IsReversed() const { return gridLayout->ReverseArrangement(); }
    bool LastRowIsFull() const { return totalCards_ % cardsPerRow_ == 0; }
    /// In a reversed grid whose last row isn't full the first child is no card.
    int WithoutExtraCard(int cardIndex) const;
    /// From 1.
    int RowOf(int cardIndex) const;
    void TweenBottomPadding(float to, float seconds);

    int totalCards_ = 0, cardsPerRow_ = 2, largestIndexToExpandGrid_ = 0;
    float initialGridLayoutBottomPadding_ = 0;
};

}

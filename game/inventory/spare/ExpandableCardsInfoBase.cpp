/*
 * Links the opening and closing of cards to the scrolling and spacing of their grid. Nothing in
 * this class calls RegisterEvents or UnregisterEvents: that is left to the derived classes, which
 * must call them in pairs.
 */
#include "game/inventory/spare/ExpandableCardsInfoBase.h"

namespace inventory {

using character::ExpandableInfoCard;

void ExpandableCardsInfoBase::Initialize() {
    expandingCardsLayoutHelper.Initialize(static_cast<int>(GetExpandableCards().size()));
}

void ExpandableCardsInfoBase::RegisterEvents() {
    ExpandableInfoCard::OnCardExpandStart->Add(this, &ExpandableCardsInfoBase::OnCardExpandStart);
    ExpandableInfoCard::OnCardCollapseStart->Add(this, &ExpandableCardsInfoBase::OnCardCollapseStart);
}

void ExpandableCardsInfoBase::UnregisterEvents() {
    ExpandableInfoCard::OnCardExpandStart->Remove(this, &ExpandableCardsInfoBase::OnCardExpandStart);
    ExpandableInfoCard::OnCardCollapseStart->Remove(this, &ExpandableCardsInfoBase::OnCardCollapseStart);
}

void ExpandableCardsInfoBase::OnCardExpandStart(const Item&, int siblingIndex) {
    for (const auto& card : GetExpandableCards())
        if (card->Expandable()) card->CollapseCard();
    // Comes after the loop, so that the room and scroll for the opening card replace those that a
    // closing card may have set off.
    expandingCardsLayoutHelper.ExpandCard(siblingIndex);
}

void ExpandableCardsInfoBase::OnCardCollapseStart(const Item&, int siblingIndex) {
    expandingCardsLayoutHelper.CollapseCard(siblingIndex);
}

}

/*
 * Shows a place in a list, counted from 0 inside and from 1 on the label: index 2 of 5 reads
 * "3/5".
 */
#include "game/inventory/spare/CharacterPagination.h"

#include "game/ui/OptionalParts.h"

namespace inventory {

void CharacterPagination::Init(int currentItem, int maxItem) {
    itemCount_ = maxItem;
    lastIndex_ = currentIndex_;
    updateItems(currentItem);
}

void CharacterPagination::updateItems(int currentItem) {
    currentIndex_ = currentItem;
    UpdateItems();
}

void CharacterPagination::UpdateItems() {
    if (currentIndex_ != lastIndex_) {
        SetVisible(leftArrow, currentIndex_ != 0);
        // The last item has index itemCount_ - 1: of 5 items, index 4 hides this arrow.
        SetVisible(rightArrow, currentIndex_ + 1 != itemCount_);
    }
    SetText(countText, Fill("{0}/{1}", currentIndex_ + 1, itemCount_));
}

}

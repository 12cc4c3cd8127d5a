/*
 * Shares one drag between an inner and an outer scroll view. `Init` notes the outer view's axes,
 * `OnDrag` decides for each move which view it belongs to, and the noted axes are restored once
 * the outer view takes a move or the drag ends.
 */
#include "game/core/presentation/DragEventForward.h"

namespace core {

void DragEventForward::Init() {
    scrollRect = Get<ScrollView>();
    // The search starts at the parent, so the scroll view on this same object can't be taken for
    // the outer one.
    if (!ParentScrollRect && Owner().Parent()) ParentScrollRect = Owner().Parent()->GetInParents<ScrollView>();
    if (!ParentScrollRect) return;
    // Call `Init` only between drags: during one, an axis may be switched off for the moment and
    // would be noted as the real setting.
    isParentHorizontal_ = ParentScrollRect->horizontal;
    isParentVertical_ = ParentScrollRect->vertical;
}

void DragEventForward::RestoreParentAxes() {
    ParentScrollRect->horizontal = isParentHorizontal_;
    ParentScrollRect->vertical = isParentVertical_;
}

void DragEventForward::OnBeginDrag(const PointerEvent& event) {
    if (ParentScrollRect) ParentScrollRect->OnBeginDrag(event);
}

void DragEventForward::OnDrag(const PointerEvent& event) {
    if (!ParentScrollRect) return;
    // A tie counts as vertical; a move of (3, -5) is vertical too.
    bool isHorizontal = std::abs(event.delta.x) > std::abs(event.delta.y);
    if (isHorizontal && scrollRect && scrollRect->horizontal) {
        ParentScrollRect->vertical = false;
    } else if (!isHorizontal && scrollRect && scrollRect->vertical) {
        ParentScrollRect->horizontal = false;
    } else {
        RestoreParentAxes();
        ParentScrollRect->OnDrag(event);
    }
}

void DragEventForward::OnEndDrag(const PointerEvent& event) {
    if (!ParentScrollRect) return;
    ParentScrollRect->OnEndDrag(event);
    // Comes last, so that an axis switched off during this drag is on again for the next.
    RestoreParentAxes();
}

}

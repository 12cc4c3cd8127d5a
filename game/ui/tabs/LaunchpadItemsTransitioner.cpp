/*
 * Sends a page's items in or out together and calls back once, when the last has reported. All
 * items are prepared before the first one starts.
 */
#include "game/ui/tabs/LaunchpadItemsTransitioner.h"

namespace launchpad {

void LaunchpadItemsTransitioner::FetchItems() {
    if (!std::exchange(itemsFetched_, true)) transitionItems_ = Owner().GetAllInChildren<LaunchpadTransitionItemBase>();
}

void LaunchpadItemsTransitioner::Transition(bool show, std::function<void()> onComplete) {
    onTransitionComplete_ = onComplete;
    // Reset before any item starts, as one may report from within its own `Transition`.
    itemsFinishedTransitioning_ = 0;
    totalItemsToTransition_ = transitionItems_.size() + externalTransitionItems.size();
    if (totalItemsToTransition_ == 0) {
        if (onComplete) onComplete();
        return;
    }
    FetchItems();
    // Merged in a copy, or the external items would pile up in the member.
    Items items = transitionItems_;
    items.insert(items.end(), externalTransitionItems.begin(), externalTransitionItems.end());
    for (const auto& item : items) show ? item->PreShow() : item->PreHide();
    for (const auto& item : items)
        item->Transition(show, WhileAlive(this, &LaunchpadItemsTransitioner::OnItemTransitionComplete));
}

void LaunchpadItemsTransitioner::OnItemTransitionComplete() {
    if (++itemsFinishedTransitioning_ != totalItemsToTransition_) return;
    // Copied first, as the callback may begin another transition and replace the member.
    if (auto callback = onTransitionComplete_) callback();
}

}

#pragma once

#include <vector>

#include "game/ui/tabs/LaunchpadTransitionItemBase.h"

namespace launchpad {

/// Lets all items of a page come or go together.
class LaunchpadItemsTransitioner : public Component {
public:
    using Items = std::vector<Ref<LaunchpadTransitionItemBase>>;

    /// They belong to the page, but stand elsewhere.
    Items externalTransitionItems;

    /// The page's own items count only once they were looked up.
    void Transition(bool show, std::function<void()> onComplete);
    /// Once: those that are active at that moment.
    void FetchItems();

    void OnStart() override { FetchItems(); }

private:
    void OnItemTransitionComplete();

    Items transitionItems_;
    std::function<void()> onTransitionComplete_;
    size_t itemsFinishedTransitioning_ = 0, totalItemsToTransition_ = 0;
    bool itemsFetched_ = false;
};

}

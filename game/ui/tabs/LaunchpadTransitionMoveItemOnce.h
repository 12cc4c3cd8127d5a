/*
 * Lets the base item slide until one slide has completed; after that, preparing does nothing and
 * `Transition` only reports.
 */
#pragma once

#include "game/ui/tabs/LaunchpadTransitionMoveItem.h"

namespace launchpad {

/// Slides the first time, and stays where it is from then on.
class LaunchpadTransitionMoveItemOnce : public LaunchpadTransitionMoveItem {
public:
    void Transition(bool show, std::function<void()> onComplete) override {
        // Still reports, since a transitioner waits for every item.
        if (transitionedOnce_) return CompleteAtOnce(std::move(onComplete));
        LaunchpadTransitionMoveItem::Transition(show, std::move(onComplete));
    }
    void PreShow() override {
        if (!transitionedOnce_) LaunchpadTransitionMoveItem::PreShow();
    }
    void PreHide() override {
        if (!transitionedOnce_) LaunchpadTransitionMoveItem::PreHide();
    }
    void TransitionComplete() override {
        // Set before the callback runs, so a transition begun there already stays put. Until the
        // first slide ends, another request still slides.
        transitionedOnce_ = true;
        LaunchpadTransitionMoveItem::TransitionComplete();
    }

private:
    bool transitionedOnce_ = false;
};

}

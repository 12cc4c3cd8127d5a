#pragma once

#include "game/ui/tabs/LaunchpadTransitionItemBase.h"

namespace launchpad {

/// Stands for the champs among a page's items. They don't move.
class LaunchpadTransitionPgChampItem : public LaunchpadTransitionItemBase {
public:
    void Transition(bool, std::function<void()> onComplete) override { CompleteAtOnce(std::move(onComplete)); }
    void PreShow() override {}
    void PreHide() override {}
};

}

#pragma once

#include "game/spinner/presenters/DynamicTextPresenter.h"

namespace spinner {

/// Shows how many free spins are left today.
class FreeSpinCounterPresenter : public DynamicTextPresenter<int> {
protected:
    Reactive<int>& GetReactiveValue(ModelLocator& locator) override {
        return locator.GetOrCreate<FreeSpinModel>()->RemainingSpinCounter;
    }
};

}

#pragma once

#include "game/spinner/presenters/DynamicTextPresenter.h"

namespace spinner {

/// Shows the days that the campaign has left, if it wants them shown, and takes one off at midnight UTC.
class RemainingDaysCounterPresenter : public DynamicTextPresenter<int> {
public:
    void SetActive(bool active);
    void UpdateRemainingDaysCounter();

    void OnCreated() override;

protected:
    Reactive<int>& GetReactiveValue(ModelLocator& locator) override;

private:
    Routine AwaitMidnight();

    std::shared_ptr<UserSpinnerModel> _userSpinnerModel;
    Running countdown_;
};

}

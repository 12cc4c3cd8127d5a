/*
 * A driver for the wheel whose campaign, prizes and outcome are plain fields. A config request
 * copies spinnerModel into the screen's models, a spin picks one of its slots, and crediting ends
 * at once without doing anything, so no prize reaches a wallet.
 */
#pragma once

#include "game/spinner/models/ISpinnerDriver.h"
#include "game/spinner/models/SpinnerModels.h"

namespace spinner {

/// Serves the wheel that its scene has set, and picks the slots itself: for trying the screen without a server.
class LocalTestDriver : public Component, public ISpinnerDriver {
public:
    struct SpinnerTestModel {
        struct PaidSpin {
            bool isVirtualCurrency = false;
            int amount = 0;
            Text currencyCode, currencyType;
        };

        std::string displayName;
        bool uiFlag = false;
        std::vector<WheelConfigModel::Slot> slots;
        /// Days.
        int duration = 0;
        int freeSpinPerDay = 0, RemainingSpinCounter = 0;
        int64_t freeSpinResetTime = 0;
        PaidSpin paidSpin;
        int currentProgress = 0, totalProgression = 0;
        WheelConfigModel::Slot finalReward;
    };

    SpinnerTestModel spinnerModel;
    bool m_ShowFixedResult = false;
    int m_ResultIndex = 0;

    // None of the driver's own calls writes the response code, so it is set once here.
    LocalTestDriver() { NetworkResponse.responseCode = 200; }

    Routine GetConfig(std::string) override;
    Routine Spin(std::string, bool, bool) override;
    // NetworkResponse keeps what the call before it has left.
    Routine SetResult(std::string, bool, bool) override { co_return; }

    void OnCreated() override;

private:
    SpinnerModels models_;
};

}

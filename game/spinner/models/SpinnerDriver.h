#pragma once

#include "game/spinner/models/ISpinnerDriver.h"
#include "game/spinner/models/SpinnerModels.h"

namespace spinner {

class PaidSpinButtonPresenter;
struct PaidSpin;
struct WheelConfigServerModel;

/// Asks the server, and writes its answers into the models. An answer that can't be used counts as a failure with the
/// status 502; one whose routine was stopped is dropped.
class SpinnerDriver : public Component, public ISpinnerDriver {
public:
    Ref<PaidSpinButtonPresenter> paidSpinButtonPresenter;

    Routine GetConfig(std::string location) override;
    Routine Spin(std::string location, bool isFree, bool isAdSpin) override;
    Routine SetResult(std::string location, bool isFree, bool isAdSpin) override;

    void EvaluateWheelConfig(const api::NetworkResponse& response);
    void EvaluateSpinResult(const api::NetworkResponse& response);
    void RefreshUserWalletSummary(const api::NetworkResponse& response);

    void OnCreated() override { models_ = SpinnerModels::Above(*this); }

private:
    void TakeCampaign(const WheelConfigServerModel& config);
    void TakeFreeSpins(const WheelConfigServerModel& config);
    void TakeFee(const PaidSpin& fee);

    SpinnerModels models_;
};

}

#pragma once

#include <optional>

#include "game/gameContent/data/AdsPlacementDto.h"
#include "game/launchpad/home/widgets/WidgetSlotUi.h"

namespace launchpad {

/// Offers the next rewarded ad; after the last one it is blocked until the ladder begins anew.
class AdsWidgetUi : public WidgetSlotUi {
public:
    void Initialize(const WidgetDto& dto) override;
    void RefreshData() override;

private:
    void OnWidgetClicked() override;
    void OnTimerEnded() override;
    void OnAdRewardPopupClose(bool adCompleted);
    void UpdateUi();
    void UpdateImage(int level);

    std::optional<gameContent::AdsABTestRewardsDto> variantDto_;
};

}

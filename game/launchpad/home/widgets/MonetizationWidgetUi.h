#pragma once

#include <memory>

#include "game/launchpad/home/widgets/WidgetSlotUi.h"

namespace gameContent {
struct ShopItemDto;
}

namespace launchpad {

/// Opens an offer of the shop, for as long as that lasts.
class MonetizationWidgetUi : public WidgetSlotUi {
public:
    void Initialize(const WidgetDto& dto) override;
    void RefreshData() override;

private:
    void OnWidgetClicked() override;
    void OnTimerEnded() override;
    void OnMerchandizePopupClose();

    std::shared_ptr<gameContent::ShopItemDto> shopItemDto_;
};

}

#pragma once

#include "game/core/time/TimerStatusDisplay.h"
#include "game/gameContent/EventList.h"
#include "game/gameContent/data/Placements.h"

namespace shop {

/// The header of a section of the shop: its name, and one countdown when all its items end together.
class ShopPlacement : public Component {
public:
    Ref<Label> titleText;
    Ref<TimerStatusDisplay> timer;

    void Initialize(const gameContent::ShopPlacementDto& placement, const gameContent::ShopItemList& items);
    void SetHeaderTitle(const std::string& text);
    void UpdateTimerVisibility(bool visible) { timer->UpdateTimerVisibility(visible); }
    const Ref<TimerStatusDisplay>& Timer() const { return timer; }

    void OnCreated() override;

private:
    void UpdateTimer();
    void OnTimerEnded();

    std::shared_ptr<gameContent::ShopItemDto> firstItem_;
    Running next_;
};

}

#pragma once

#include "engine/ui/Slider.h"
#include "game/battle/results/ResultScreenPanelBase.h"

namespace battle {

/// The player's level and balances above a result. The server has booked what he won already; here each counter holds
/// that back, and grows with every icon that lands on it.
class ResultCounters : public Component {
public:
    Ref<ResultScreenPanelBase> panel;
    Ref<Label> level, coins, tickets, cash;
    Ref<Slider> levelBar;

    /// Builds them into a row, and makes them the destinations of their rewards.
    static void Make(SceneObject& row, ResultScreenPanelBase& panel);

    void OnLateFrame() override;

private:
    float UnderWay(gameContent::RewardType type, std::string_view currency = "") const;
    void ShowLevel();
};

}

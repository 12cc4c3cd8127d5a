#pragma once

#include "engine/data/Record.h"
#include "game/ui/popup/HeaderTooltip.h"
#include "game/wallet_and_xp/energy/EnergyTicketProgress.h"

namespace wallet_and_xp {

/// In all but the first, "{0}" stands for: the capacity, the time that a ticket takes, the time until the next one.
struct EnergyTicketTipData {
    std::string generalInfo, capacityInfo;
    std::vector<std::string> toolTips;
    std::string timeInfo;
};
RECORD(EnergyTicketTipData, generalInfo, capacityInfo, toolTips, timeInfo)

/// Explains tickets below their counter, and tells when the next one comes.
class EnergyTicketTooltip : public HeaderTooltip {
public:
    static constexpr float OFFSET_WHEN_ENERGY_BAR_DISPLAYED = -40;

    Ref<Label> DescriptionText, RegenInfoText, TipsText;
    /// The bar below the counter, if there is one.
    Ref<EnergyTicketProgress> headerEnergyTicketProgress;
    Ref<EnergyTicketProgress> tooltipEnergyTicketProgress;
    Ref<SceneObject> tooltipTicketProgressionContainer;
    bool ShowProgressBar = true;

    /// A whole tooltip below this widget. `side` says where the two are flush: 0 at the left, 1 at the right.
    static Ref<EnergyTicketTooltip> Make(SceneObject& counter, Ref<EnergyTicketProgress> headerBar, float side = 0.5f);

    void Show(int64_t currentRegenRate, int capacity);
    void Hide() { Close(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override { WriteTime(); }
    void OnDisabled() override;

private:
    void WriteTime();

    Vec2 initialPosOffset_{0, 0};
    EnergyTicketTipData energyTicketTipData_;
};

}

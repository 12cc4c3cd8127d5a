#pragma once

#include "engine/ui/Slider.h"
#include "game/battlepass/track/FreeMilestoneUI.h"
#include "game/battlepass/track/PremiumMilestoneUI.h"

namespace battlepass {

/// One row of the track: the free and the premium reward of one milestone, and its piece of the line between them.
class MilestoneContainer : public Component {
public:
    using Milestone = gameContent::MilestoneData;

    static constexpr float Height = 164;

    Ref<FreeMilestoneUI> freeMilestoneUI;
    Ref<PremiumMilestoneUI> premiumMilestoneUI;
    Ref<Slider> progressBar;
    Ref<Label> milestoneNumText;
    Color completedColor, incompleteColor;
    /// Holds the cells and the number.
    Ref<Rect> cells;

    /// The premium one is what the row stands for; the free one may be absent.
    std::optional<Milestone> FreeMilestoneData, PremiumMilestoneData;

    int MilestoneNum() const { return Identity() ? Identity()->milestone : 0; }
    int RequiredPointsToUnlock() const { return Identity() ? Identity()->requiredCPPoints : 0; }

    void Init(std::optional<Milestone> free, std::optional<Milestone> premium,
              PremiumMilestoneUI::Callback onPremiumRewardClicked);
    void UpdateMilestoneStatus(bool isUnlocked);
    void UpdateProgressBarUI(bool isUnlocked);
    void SetMilestoneNumText(int number, bool isUnlocked);
    /// Makes the row higher, for what lies on its edges.
    void LeaveRoom(float above, float below);

private:
    const std::optional<Milestone>& Identity() const {
        return PremiumMilestoneData ? PremiumMilestoneData : FreeMilestoneData;
    }
};

}

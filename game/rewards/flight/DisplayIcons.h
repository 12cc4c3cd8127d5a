#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"

namespace gameContent {
struct BattleEvent;
}

namespace ui {

/// Shows in a row of icons what an event or a list of rewards brings.
class DisplayIcons : public Component {
public:
    /// Rewards beyond the last one aren't shown.
    std::vector<Ref<Image>> images;
    // These may be absent.
    Ref<SceneObject> parentToRefresh, imagesParent;
    /// In place of the icons when there are none.
    Ref<Label> rewardText;

    void SetRewardIcons(const gameContent::BattleEvent& battleEvent) { SetRewardIcons(RewardsOf(battleEvent)); }
    void SetRewardIcons(const std::vector<gameContent::RewardsList>& rewardList);
    void UpdateVisibility(bool isVisible, int counter);
    /// At the end of the frame.
    Routine RebuildLayouts();
    void HideImages();

    /// What all ranks win together: the real money, then each currency once.
    static std::vector<gameContent::RewardsList> RewardsOf(const gameContent::BattleEvent& battleEvent);
};

}

#pragma once

#include <vector>

#include "game/rewards/UpgradeRewardsUITemplate.h"

namespace rewards {

/// The rewards or costs on a popup about an upgrade.
class UpgradePopupRewardsView : public Component {
public:
    Ref<SceneObject> rewardsViewRoot;
    /// Copied for each row.
    Ref<rewards::UpgradeRewardsUITemplate> UpgradeRewardsUITemplate;
    bool showRewardBackgrounds = true;
    /// Off: the rows that the scene has placed stay.
    bool loadRewardsDynamically = true;

    /// Removes the rows; the new ones come when the popup is shown.
    void Initialize(std::vector<CharacterUpgradePopupRewardData> data);
    void OnParentPopupShown();

    void OnDisabled() override { rewardsModel.clear(); }

private:
    std::vector<CharacterUpgradePopupRewardData> rewardsModel;
};

}

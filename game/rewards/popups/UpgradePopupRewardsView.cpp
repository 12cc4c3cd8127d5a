/*
 * Swaps a popup's reward rows in two steps: Initialize stores the data and clears the old rows,
 * and OnParentPopupShown clones one row for each stored entry.
 */
#include "game/rewards/popups/UpgradePopupRewardsView.h"

namespace rewards {

void UpgradePopupRewardsView::Initialize(std::vector<CharacterUpgradePopupRewardData> data) {
    if (!loadRewardsDynamically) return;
    rewardsModel = std::move(data);
    DestroyChildren(rewardsViewRoot);
}

void UpgradePopupRewardsView::OnParentPopupShown() {
    if (!loadRewardsDynamically) return;
    for (const CharacterUpgradePopupRewardData& model : rewardsModel) {
        auto row = Clone(UpgradeRewardsUITemplate, rewardsViewRoot);
        // Lets the template itself stay inactive in the scene.
        row->Owner().SetActive(true);
        row->InitializeView(model, {}, showRewardBackgrounds);
    }
}

}

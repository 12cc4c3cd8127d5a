#pragma once

#include <deque>
#include <functional>
#include <map>

#include "engine/animation/Gradient.h"
#include "engine/ui/Button.h"
#include "game/common/lifetime/Once.h"
#include "game/rewards/pages/LootBoxPages.h"
#include "game/rewards/pages/MarqueeRewardPage.h"

namespace rewards {

/// Leafs through the contents of a loot box above its open chest. After the last page it calls back, exactly once, and
/// destroys itself.
class LootboxRewardsHandler : public Component {
public:
    static constexpr const char* Template = "rewards/chest_pages";

    /// Copied for each page; a kind without one is left out.
    std::map<LootBoxPage::Kind, Ref<MarqueeRewardPage>> pageTemplates;
    Ref<SceneObject> rewardsHolder;
    Ref<Button> nextButton, continueButton, tappableBgButton;
    Gradient defaultGradient, legendaryRarityGradient, epicRarityGradient;

    /// The second callback hears which colours suit the page that comes in.
    void Initialize(const LootBoxRewardData& lootBoxRewardData, std::function<void()> onRewardCollectedAction,
                    std::function<void(const Gradient&)> onBackgroundGradient);
    void OnButtonClick();

private:
    void CollectRewards();
    void ShowRewardPage(const LootBoxPage& page);
    const Gradient& GradientOf(const LootBoxPage& page) const;
    void SetButtonsInteractable(bool interactable);

    std::deque<LootBoxPage> pages_;
    Ref<MarqueeRewardPage> currentRewardPage;
    Once onComplete;
    std::function<void(const Gradient&)> updateBackgroundGradientCallback;
};

}

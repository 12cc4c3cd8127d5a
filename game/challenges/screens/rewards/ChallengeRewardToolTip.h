#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"

namespace challenges {

/// Tells the first two things in a gift box. The next touch anywhere hides it.
class ChallengeRewardToolTip : public Component {
public:
    Ref<Animator> animator;
    Ref<Image> rewardIcon1, rewardIcon2;
    Ref<Label> rewardAmt1, rewardMultiplier1, rewardAmt2, rewardMultiplier2;
    Ref<SceneObject> plusSign, layoutParent;

    /// A bubble above the widget, inactive at first. It is a child of the widget's parent.
    static Ref<ChallengeRewardToolTip> Make(SceneObject& widget);

    void Populate(const std::vector<gameContent::RewardsList>& rewards);
    void Show();
    void SetVisible(bool show);

    void OnFrame() override;
};

}

#pragma once

#include "engine/animation/Animator.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace challenges {

/// The player's points on the way to the season's next milestone, and what that one brings.
class QuestSeasonProgressBar : public Component {
public:
    Ref<Slider> seasonProgressSlider;
    Ease seasonProgressSliderEaseType = Ease::InCirc;
    Ref<Image> seasonCompletedImage;
    // These may be absent.
    Ref<Label> challengePointsLabel;
    Ref<Animator> shieldAnim;
    Ref<SceneObject> nextRewardParent, premiumTag, freeTag;
    /// All that is seen; hidden while there is no milestone.
    Ref<SceneObject> content;

    /// A row for a column, without a ground. It shows nothing before `UpdateSeasonProgress`.
    static Ref<QuestSeasonProgressBar> Make(SceneObject& parent, float height = 56);
    /// An icon for the season's points whose animator knows "Bounce" and "BounceMulti".
    static Ref<Animator> MakeShield(SceneObject& parent, float size);

    void UpdateSeasonProgress();
    void SetNextMilestoneRewardIcon();
    void PlayShieldEffect();
    /// Where the points fly to.
    Ref<SceneObject> GetShield() const { return shieldAnim ? &shieldAnim->Owner() : nullptr; }

    void OnStart() override;

private:
    TweenHandle filling_;
};

}

#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/ui/effects/SizeSlider.h"

namespace challenges {
struct UserChallengeDetailsDto;
}

namespace battle::results {

/// What a match has done for one challenge, and the button to its reward.
class ChallengeProgressView : public Component {
public:
    using Challenge = challenges::UserChallengeDetailsDto;

    Ref<CanvasGroup> levelCanvasGroup;
    Ref<SizeSlider> sizeSlider;
    Ref<Label> challengeLabel, progressValueLabel;
    // These may be absent.
    Ref<Label> resultLabel;
    Ref<SceneObject> sizeSliderHolder, resultLabelHolder, collectRewardBtnHolder, collectRewardBtn, progressBG,
        fueCollectBtn;
    bool showProgressBG = true;
    /// With whether the next challenge is to follow.
    Event<bool> challengeDone;

    void UpdateChallengeProgress(const Challenge& userChallengeDetails, bool showResult);
    void SetBaseProgress(const Challenge& challenge);
    void FadeProgress(float alpha, double duration);
    Routine IncreaseProgress(Challenge challenge);
    void NoChallengesToShow();
    void CleanUp();

private:
    void Finish(bool isComplete, bool showResult);

    TweenHandle currentSequence;
};

}

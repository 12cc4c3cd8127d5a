/*
 * Holds a card that knows nothing of quest records: its owner passes finished texts and a level's
 * rewards through SetData, and switches the timer and the hero icon through SetUIDisplay.
 */
#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/Slider.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"

namespace challenges {

/// A plain card of one quest, whose owner gives it its texts.
class FlipChallengeCardView : public Component {
public:
    Ref<Label> levelLabel, titleLabel, descriptionLabel, pointsLabel;
    Ref<Slider> progressSlider;
    Ref<SceneObject> rewardHolder, heroIcon, timerContainer;
    Ref<ChallengeRewardView> rewardViewTemplate;

    static Ref<FlipChallengeCardView> Make(SceneObject& parent);

    void SetData(std::string title, std::string description, std::string level, std::string progress,
                 float progressValue, const gameContent::ChallengeLevelsList& levelsList, bool isHeroChallenge);
    void SetUIDisplay(bool isTimerEnabled, bool isHeroIconEnabled);
    void Show() { Owner().SetActive(true); }
    void Hide() { Owner().SetActive(false); }

private:
    // The views of the last SetData, kept so that the next one can destroy them.
    std::vector<Ref<ChallengeRewardView>> addedRewards_;
    // Kept so that a new SetData can stop the old filling before it starts its own.
    TweenHandle filling_;
};

}

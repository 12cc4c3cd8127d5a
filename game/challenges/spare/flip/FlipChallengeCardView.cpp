/*
 * Puts given texts, progress and rewards on a card, and can be called again for other data: the
 * last call's reward views are destroyed and new ones take their place.
 */
#include "game/challenges/spare/flip/FlipChallengeCardView.h"

#include "game/ui/OptionalParts.h"

namespace challenges {

void FlipChallengeCardView::SetData(std::string title, std::string description, std::string level, std::string progress,
                                    float progressValue, const gameContent::ChallengeLevelsList& levelsList, bool) {
    // Just the views this card added are removed; other children of the holder stay.
    for (const auto& view : addedRewards_) Destroy(&view->Owner());
    titleLabel->text = std::move(title);
    descriptionLabel->text = std::move(description);
    levelLabel->text = std::move(level);
    pointsLabel->text = std::move(progress);
    filling_.Kill();
    // Starts from the value the bar has now, so a new call goes on from where the killed tween
    // stopped.
    filling_ = Tween::To(progressSlider, &Slider::Value, &Slider::Set, progressValue, 1);
    addedRewards_ = rewardViewTemplate->List(rewardHolder, levelsList.giftbox, levelsList.rewardsList, {});
}

void FlipChallengeCardView::SetUIDisplay(bool isTimerEnabled, bool isHeroIconEnabled) {
    SetVisible(timerContainer, isTimerEnabled);
    SetVisible(heroIcon, isHeroIconEnabled);
}

}

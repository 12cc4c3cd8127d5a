/*
 * Plays one challenge's progress after a match: the block fades in, the bar fills, and a completed
 * challenge fades out again. UpdateChallengeProgress resets the view and starts the sequence;
 * Finish then shows what follows and raises challengeDone. The running animation is kept in
 * currentSequence, so that CleanUp can kill it.
 */
#include "game/challenges/spare/results/ChallengeProgressView.h"

#include "engine/tween/Tween.h"
#include "engine/tween/TweenSequence.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/spare/results/ShiningFill.h"
#include "game/ui/OptionalParts.h"

namespace battle::results {

namespace {

using Challenge = ChallengeProgressView::Challenge;

float PartOf(const Challenge& challenge, float value) {
    // A goal of 0 counts as no progress and is never divided by.
    return challenge.parameter > 0 ? Clamp01(value / static_cast<float>(challenge.parameter)) : 0;
}
float Before(const Challenge& challenge) {
    // With a goal of 10, a value of 7 and 3 of them from this match, the bar goes from 0.4 to 0.7.
    return PartOf(challenge, challenge.parameterProgressValue - challenge.progressed);
}
float Now(const Challenge& challenge) { return PartOf(challenge, challenge.parameterProgressValue); }

}

void ChallengeProgressView::UpdateChallengeProgress(const Challenge& challenge, bool showResult) {
    // Without the player's data nothing is touched, and the listener hears at once that no other
    // challenge follows.
    if (!challenges::UserChallengeUseCase::Instance()->UserChallengeData()) return challengeDone(false);
    CleanUp();
    SetVisible(levelCanvasGroup, true);
    SetVisible(sizeSliderHolder, true);
    SetVisible(progressBG, showProgressBG);
    challengeLabel->text = challenge.challengeName;
    progressValueLabel->text =
        Fill("{0}/{1}", std::min(challenge.parameterProgressValue, static_cast<float>(challenge.parameter)),
             challenge.parameter);
    // The bar has to stand at the old value before the sequence moves it on.
    SetBaseProgress(challenge);
    bool isComplete = Now(challenge) >= 1;
    // Fades in from 0.25, fills from 0.75 to 1.25, and ends at 2.25 seconds. An incomplete
    // challenge "fades" from 1 to 1, which only keeps the timing.
    currentSequence =
        TweenSequence()
            .Insert(0.25, Tween::Fade(levelCanvasGroup, 1, 0.5))
            .Insert(0.75, Tween::To(sizeSlider, &SizeSlider::Value, &SizeSlider::SetValue, Now(challenge), 0.5))
            .Insert(2, Tween::Fade(levelCanvasGroup, isComplete ? 0 : 1, 0.25))
            .OnComplete(WhileAlive(this, [=, this] { Finish(isComplete, showResult); }));
}

void ChallengeProgressView::Finish(bool isComplete, bool showResult) {
    SetVisible(sizeSliderHolder, false);
    for (const auto& part : {collectRewardBtnHolder, collectRewardBtn}) SetVisible(part, isComplete);
    SetVisible(resultLabel, !isComplete && showResult);
    // A completed challenge holds up the next one, as its reward is to be collected first.
    challengeDone(!isComplete);
}

void ChallengeProgressView::SetBaseProgress(const Challenge& challenge) { sizeSlider->SetValue(Before(challenge)); }
void ChallengeProgressView::FadeProgress(float alpha, double duration) {
    currentSequence = Tween::Fade(levelCanvasGroup, alpha, duration);
}

// Takes a copy, because the routine may outlive the caller's challenge.
Routine ChallengeProgressView::IncreaseProgress(Challenge challenge) {
    co_await ShiningFill(sizeSlider, Before(challenge), Now(challenge));
}

void ChallengeProgressView::NoChallengesToShow() {
    currentSequence.Kill();
    SetVisible(resultLabelHolder, false);
    currentSequence = Tween::Fade(resultLabel, 1, 0.25);
}

void ChallengeProgressView::CleanUp() {
    // Goes first, or a running sequence would change the parts again after they are reset.
    currentSequence.Kill();
    for (const auto& part :
         {progressBG, resultLabelHolder, sizeSliderHolder, collectRewardBtnHolder, collectRewardBtn, fueCollectBtn})
        SetVisible(part, false);
    if (resultLabel) resultLabel->SetAlpha(1);
    SetVisible(resultLabel, false);
    levelCanvasGroup->alpha = 0;
    SetVisible(levelCanvasGroup, false);
    challengeLabel->text = progressValueLabel->text = "";
}

}

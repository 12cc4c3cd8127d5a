/*
 * Makes one card for each prize and schedules their entrance on a timeline owned by the caller.
 * UpdateUI comes first, then ResetForFadeIn, then AnimateIn, as the last two only touch cards that
 * exist.
 */
#include "game/rewards/levelup/RewardsView.h"

#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/OptionalParts.h"

namespace profile {

void RewardsView::UpdateUI(const std::vector<wallet_and_xp::LevelReward>& levelRewards) {
    for (const auto& reward : levelRewards) {
        // Cards are added to those already there, so a second call would show both sets.
        auto card = cards_.emplace_back(Clone(cardTemplate, &container->Owner()));
        card->Owner().SetActive(true);
        card->UpdateUI(reward, placeHolder);
    }
    SetVisible(container, !cards_.empty());
}

void RewardsView::ResetForFadeIn() {
    for (const auto& card : cards_) card->CanvasGroup->alpha = 0;
    canvasGroup->alpha = 0;
}

// From position 1 with two cards, the container fades at 1, the cards start at 1.1 and 1.3, and
// position ends at 1.5.
void RewardsView::AnimateIn(const TweenSequence& timeline, double& position, const Curve& scaleCurve) const {
    constexpr double Seconds = 0.3;
    timeline.Insert(position, Tween::Fade(canvasGroup, 1, Seconds));
    position += 0.1;
    for (const auto& card : cards_) {
        timeline.Insert(position, Tween::Fade(card->CanvasGroup, 1, Seconds))
            .Insert(position, Tween::Scale(card, 1, Seconds).Ease(scaleCurve))
            .InsertCall(position, [sound = rewardsShown] { AudioManager::Instance()->PlaySFX(sound); });
        position += 0.2;
    }
}

}

/*
 * Lays a quest's progress, rewards and, at times, today's remaining time over what the base
 * prepares. The base call comes first because it clears the rewards and hides the timer, so both
 * early returns leave a card without one.
 */
#include "game/challenges/spare/flip/DailyChallengeFlipCard.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestProgress.h"
#include "game/common/threading/TimeUtils.h"
#include "game/ui/OptionalParts.h"

namespace challenges {

void DailyChallengeFlipCard::PrepareShow(const Ref<ChallengeRewardView>& rewardView,
                                         const UserChallengeDetailsDto* challengeData) {
    ChallengeFlipCardBase::PrepareShow(challengeData);
    if (!challengeData) return;
    const UserChallengeDetailsDto& quest = *challengeData;
    progressLabel->text = ProgressText(quest.parameterProgressValue, quest.parameter);
    // Replaces the value the base has just set.
    progressSlider->Set(VisiblePartOf(quest.parameterProgressValue, static_cast<float>(quest.parameter)));
    ShowRewards(rewardView, quest.GiftBox, quest.RewardsList);
    // The time is shown just for a daily quest without a gift box.
    if (quest.GiftBox != gameContent::GiftBoxType::none || !quest.IsDailyChallenge) return;

    using enum TimeStringConfigs;
    SetVisible(TimerLabelRoot, true);
    TimerLabel->text =
        TimeUtils::SecondsToCompactDayHrMin(ChallengeFlowCoordinator::Instance()->GetDailyChallengeRemainingTime(),
                                            ShowHours | ShowMinutes | ShowSeconds | AddLeadingZero);
}

}

/*
 * Fills one of two faces and flips the card up. Both Initialize methods first call Turn, which
 * shows the chosen face, empties its reward holder and sets its progress, then list the rewards
 * into that holder, and last start the animation that ends in the callback. Listing before Turn
 * would lose the rewards.
 */
#include "game/challenges/spare/flip/ChallengeFlipCard.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestProgress.h"
#include "game/challenges/screens/cards/Quest.h"
#include "game/challenges/spare/flip/SeasonProgressFlipCard.h"
#include "game/ui/OptionalParts.h"

namespace challenges {

void ChallengeFlipCard::Turn(const Face& face, float progress, int target) {
    for (const Face* each : {&seasonFace, &challengeFace}) each->object->SetActive(each == &face);
    DestroyChildren(face.rewardHolder);
    face.valueLabel->text = ProgressText(progress, target);
    face.bar->SetValue(VisiblePartOf(progress, static_cast<float>(target)));
}

void ChallengeFlipCard::InitializeSeasonCard(OnComplete onCompleteCallback) {
    auto seasons = ChallengeFlowCoordinator::Instance();
    const auto& season = seasons->GetCurrentActiveChallengeData();
    Turn(seasonFace, static_cast<float>(seasons->GetCurrentCpPoints()), seasons->GetCurrentMileStoneMaxCpPoints());
    SetVisible(timerContainer, false);
    // Redeemed milestones against those on the season's dashboard, such as 2/10; without a season
    // the second number is 0.
    SetText(seasonCountLabel, Fill("{0}/{1}", SeasonProgressFlipCard::LastRedeemedMilestone(),
                                   season ? season->rewardsDashboard.size() : 0));
    // With no milestone ahead the holder stays as empty as Turn left it.
    if (const auto* milestone = SeasonProgressFlipCard::NextMilestone())
        rewardViewTemplate->List(seasonFace.rewardHolder, milestone->giftbox, milestone->rewardsList, {});
    StartRoutine(startAnimating(false, std::move(onCompleteCallback)));
}

void ChallengeFlipCard::InitializeChallengeCard(const ChallengeProgressCardView& cardView,
                                                OnComplete onCompleteCallback) {
    Quest quest{cardView.challengeList, cardView.userChallengeDetails};
    const gameContent::ChallengeLevelsList& level = quest.CurrentLevel();
    Turn(challengeFace, quest.progress->parameterProgressValue, level.parameter);
    challengeFace.titleLabel->text = quest.Description();
    rewardViewTemplate->List(challengeFace.rewardHolder, level.giftbox, level.rewardsList, {});
    SetVisible(timerContainer, cardView.dailyChallenge == 1);
    StartRoutine(startAnimating(true, std::move(onCompleteCallback)));
}

// The card starts edge-on, turned by 90 degrees and with no height. The rotation isn't awaited, so
// it runs alongside the scaling for the same 0.25 seconds; with the wait before them the callback
// comes after about 0.5 seconds.
Routine ChallengeFlipCard::startAnimating(bool isChallengeProgress, OnComplete onCompleteCallback) {
    constexpr double Duration = 0.25;
    co_await Seconds(Duration);
    cardContainer->SetActive(true);
    cardContainer->transform.SetLocalScale(Vec3(1, 0, 1));
    cardContainer->transform.SetLocalEuler({-90, 0, 0});
    Tween::RotateLocal(cardContainer, Vec3(0), Duration);
    co_await Tween::ScaleY(cardContainer, 1, Duration);
    if (onCompleteCallback) onCompleteCallback(isChallengeProgress);
}

}

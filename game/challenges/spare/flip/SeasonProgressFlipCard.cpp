/*
 * Fills the season's card from the shared ChallengeFlowCoordinator; the quest passed to
 * PrepareShow goes only to the base class. The number of the last redeemed milestone serves twice:
 * as the index of the next one in the track, and plus 1 as the level shown.
 */
#include "game/challenges/spare/flip/SeasonProgressFlipCard.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestProgress.h"

namespace challenges {

int SeasonProgressFlipCard::LastRedeemedMilestone() {
    const auto& record = ChallengeFlowCoordinator::Instance()->currentUserChallengeData;
    // Never negative, because NextMilestone casts it to an unsigned index.
    return record ? std::max(record->lastRedeemedMilestone, 0) : 0;
}

const gameContent::MilestoneData* SeasonProgressFlipCard::NextMilestone() {
    const auto& season = ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
    auto place = static_cast<size_t>(LastRedeemedMilestone());
    // With 2 redeemed this is entry 2, the third; once all are redeemed the index equals the size
    // and there is none.
    return season && place < season->rewardsDashboard.size() ? &season->rewardsDashboard[place] : nullptr;
}

void SeasonProgressFlipCard::PrepareShow(const UserChallengeDetailsDto* challengeData) {
    ChallengeFlipCardBase::PrepareShow(challengeData);
    auto seasons = ChallengeFlowCoordinator::Instance();
    int points = seasons->GetCurrentCpPoints(), goal = seasons->GetCurrentMileStoneMaxCpPoints();
    Title->text = SEASON_PROGRESS_CARD_TITLE;
    progressLabel->text = ProgressText(points, goal);
    progressSlider->Set(PartOf(static_cast<float>(points), static_cast<float>(goal)));
    seasonNextLevelLabel->text = ToText(LastRedeemedMilestone() + 1);
}

}

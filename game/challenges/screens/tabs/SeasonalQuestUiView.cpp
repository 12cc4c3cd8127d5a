/*
 * Adds a season progress bar and a countdown to the common quest page. Initialize brings the bar
 * up to date before the base makes the cards, and the base calls OnCardCreated for each one, which
 * sends its points' flight to the bar's shield. OnEnabled starts the countdown on top of what the
 * base does there.
 */
#include "game/challenges/screens/tabs/SeasonalQuestUiView.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"

namespace challenges {

bool SeasonalQuestUiView::QuestLocked() const { return ChallengeFlowCoordinator::Instance()->isSeasonQuestLocked(); }

std::string SeasonalQuestUiView::GetTooltipText() const {
    return UnlockText(RemoteConfig::SEASONAL_QUEST_UNLOCK_FORMAT, &UserChallengesResponseData::seasonQuestUnlockLevel);
}

void SeasonalQuestUiView::Initialize() {
    Owner().SetActive(true);
    questSeasonProgressBar->UpdateSeasonProgress();
    QuestUiView::Initialize();
}

void SeasonalQuestUiView::OnCardCreated(ChallengeCardView& card) {
    if (card.rewardAnimDestinationSelector)
        card.rewardAnimDestinationSelector->SetCpPointsDestination(questSeasonProgressBar->GetShield());
}

void SeasonalQuestUiView::OnEnabled() {
    QuestUiView::OnEnabled();
    int remaining = ChallengeFlowCoordinator::Instance()->GetSeasonRemainingTime();
    // The seconds left are turned into a moment of server time: at 1000 with 600 left, the count
    // runs to 1600.
    StartRoutine(CountDownTo(TimeUtility::GetServerTime() + remaining, [this](int left) {
        std::string time = TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(left, true, true, true);
        seasonalTimerText->text = left > 0 ? Fill("Season ends in: {0}", time) : "The season is over";
    }));
}

}

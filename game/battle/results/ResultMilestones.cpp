/*
 * Reports finished matches to the advertising helpers and passes the match count on to nudges. The
 * first match is marked and reported once, while the count comes later through a callback that
 * serves both receivers.
 */
#include "game/battle/results/ResultMilestones.h"

#include "game/authentication/UserService.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/bi/attribution/FacebookEventHelper.h"
#include "game/bi/attribution/PixelEventHelper.h"
#include "game/bi/attribution/PixelEvents.h"
#include "game/bi/attribution/UAEventsManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Utility.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"

namespace battle {

namespace {

void SendSpentCreditUAEvent(int64_t matchesPlayed) {
    int64_t seconds = TimeUtility::GetServerTime() - authentication::UserService::GetUserSinceDateTime().UnixSeconds();
    const SpentDaysEventData& milestone = *UAEventsManager::FB_EVENT_SPENT_CREDITS_VALUE;
    // The division drops part days: 47 hours count as 1 day, too few for a milestone of 2. The
    // match count must be equal, so matches beyond it send nothing.
    if (seconds / TimeUtility::DayInSeconds < milestone.Day || matchesPlayed != milestone.NumberOfMatches) return;
    PixelEventHelper::Instance()->SendPixelEvent(PixelEvents::SpendCredits);
    FacebookEventHelper::Instance()->LogSpentCreditEvent();
}

}

void ResultMilestones::CompleteFueMatches() {
    if (Utility::IsFueMatchCompleted()) return;
    // Marked before the check below, so the match counts as completed even if nothing is sent.
    Utility::SetFueMatchCompleted();
    if (!UAEventsManager::IsInitialized()) return;
    PixelEventHelper::Instance()->SendPixelEvent(PixelEvents::FirstGame);
    FacebookEventHelper::Instance()->LogCompletedTutorialEvent();
}

void ResultMilestones::CountMatches() {
    // Whether advertisers are told is settled at the call, not when the stats arrive.
    wallet_and_xp::UserXpSummaryUseCase::Instance()->FetchUserStats(
        [tellsAdvertisers = UAEventsManager::IsInitialized()](const wallet_and_xp::UserStats& stats) {
            if (tellsAdvertisers) SendSpentCreditUAEvent(stats.matchesPlayed);
            (*ResultNeighbours::OnNudgeTrigger)("no_of_matches", stats.matchesPlayed);
        });
}

}

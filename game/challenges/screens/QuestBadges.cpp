/*
 * Feeds the badges on the quest tabs from the coordinator's player record and active quest lists.
 * The daily, kick-off and seasonal badges gather the progress that belongs to their tab and let
 * CountWaitingAmong count it, with 0 when there is no player record. The special badge only asks
 * whether something can be claimed.
 */
#include "game/challenges/screens/QuestBadges.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"

namespace launchpad {

using namespace challenges;
using enum NewNotificationId;

namespace {

ChallengeFlowCoordinator& Seasons() { return *ChallengeFlowCoordinator::Instance(); }

}

int DailyQuestRewardNotification::GetUnclaimedDailyQuestCount() {
    const auto& record = Seasons().currentUserChallengeData;
    const QuestList* today = Seasons().GetActiveDailyChallengeList();
    // The empty check also guards back(), which is undefined on an empty list.
    if (!record || !today || record->dailyChallengeList.empty()) return 0;
    // Progress is kept as a list of lists, and only the last one is compared with today's quests.
    const QuestProgressList& latest = record->dailyChallengeList.back();
    QuestProgressList found;
    for (const auto& quest : *today) {
        // Names match regardless of case here. If today has A, B and C and the progress has a, B
        // and X, then a and B are passed on: C has no progress and X isn't a quest of today.
        auto progress = std::ranges::find_if(
            latest, [&](const auto& one) { return EqualsIgnoreCase(one.eventName, quest.eventName); });
        if (progress != latest.end()) found.push_back(*progress);
    }
    return Seasons().CountWaitingAmong(found, today);
}

void DailyQuestRewardNotification::checkAndShowNotification() {
    RaiseCount(DAILY_QUESTS, GetUnclaimedDailyQuestCount());
}

int KickOffQuestRewardNotification::GetUnclaimedKickOffQuestRewardCount() {
    const auto& record = Seasons().currentUserChallengeData;
    auto kickOff = Seasons().GetActiveKickOffQuestData();
    if (!record) return 0;
    // A player record without active kick-off quests still goes to the coordinator, with null for
    // the quest list.
    return Seasons().CountWaitingAmong(record->kickOffQuestsList, kickOff ? &kickOff->seasonChallengeList : nullptr);
}

void KickOffQuestRewardNotification::checkAndShowNotification() {
    RaiseCount(KICKOFF_QUESTS, GetUnclaimedKickOffQuestRewardCount());
}

int SeasonalQuestRewardNotification::GetUnclaimedSeasonalQuestCount() {
    const auto& record = Seasons().currentUserChallengeData;
    const auto& season = Seasons().GetCurrentActiveChallengeData();
    return record && season ? Seasons().CountWaitingAmong(record->seasonChallengeList, &season->seasonChallengeList)
                            : 0;
}

void SeasonalQuestRewardNotification::checkAndShowNotification() {
    int waiting = GetUnclaimedSeasonalQuestCount();
    // Waiting rewards come first: the new-season mark is raised only when the count is 0.
    if (waiting == 0 && Seasons().GetChallengeCardType() == ChallengeCardTypes::NEW_SEASON)
        return Raise(SEASONAL_QUESTS, NewNotificationType::NOTIFICATION_NEW);
    RaiseCount(SEASONAL_QUESTS, waiting);
}

bool SpecialQuestRewardNotification::NotificationConditionsMet() {
    // One quest with a completed level above its redeemed one is enough, such as completed 2 and
    // redeemed 1.
    return std::ranges::any_of(Seasons().UserSpecialChallengeData(), challenges::IsClaimable);
}

}

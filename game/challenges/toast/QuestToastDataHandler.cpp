/*
 * Picks the quests worth a toast by matching the quests of each kind with the progress records
 * that the flow coordinator gives as most progressed. Claimable quests of every kind gather in one
 * list. The others are sorted within their kind and appended to a second list, which follows the
 * first in the result.
 */
#include "game/challenges/toast/QuestToastDataHandler.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestProgress.h"

namespace challenges {

std::vector<QuestToastData> QuestToastDataHandler::GetFilteredData() {
    ChallengeFlowCoordinator& flow = *ChallengeFlowCoordinator::Instance();
    if (auto kickOff = flow.GetActiveKickOffQuestData())
        AddSection(kickOff->seasonChallengeList, flow.GetMostProgressedKickOffChallenges(MAX_TOAST_TO_DISPLAY, true),
                   "KICKOFF QUEST", false);
    AddSection(OrEmpty(flow.GetActiveDailyChallengeList()),
               flow.GetMostProgressedDailyChallenges(MAX_TOAST_TO_DISPLAY, true), "DAILY QUEST", true);
    AddSection(OrEmpty(flow.GetAvailableSeasonChallenges()),
               flow.GetMostProgressedSeasonalChallenges(MAX_TOAST_TO_DISPLAY, true), "SEASON QUEST", false);
    flow.updateUserChallengeCacheData();

    Toasts all = toastChallengeCompletedList_;
    std::ranges::copy(toastChallengeProgressList_, std::back_inserter(all));
    return all;
}

// A record whose event name matches no quest in the list is dropped, and so is a quest without a
// record. Letter case counts for daily quests only.
void QuestToastDataHandler::AddSection(const QuestList& quests, const QuestProgressList& risen, const char* sectionName,
                                       bool heedsCase) {
    Toasts section;
    for (const gameContent::ChallengeList& quest : quests) {
        auto progress = std::ranges::find_if(risen, [&](const UserChallengeDetailsDto& one) {
            return heedsCase ? one.eventName == quest.eventName : EqualsIgnoreCase(one.eventName, quest.eventName);
        });
        if (progress != risen.end()) CheckStatus({quest, *progress}, section, sectionName);
    }
    SortMostProgressedData(section);
    std::ranges::copy(section, std::back_inserter(toastChallengeProgressList_));
}

void QuestToastDataHandler::CheckStatus(const Quest& quest, Toasts& section, const char* sectionName) {
    // The filter comes first, so even a claimable quest gets no toast unless its current level
    // pays CPPoints. Claimable quests bypass the section and its sorting and keep the order in
    // which they are found.
    if (!RewardFilter(quest)) return;
    (quest.IsClaimable() ? toastChallengeCompletedList_ : section)
        .push_back({quest.data, *quest.progress, sectionName, quest.IsClaimable(),
                    PartOf(quest.progress->parameterProgressValue, float(quest.CurrentLevel().parameter))});
}

bool QuestToastDataHandler::RewardFilter(const Quest& quest) {
    return std::ranges::count(quest.CurrentLevel().rewardsList, gameContent::RewardType::CPPoints,
                              &gameContent::RewardsList::dailyRewardType) > 0;
}

void QuestToastDataHandler::SortMostProgressedData(Toasts& section) {
    // Highest sortOrder first: 0.75 goes before 0.25. Quests that are level keep the order of the
    // quest list.
    std::ranges::stable_sort(section, std::greater(), &QuestToastData::sortOrder);
}

}

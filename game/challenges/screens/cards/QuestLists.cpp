/*
 * Pairs the quests that the season coordinator offers for a tab with the player's records of them.
 * Both sides are fetched anew on each call and copied into the result, so a caller holds a
 * snapshot that later progress doesn't change.
 */
#include "game/challenges/screens/cards/QuestLists.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"

namespace challenges {

namespace {

// Quests keep their order, and one without a record stays in with empty progress. Records that
// match no quest are dropped. If several match, the first counts.
std::vector<Quest> Join(const QuestList& quests, const QuestProgressList& records, bool ignoresCase = true) {
    std::vector<Quest> joined;
    for (const gameContent::ChallengeList& quest : quests) {
        auto record = std::ranges::find_if(records, [&](const UserChallengeDetailsDto& one) {
            return ignoresCase ? EqualsIgnoreCase(one.eventName, quest.eventName) : one.eventName == quest.eventName;
        });
        joined.push_back({quest, record == records.end() ? std::nullopt : std::optional(*record)});
    }
    return joined;
}

}

std::vector<Quest> QuestsOf(QuestTab tab) {
    const ChallengeFlowCoordinator& seasons = *ChallengeFlowCoordinator::Instance();
    const auto& record = seasons.currentUserChallengeData;
    switch (tab) {
        case QuestTab::DailyQuest:
            // Daily names have to match in case as well, unlike those of the other tabs.
            return Join(OrEmpty(seasons.GetActiveDailyChallengeList()),
                        OrEmpty(seasons.GetActiveUserDailyChallengeList()), false);
        case QuestTab::SeasonalQuest:
            return Join(OrEmpty(seasons.GetAvailableSeasonChallenges()),
                        OrEmpty(record ? &record->seasonChallengeList : nullptr));
        case QuestTab::SpecialQuest:
            return Join(seasons.GetStaticSpecialChallengeData(), seasons.UserSpecialChallengeData());
        // The local keeps the kick-off data at hand while Join reads through the pointer into it.
        case QuestTab::KickOffQuest: {
            auto kickOff = seasons.GetActiveKickOffQuestData();
            return Join(OrEmpty(kickOff ? &kickOff->seasonChallengeList : nullptr),
                        OrEmpty(record ? &record->kickOffQuestsList : nullptr));
        }
        default:
            return {};
    }
}

}

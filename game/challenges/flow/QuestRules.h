#pragma once
// What joins a season's quests to the player's progress in them.

#include "engine/text/Strings.h"
#include "game/challenges/data/UserChallengesResponseData.h"

namespace challenges {

using QuestList = std::vector<gameContent::ChallengeList>;
using QuestProgressList = std::vector<UserChallengeDetailsDto>;

inline bool IsClaimable(const UserChallengeDetailsDto& progress) {
    return progress.lastRedeemedLevel < progress.lastCompletedLevel;
}
/// Only owners of the season's pass may claim it.
inline bool IsPremiumQuest(const gameContent::ChallengeList& quest) {
    return EqualsIgnoreCase(quest.challengeType, "premium");
}
inline bool IsSpecialQuest(const gameContent::ChallengeList& quest) {
    return quest.ChallengesUiMetaData && EqualsIgnoreCase(quest.ChallengesUiMetaData->PlacementName, "special");
}
inline bool HasStarted(const gameContent::ChallengeList& quest, int64_t now) {
    return quest.startAt.value_or(now) <= now;
}

/// The quest, or the progress, with exactly this event name; null when the list has none.
template <class List>
auto* FindQuest(List& list, const Text& eventName) {
    auto found = std::ranges::find_if(list, [&](const auto& one) { return one.eventName == eventName; });
    return found == list.end() ? nullptr : &*found;
}

/// A list that isn't there counts as an empty one.
template <class T>
const std::vector<T>& OrEmpty(const std::vector<T>* list) {
    static const std::vector<T> none;
    return list ? *list : none;
}

}

#pragma once

#include "game/challenges/screens/cards/Quest.h"

namespace challenges {

/// A quest that has moved.
struct QuestToastData {
    gameContent::ChallengeList challengeList;
    UserChallengeDetailsDto userChallengeDetailsDto;
    /// "KICKOFF QUEST", "DAILY QUEST" or "SEASON QUEST".
    std::string sectionName;
    /// A finished level waits to be claimed.
    bool status = false;
    float sortOrder = 0;

    Quest AsQuest() const { return {challengeList, userChallengeDetailsDto}; }
};

}

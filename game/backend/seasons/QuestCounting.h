#pragma once
// What a deed does to a quest, and when one of its levels may be claimed.

#include "game/backend/champs/Treasury.h"
#include "game/backend/games/Events.h"
#include "game/backend/wallet/Progress.h"
#include "game/challenges/flow/QuestRules.h"

namespace backend {

/// Something that a player has done, by the task that it serves.
struct Deed {
    gameContent::ChallengeTask task{};
    int64_t amount = 1;
    /// Of the event in which it was done; 0 for none.
    int32_t eventId = 0;
};

/// Refuses rewards that can't be given, and tells the log of quests that nobody can finish.
void CheckQuests(Backend& backend, const char* file, const std::vector<gameContent::ChallengeList>& quests);

/// The counter runs on through a quest's levels; that of a win streak is the best streak. True when this has finished
/// the last level.
bool Count(const Deed& deed, const gameContent::ChallengeList& quest, challenges::UserChallengeDetailsDto& progress);

/// The rewards of this level. Throws a `Refusal` unless it is finished and the first that isn't claimed.
const std::vector<gameContent::RewardsList>& CheckClaim(const gameContent::ChallengeList& quest,
                                                        const challenges::UserChallengeDetailsDto& progress,
                                                        int32_t level);
Refusal UnknownChallenge();
Refusal AlreadyRedeemed();

}

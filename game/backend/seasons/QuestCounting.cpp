/*
 * Turns deeds into quest progress and decides which finished level may be claimed. Count moves a
 * counter and derives the number of finished levels from it; CheckClaim compares that number with
 * the last claimed level but changes nothing, so the caller has to record the claim. CheckQuests
 * looks over a plan's quests beforehand.
 */
#include "game/backend/seasons/QuestCounting.h"

#include "engine/text/Parse.h"
#include "game/challenges/data/ChallengeCalls.h"

namespace backend {

using challenges::RedeemError;
using challenges::UserChallengeDetailsDto;
using gameContent::ChallengeList;
using gameContent::ChallengeTask;
using gameContent::RewardsList;

namespace {

/// What `Seasons` and `Arena` note.
constexpr ChallengeTask CountedTasks[] = {ChallengeTask::play,         ChallengeTask::win,
                                          ChallengeTask::winstreak,    ChallengeTask::primaryScore,
                                          ChallengeTask::dailyCheckIn, ChallengeTask::completeChallenge};

}

void CheckQuests(Backend& backend, const char* file, const std::vector<ChallengeList>& quests) {
    for (const ChallengeList& quest : quests) {
        for (const auto& level : quest.challengeLevelsList) backend.Get<Treasury>().Check(file, level.rewardsList);
        gameContent::ChallengeKey key = quest.challengeKey.value_or(gameContent::ChallengeKey());
        if (std::ranges::none_of(CountedTasks, [&](auto task) { return key.challengeTask == EnumName(task); }))
            LogWarning("\"{}\" has the quest \"{}\" for \"{}\", which nobody counts", file, quest.eventName,
                       key.challengeTask);
        // The event's id is text here. Text that isn't a number is looked up as event 0.
        const Text& event = key.tournamentNameId;
        if (!event.IsEmpty() && !backend.Get<Events>().Find(Parse<int32_t>(event.Str()).value_or(0)))
            LogWarning("\"{}\" has the quest \"{}\" for an event {}, which doesn't exist", file, quest.eventName,
                       event);
    }
}

bool Count(const Deed& deed, const ChallengeList& quest, UserChallengeDetailsDto& progress) {
    const auto& key = quest.challengeKey;
    const auto& levels = quest.challengeLevelsList;
    // A complete quest takes no more deeds, so its completion is reported just once and callers
    // can add up the results.
    if (!key || key->challengeTask != EnumName(deed.task) || levels.empty() || progress.challengeComplete) return false;
    if (!key->tournamentNameId.IsEmpty() && key->tournamentNameId != std::to_string(deed.eventId)) return false;

    float& value = progress.parameterProgressValue;
    // Of a streak that began before the quest, only the wins since then count.
    bool isStreak = deed.task == gameContent::ChallengeTask::winstreak;
    // With a counter of 2, a streak of 5 gives min(5, 3) = 3. Other tasks simply add up.
    float reached = isStreak ? std::min(float(deed.amount), value + 1) : value + float(deed.amount);
    // The counter stops at the last level's parameter and never falls: at 18 of 20, a deed of 4
    // leaves 20, and a new streak of 1 doesn't undo a best of 3.
    value = std::max(value, std::min(reached, float(levels.back().parameter)));
    progress.lastCompletedLevel =
        int32_t(std::ranges::count_if(levels, [&](const auto& level) { return float(level.parameter) <= value; }));
    return progress.challengeComplete = progress.lastCompletedLevel == std::ssize(levels);
}

Refusal UnknownChallenge() { return {404, "unknown_challenge", "There is no such challenge."}; }
Refusal AlreadyRedeemed() { return {400, RedeemError::AlreadyRedeemed, "You have collected this already."}; }

const std::vector<RewardsList>& CheckClaim(const ChallengeList& quest, const UserChallengeDetailsDto& progress,
                                           int32_t level) {
    // The range comes first because the level is used as an index at the end. With level 1 claimed
    // and 3 finished, 1 is already redeemed, 2 passes, 3 is out of order and 4 isn't complete. The
    // result refers into the quest, which must outlive it.
    if (level < 1 || level > std::ssize(quest.challengeLevelsList)) throw UnknownChallenge();
    if (level <= progress.lastRedeemedLevel) throw AlreadyRedeemed();
    if (level > progress.lastCompletedLevel)
        throw Refusal{400, RedeemError::LevelNotComplete, "This level isn't finished yet."};
    if (level > progress.lastRedeemedLevel + 1)
        throw Refusal{400, RedeemError::IncorrectOrder, "Collect the earlier level first."};
    return quest.challengeLevelsList[level - 1].rewardsList;
}

}

/*
 * Builds a season in memory for tests and hands it to the flow coordinator in place of the static
 * data. The order matters: the season is made first, the use case and the calendar are registered
 * next, and Load then swaps the list in and has the coordinator take it up. Progress comes from
 * At, and Push sends a whole record as JSON text through the user data event.
 */
#pragma once

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/flow/SeasonCalendar.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "tests/support/SignedInPlayer.h"

namespace challenges {

/// A player in the first hour of a week-long season, with its quests "a", "b", "c", ... and ten steps of 100 points.
class RunningSeason : public SignedInPlayer {
protected:
    using Season = ChallengeFlowCoordinator::Season;
    static constexpr int Hour = 3600, Day = 86400;

    RunningSeason() {
        UserChallengeUseCase::Register();
        SeasonCalendar::Register();
        Load({season});
    }

    static ChallengeFlowCoordinator& Flow() { return *ChallengeFlowCoordinator::Instance(); }

    /// Two levels, at 10 and 20, each for 25 points.
    static gameContent::ChallengeList QuestNamed(const std::string& name) {
        std::vector<gameContent::RewardsList> points{
            {.dailyRewardType = gameContent::RewardType::CPPoints, .amount = 25}};
        // The id is the last character of the name, so "a" gives "a" and "day1" gives "1". The
        // name must not be empty, and two names with the same ending would share an id.
        return {.id = name.back(),
                .challengeName = name,
                .challengeDescription = name + " {0}",
                .eventName = name,
                .challengeLevelsList = {{10, gameContent::GiftBoxType::none, points},
                                        {20, gameContent::GiftBoxType::none, points}}};
    }
    /// Its days bring "day0", "day1" and "day2" in turn.
    static Season SeasonNamed(const std::string& name, int startsIn) {
        auto made = std::make_shared<gameContent::ChallengeDataEvent>();
        made->id = 7;
        made->seasonChallengeName = name;
        made->SeasonChallengeType = "seasonChallenge";
        // A negative startsIn puts the start in the past: -3600 means that it began an hour ago.
        made->nextStartAt = TimeUtility::GetServerTime() + startsIn;
        made->duration = 7 * Day;
        made->rewardsCollectionBuffer = 600;
        for (const char* quest : {"a", "b", "c", "d"}) made->seasonChallengeList.push_back(QuestNamed(quest));
        for (const char* quest : {"day0", "day1", "day2"}) made->dailyChallengeList.push_back({QuestNamed(quest)});
        // Rows go in from step 10 with 1000 points down to step 1 with 100, so nothing that reads
        // them may count on ascending order.
        for (int step = 10; step >= 1; --step)
            for (const char* tier : {"Premium", "regular"})
                made->rewardsDashboard.push_back(
                    {.milestone = step,
                     .requiredCPPoints = step * 100,
                     .rewardsTier = tier,
                     .rewardsList = {{.dailyRewardType = gameContent::RewardType::VirtualCurrency}}});
        return made;
    }
    static void Load(gameContent::SeasonList seasons) {
        gameContent::StaticDataUseCase::Instance()->ChallengeEvents = std::move(seasons);
        Flow().SetStaticChallengeEvent();
        Flow().SetNextChallengeEvent();
    }

    // A value of 15 gives 15 / 10 = 1 completed level; 35 gives 3, held at 2 because QuestNamed
    // makes two levels.
    static UserChallengeDetailsDto At(const std::string& quest, float value, int claimed = 0) {
        return {.eventName = quest,
                .parameterProgressValue = value,
                .lastCompletedLevel = std::min(int(value) / 10, 2),
                .lastRedeemedLevel = claimed};
    }
    static void Push(const UserChallengesResponseData& record) {
        (*wallet_and_xp::GlobalResource::OnChallengeUserData)(ToJson(record));
    }

    // Is built before the constructor's body runs, so Load can already use it there.
    Season season = SeasonNamed("Spring", -Hour);
};

}

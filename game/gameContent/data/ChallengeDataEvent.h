#pragma once

#include "game/gameContent/data/BaseGameEvent.h"
#include "game/gameContent/data/ChallengeList.h"
#include "game/gameContent/data/MilestoneData.h"

namespace gameContent {

ENUM(SeasonChallengeStatus, notStartedInVisible, notStartedVisible, started, endedPartially, endedFully,
     endedToBeHidden)
ENUM(SeasonChallengeType, seasonChallenge, arenaChallenge)
ENUM(SeasonCardType, coming_soon, new_season, new_challenge, claim_reward, season_complete, all_challenge_complete,
     claim_reward_buffer_time, challenge_progress, cycle_in_progress_challenges)

/// A card of the season in the lobby.
struct SeasonCardDataList {
    /// The name of a `SeasonCardType`.
    Text seasonCardType;
    Text title, description;
};
RECORD(SeasonCardDataList, seasonCardType, title, description)

struct ChallengesSections {
    Text sectionName, sectionDisplayName;
    int32_t sectionRank = 0;
};
RECORD(ChallengesSections, sectionName, sectionDisplayName, sectionRank)

struct ChallengesPlacement {
    Text placementName, displayName;
    int32_t placementRank = 0;
    Text imageUrl;
    std::vector<ChallengesSections> section;
};
RECORD(ChallengesPlacement, placementName, displayName, placementRank, imageUrl, section)

struct SeasonUIMetaDataDTO {
    std::vector<ChallengesPlacement> Placements;
    Text SeasonBannerUrl, PlaygroundSeasonBannerUrl, PreSeasonBannerText, PostSeasonBannerText;
};
RECORD(SeasonUIMetaDataDTO, (Placements, "placements"), (SeasonBannerUrl, "seasonBannerUrl"),
       (PlaygroundSeasonBannerUrl, "playgroundSeasonBannerUrl"), (PreSeasonBannerText, "preSeasonBannerText"),
       (PostSeasonBannerText, "postSeasonBannerText"))

/// A season with its quests and its track of milestones. Times are seconds of the server's clock.
struct ChallengeDataEvent : BaseGameEvent {
    Text seasonChallengeName;
    Text preSeasonBannerText, postSeasonBannerText;
    int64_t startAt = 0;
    int64_t preSeasonDuration = 0;
    /// Of the current or next run.
    int64_t nextStartAt = 0;
    int32_t duration = 0;
    /// For how long after the end rewards can still be claimed.
    int32_t rewardsCollectionBuffer = 0;
    Text currency;
    SeasonChallengeStatus seasonChallengeStatus{};
    /// One list for each day.
    std::vector<std::vector<ChallengeList>> dailyChallengeList;
    std::vector<ChallengeList> seasonChallengeList;
    std::vector<MilestoneData> rewardsDashboard;
    bool enableTicketExpiry = false;
    int64_t ticketExpiryBuffer = 0;
    std::vector<SeasonCardDataList> seasonCardDataList;
    /// The name of a `gameContent::SeasonChallengeType`.
    Text SeasonChallengeType;
    /// Of skipping a milestone.
    std::vector<Reward> ChallengePointCost;
    std::optional<SeasonUIMetaDataDTO> UIMetaData;

    /// Null when there is none.
    const Reward* GetChallengePointCostData() const {
        return ChallengePointCost.empty() ? nullptr : &ChallengePointCost.front();
    }
    int64_t GetEndAt() const { return nextStartAt + duration + rewardsCollectionBuffer; }
};
RECORD_OF(ChallengeDataEvent, BaseGameEvent, seasonChallengeName, preSeasonBannerText, postSeasonBannerText, startAt,
          preSeasonDuration, nextStartAt, duration, rewardsCollectionBuffer, currency, seasonChallengeStatus,
          dailyChallengeList, seasonChallengeList, rewardsDashboard, enableTicketExpiry, ticketExpiryBuffer,
          seasonCardDataList, SeasonChallengeType, (ChallengePointCost, "challengePointCost"),
          (UIMetaData, "uiMetaData"))

}

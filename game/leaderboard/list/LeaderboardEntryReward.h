#pragma once

#include "engine/ui/Label.h"
#include "game/leaderboard/data/Leaderboard.h"
#include "game/leaderboard/list/Prizes.h"

namespace leaderboard {

class LastRoundReward;

/// The cell of a row that shows what its rank earns.
class LeaderboardEntryReward : public Component {
public:
    static constexpr const char* CLAIM_REWARDS = "CLAIM REWARDS";
    static constexpr const char* NO_REWARDS = "OKAY";
    static constexpr const char* HYPHEN = "--";

    /// The first stands in `multipleRewards`.
    Ref<Label> rewards, singleReward;
    Ref<SceneObject> multipleRewards;
    InlineTextSpriteData spriteData, singleRewardSpriteData, lastRoundSpriteData;
    /// Only the player's own row in the popup of a finished round has one.
    Ref<LastRoundReward> lastRoundReward;
    Color separatorColor{0, 0, 0, 1};

    /// Several prizes.
    void SetChallengeEndRewards(const LeaderboardItem& leaderboardItem, const ChallengeLeaderBoardEventDto& rewardData);
    void SetSingleReward(const LeaderboardItem& leaderboardItem, const ChallengeLeaderBoardEventDto& rewardData);
    void SetNoReward();
    /// The text of a rank's one prize; empty without any.
    static std::string SetLastRoundRewards(const LeaderboardItem& leaderboardItem,
                                           const ChallengeLeaderBoardEventDto& rewardData,
                                           InlineTextSpriteData& spriteData);
    void SetRewardValues(const std::string& realReward, const std::string& virtualCurrReward,
                         const std::string& virtualTktReward, int noOfRewards);
    void AddToRewardList(const std::string& reward);
    void DeactivateAllRewards();

private:
    void Open(bool several, const char* claimText);
    void FillSlots(std::array<TaggedPrize, 3>& slots, const RewardTier& tier);

    /// The tags of the prizes that are shown.
    std::vector<std::string> rewardList;
};

}

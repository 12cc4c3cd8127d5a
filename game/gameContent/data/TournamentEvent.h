/*
 * Holds the data that a tournament adds to a BattleEvent. The real-money prize and the virtual one
 * are each optional, so an event may have both, one or neither, and each brings its own list of
 * rank buckets. Retake fees are split in the same way, into an optional EntryFee and a list of
 * virtual fees. Nothing is computed here, so readers have to check for the absent parts
 * themselves.
 */
#pragma once

#include "game/gameContent/data/BattleEvent.h"

namespace gameContent {

// Shared by both kinds of prize, so the total is a float even where the virtual prize's own
// amounts are whole numbers.
struct RewardBucket {
    int32_t minRank = 0, maxRank = 0;
    int32_t minTotalEntry = 0;
    float totalRewardAmount = 0;
};
RECORD(RewardBucket, minRank, maxRank, minTotalEntry, totalRewardAmount)

struct TournamentRealReward {
    std::optional<tournament::RealAmount> amount;
    float zandorCutPercentage = 0;
    float minAmountIfDynamic = 0;
    bool forceStaticReward = false;
    std::vector<RewardBucket> rewardBuckets;
};
RECORD(TournamentRealReward, amount, zandorCutPercentage, minAmountIfDynamic, forceStaticReward, rewardBuckets)

struct TournamentVirtualReward {
    int32_t amount = 0;
    Text currencyType;
    bool forceStaticReward = false;
    int32_t minAmountIfDynamic = 0;
    std::vector<RewardBucket> rewardBuckets;
};
RECORD(TournamentVirtualReward, amount, currencyType, forceStaticReward, minAmountIfDynamic, rewardBuckets)

/// A tournament with a prize pool and a fee for trying again.
struct TournamentEvent : BattleEvent {
    Text entryDescription, retakeDescription;
    std::optional<EntryFee> retakeFee;
    Text imageUrl;
    /// Hides the base's field, and takes its place on the wire.
    int32_t maxEntryCount = 0;
    std::optional<TournamentRealReward> realReward;
    std::vector<VirtualEntryFee> virtualRetakeFees;
    std::optional<TournamentVirtualReward> virtualRewards;
};
RECORD_OF(TournamentEvent, BattleEvent, entryDescription, retakeDescription, retakeFee, imageUrl, realReward,
          virtualRetakeFees, virtualRewards)

}

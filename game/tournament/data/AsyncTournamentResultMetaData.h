/*
 * Holds the settings that come with a tournament's standings, as plain data without behaviour. The
 * main record nests the two smaller ones as optional parts, beside its lists of fees and rewards.
 * The `RECORD` lists pair the members with their keys in the server's data, so a member can be
 * renamed freely but its key can't.
 */
#pragma once

#include "game/gameContent/data/RangedReward.h"

namespace tournament {

/// Settings of sub-groups.
struct MltData {
    Text Type;
    // Plain numbers that start at 0, so a 0 doesn't tell whether the server sent one.
    int64_t MaxPlayTime = 0, SubgroupPlayerCount = 0;
};
RECORD(MltData, (Type, "type"), (MaxPlayTime, "maxPlayTime"), (SubgroupPlayerCount, "subgroupPlayerCount"))

struct OwnerParams {
    // The numbers here start at 0 as well; whether there is an owner's part at all shows only in
    // the optional that holds this record.
    int64_t Rakes = 0;
    Text OwnerUserId, Level, LevelName;
    int64_t LevelNumber = 0;
    Text PopularityName;
    int64_t PopularityBand = 0, MaxPins = 0, MinPins = 0, PopularityNumber = 0;
};
RECORD(OwnerParams, (Rakes, "rakes"), (OwnerUserId, "ownerUserId"), (Level, "level"), (LevelName, "levelName"),
       (LevelNumber, "levelNumber"), (PopularityName, "popularityName"), (PopularityBand, "popularityBand"),
       (MaxPins, "maxPins"), (MinPins, "minPins"), (PopularityNumber, "popularityNumber"))

/// The settings of one running tournament, as the server took them from its event.
struct AsyncTournamentResultMetaData {
    /// Its places, and the fewest players with whom it is completed.
    int32_t ForcedAsyncPlayerCount = 0, ForcedAsyncMinPlayerCount = 0;
    // Check that it is there before reading it; an absent time is not the same as time 0.
    std::optional<int64_t> RefundTime;
    /// How the entries' scores make the tournament's: "BEST", "total_wins".
    Text WinScoreLogic;
    std::vector<gameContent::EntryFeeList> EntryFeeList;
    // Each key has a whole list of ranges, so the player count must be settled before a range is
    // looked up.
    OrderedMap<int32_t, std::vector<gameContent::RangedReward>> PlayerCountToRewardList;
    Text DisplayName, SmallRule;
    // The type is written with its namespace because the member has the same name and hides it
    // inside this struct. The same goes for `OwnerParams` below.
    std::optional<tournament::MltData> MltData;
    // Stays unparsed text in this record; whoever needs what is in it has to parse it.
    Text WinQualificationJson;
    int32_t DifficultyLevel = 0;
    std::optional<tournament::OwnerParams> OwnerParams;
    Text OwnerType, OwnerId, ResultCardTitle, ResultCardSubtitle, BattleSubCategory;
};
RECORD(AsyncTournamentResultMetaData, (ForcedAsyncPlayerCount, "forcedAsyncPlayerCount"),
       (ForcedAsyncMinPlayerCount, "forcedAsyncMinPlayerCount"), (RefundTime, "refundTime"),
       (WinScoreLogic, "winScoreLogic"), (EntryFeeList, "entryFeeList"),
       (PlayerCountToRewardList, "playerCountToRewardList"), (DisplayName, "displayName"), (SmallRule, "smallRule"),
       (MltData, "mltData"), (WinQualificationJson, "winQualificationJson"), (DifficultyLevel, "difficultyLevel"),
       (OwnerParams, "ownerParams"), (OwnerType, "ownerType"), (OwnerId, "ownerId"),
       (ResultCardTitle, "resultCardTitle"), (ResultCardSubtitle, "resultCardSubtitle"),
       (BattleSubCategory, "battleSubCategory"))

}

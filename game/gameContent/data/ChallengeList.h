/*
 * Describes quests as plain data: what is counted, the levels to reach with their rewards, and
 * where the quest is shown. ChallengeList is the root and holds the other records; its key, hero
 * texts and placement are optional, so code has to test for them before reading. Task and
 * redirection are kept as text, while the tournament and gift box types are real enums.
 */
#pragma once

#include "game/core/data/RewardsList.h"

namespace gameContent {

ENUM(ChallengeTask, wager, play, win, winstreak, primaryScore, secondaryScore, completeChallenge, dailyCheckIn, deposit,
     depositNTimes, invite, inviteXandDeposit, inviteandDepositX, xpPoint, xpLevel)
/// Where a quest's button leads.
ENUM(ChallengeRedirection, None, PGBottom, PGTop, ContestPvpBattle, ContestPvp, PGQuarnelPower, ContestQuarnelPower,
     PGTopSection, ContestStrellMode, PGStrellMode, ContestSpecialEvents, Tournament, ContestLiveEvents, Regular,
     Strell, LightningStrell, SpecialEvents, _1vs1, _1vsMany, Featured, LimitedTime, FreeRoll, Practice, Cash, Arena,
     NoAction, Store, Share, Profile, Leaderboard)
ENUM(TournamentType, all, bracketTournament, asyncPlay, syncPlay, asyncFFASinglePlayer, multiEntry,
     asyncFFAWithWinQualifier, singlePlay)
ENUM(GiftBoxType, silver, gold, none)

/// What a quest counts.
struct ChallengeKey {
    /// The name of a `ChallengeTask`, or one of the invite words of `ChallengeList`.
    Text challengeTask;
    Text cashFlag;
    Text tournamentNameId;
    // Optional because 0 can be a real index and must not stand for a missing one.
    std::optional<int32_t> secondaryScoreIndex;
    TournamentType tournamentType{};
    Text statPointType;
};
RECORD(ChallengeKey, challengeTask, cashFlag, tournamentNameId, secondaryScoreIndex, tournamentType, statPointType)

/// One level of a quest.
struct ChallengeLevelsList {
    /// The value to reach.
    int32_t parameter = 0;
    // Zero-initialised, whereas `none` comes last in the enum, so a level without a box has to say
    // so explicitly.
    GiftBoxType giftbox{};
    std::vector<RewardsList> rewardsList;
};
RECORD(ChallengeLevelsList, parameter, giftbox, rewardsList)

struct HeroChallengeData {
    Text heroChallengeTitle = "", heroChallengeDescription = "", heroChallengeColumnName = "";
};
RECORD(HeroChallengeData, heroChallengeTitle, heroChallengeDescription, heroChallengeColumnName)

/// Where and how a quest is shown.
struct ChallengeDetailsUIMetaDataDTO {
    std::vector<std::string> Labels;
    Text PlacementName, SectionName;
    int32_t Priority = 0;
    Text ImageUrl;
};
RECORD(ChallengeDetailsUIMetaDataDTO, Labels, PlacementName, SectionName, Priority, ImageUrl)

/// One quest.
struct ChallengeList {
    static constexpr const char* INVITE = "invite";
    // This and the next word have a capital A in "And", unlike the enumerators inviteXandDeposit
    // and inviteandDepositX. A case-sensitive comparison with the enum's names would therefore
    // miss them.
    static constexpr const char* INVITE_X_DEPOSIT = "inviteXAndDeposit";
    static constexpr const char* INVITE_DEPOSIT_X = "inviteAndDepositX";

    int32_t id = 0;
    Text challengeType, challengeName, challengeDescription;
    std::optional<ChallengeKey> challengeKey;
    Text eventName;
    bool heroChallenge = false;
    /// The name of a `ChallengeRedirection`.
    Text challengeRedirection;
    std::optional<int32_t> dailyChallengeId;
    std::vector<ChallengeLevelsList> challengeLevelsList;
    std::optional<HeroChallengeData> heroChallengeData;
    std::optional<ChallengeDetailsUIMetaDataDTO> ChallengesUiMetaData;
    // Optional one by one: a quest may have a start but no duration, and a missing time differs
    // from 0.
    std::optional<int64_t> startAt, duration, extraTimeBeforeStart, extraTimeAfterEnd;
};
// Fields are listed by name, so one added to the struct has to be added here too.
RECORD(ChallengeList, id, challengeType, challengeName, challengeDescription, challengeKey, eventName, heroChallenge,
       challengeRedirection, dailyChallengeId, challengeLevelsList, heroChallengeData, ChallengesUiMetaData, startAt,
       duration, extraTimeBeforeStart, extraTimeAfterEnd)

}

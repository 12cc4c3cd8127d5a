/*
 * Holds the typed form of the events document and finds what a rank earns in an event. A Welcome
 * holds one Data, which holds the events, and each event holds its reward tiers. The RECORD line
 * after each struct ties its members to their JSON names, so a new member has to be added in both
 * places. The types run from the innermost to the outermost because each is held by value and must
 * be complete before it is used. TierOf picks the tier for a rank, and CountPrizes builds on it.
 */
#pragma once
// The leaderboard's event as the server describes it. Of most fields the app makes no use.

#include <optional>
#include <vector>

#include "engine/data/Json.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace leaderboard {

// An amount together with its currency, as real rewards use it; virtual rewards and entry fees
// have a plain number called Amount instead.
struct Amount {
    int64_t AmountAmount = 0;
    Text Currency;
};
RECORD(Amount, (AmountAmount, "amount"), (Currency, "currency"))

struct RealReward {
    Amount WinningAmount, BonusAmount;
};
RECORD(RealReward, (WinningAmount, "winningAmount"), (BonusAmount, "bonusAmount"))

struct VirtualReward {
    // Inside this struct the name means this number and hides the type Amount above.
    int64_t Amount = 0;
    Text CurrencyType;
};
RECORD(VirtualReward, (Amount, "amount"), (CurrencyType, "currencyType"))

/// What each of some ranks earns; both ends are included.
struct ChallengeLeaderBoardEventDtoRewardList {
    int64_t MinRank = 0, MaxRank = 0;
    // The namespace is spelled out because the member has the same name as its type. The same
    // holds for the other members below that are written with leaderboard:: in front.
    std::optional<leaderboard::RealReward> RealReward;
    std::vector<VirtualReward> VirtualRewards;

    // A tier from 4 to 10 contains 4 and 10 but not 11. A tier for a single rank has both bounds
    // equal, and one whose minimum exceeds its maximum contains nothing.
    bool Contains(int64_t rank) const { return MinRank <= rank && rank <= MaxRank; }
};
RECORD(ChallengeLeaderBoardEventDtoRewardList, (MinRank, "minRank"), (MaxRank, "maxRank"), (RealReward, "realReward"),
       (VirtualRewards, "virtualRewards"))
using RewardTier = ChallengeLeaderBoardEventDtoRewardList;
using AdditionalParamsRewardList = RewardTier;

/// What is counted.
struct ChallengeKey {
    Text ChallengeTask, CashFlag, TournamentType;
    // These stay raw Json, so code that wants to use one must check for itself what it holds.
    Json TournamentNameId, SecondaryScoreIndex, SecondaryParameter, TournamentNameIdList, GameModeOnly;
};
RECORD(ChallengeKey, (ChallengeTask, "challengeTask"), (CashFlag, "cashFlag"), (TournamentNameId, "tournamentNameId"),
       (SecondaryScoreIndex, "secondaryScoreIndex"), (TournamentType, "tournamentType"),
       (SecondaryParameter, "secondaryParameter"), (TournamentNameIdList, "tournamentNameIdList"),
       (GameModeOnly, "gameModeOnly"))

struct EntryFee {
    int64_t Amount = 0;
    Text Currency;
    Json MaxBonusCutPercentage, MaxWinningsCutPercentage;
};
RECORD(EntryFee, (Amount, "amount"), (Currency, "currency"), (MaxBonusCutPercentage, "maxBonusCutPercentage"),
       (MaxWinningsCutPercentage, "maxWinningsCutPercentage"))

struct PlacementDataList {
    Text PlacementLocation, PrerequisiteJsonLogic;
    int64_t PlacementPriority = 0;
    bool ShowOnCollapse = false;
};
RECORD(PlacementDataList, (PlacementLocation, "placementLocation"), (PlacementPriority, "placementPriority"),
       (ShowOnCollapse, "showOnCollapse"), (PrerequisiteJsonLogic, "prerequisiteJsonLogic"))

struct RepetitionKeyValueMap {
    int64_t Start = 0, End = 0;
};
// Start and End are listed without a separate JSON name, unlike the members of the other records
// here.
RECORD(RepetitionKeyValueMap, Start, End)

struct Repetition {
    int64_t RepetitionId = 0;
    leaderboard::RepetitionKeyValueMap RepetitionKeyValueMap;
};
RECORD(Repetition, (RepetitionId, "repetitionId"), (RepetitionKeyValueMap, "repetitionKeyValueMap"))

/// What stands both in the event and in its additional parameters.
struct ChallengeTerms {
    Text DisplayName, WalletCurrency, GroupType, ChallengeName, ChallengeDescription, CdnIcon;
    /// "passive" for a challenge that nobody has to enter.
    Text EntryType;
    std::vector<Json> EntryFeeList;
    int64_t MaxEntries = 0, MinEntries = 0, Tier = 0;
    // Optional, so check that it is there before reading the task or the flag from it.
    std::optional<leaderboard::ChallengeKey> ChallengeKey;
    std::vector<RewardTier> RewardList;
    std::vector<leaderboard::PlacementDataList> PlacementDataList;
    bool HideEndTime = false, ShowOnCollapse = false;
};
RECORD(ChallengeTerms, (DisplayName, "displayName"), (WalletCurrency, "walletCurrency"), (GroupType, "groupType"),
       (ChallengeName, "challengeName"), (ChallengeDescription, "challengeDescription"), (CdnIcon, "cdnIcon"),
       (EntryType, "entryType"), (EntryFeeList, "entryFeeList"), (MaxEntries, "maxEntries"), (MinEntries, "minEntries"),
       (Tier, "tier"), (ChallengeKey, "challengeKey"), (RewardList, "rewardList"),
       (PlacementDataList, "placementDataList"), (HideEndTime, "hideEndTime"), (ShowOnCollapse, "showOnCollapse"))

struct AdditionalParams : ChallengeTerms {
    Json GameIdToGameDataMap, PlayerCountToRewardList, ForcedAsyncPlayerCount, ForcedAsyncMinPlayerCount, MltData;
    std::optional<leaderboard::EntryFee> EntryFee;
    std::vector<Json> VirtualEntryFees;
    Text ConfirmationPopupTitle, ConfirmationPopupText, ConfirmationCta, ConfirmationCtaSubtitle;
    Text WinScoreLogic, ImageUrl, EntryDescription, RetakeDescription;
    int64_t MatchMakingTime = 0, MaxMatchMakingDuration = 0, ResultDelayDuration = 0, MaxEntryCount = 0;
    bool IsFue = false, IsAsyncEnabled = false, AsyncBotMatchEnabled = false;
};
// Lists only the members added here; the shared ones are in the RECORD of ChallengeTerms, which is
// why the base is named as well.
RECORD_OF(AdditionalParams, ChallengeTerms, (GameIdToGameDataMap, "gameIdToGameDataMap"), (EntryFee, "entryFee"),
          (VirtualEntryFees, "virtualEntryFees"), (ConfirmationPopupTitle, "confirmationPopupTitle"),
          (ConfirmationPopupText, "confirmationPopupText"), (ConfirmationCta, "confirmationCTA"),
          (ConfirmationCtaSubtitle, "confirmationCTASubtitle"), (MatchMakingTime, "matchMakingTime"),
          (MaxMatchMakingDuration, "maxMatchMakingDuration"), (IsFue, "isFue"), (IsAsyncEnabled, "isAsyncEnabled"),
          (AsyncBotMatchEnabled, "asyncBotMatchEnabled"), (ForcedAsyncPlayerCount, "forcedAsyncPlayerCount"),
          (ForcedAsyncMinPlayerCount, "forcedAsyncMinPlayerCount"), (WinScoreLogic, "winScoreLogic"),
          (ResultDelayDuration, "resultDelayDuration"), (PlayerCountToRewardList, "playerCountToRewardList"),
          (MltData, "mltData"), (ImageUrl, "imageUrl"), (EntryDescription, "entryDescription"),
          (RetakeDescription, "retakeDescription"), (MaxEntryCount, "maxEntryCount"))

struct ChallengeLeaderBoardEventDto : ChallengeTerms {
    int64_t Id = 0, ExtraTimeBeforeStart = 0, ExtraTimeAfterEnd = 0;
    Text EventCategory, Description, JsonLogicFilters, AppId;
    /// The JSON text of a list whose first rule counts.
    Text UnlockLogic;
    /// The standings are asked for by it.
    Text ChallengeEventKey;
    Json GroupId, EventImage;
    std::vector<Text> EnabledCountryCodes;
    // Has a RewardList of its own, which TierOf and CountPrizes do not look at.
    std::optional<leaderboard::AdditionalParams> AdditionalParams;
    /// The times of a round come with its standings, not from these.
    std::vector<Repetition> Repetitions;
    bool ForceInvisible = false, IsLiveOrVisible = false;

    /// The first that contains the rank; null without one.
    const RewardTier* TierOf(int64_t rank) const {
        // The order of the list decides when tiers overlap: with 1 to 3 before 3 to 10, rank 3
        // gets the first. The result points into RewardList, so it must not be kept after the list
        // changes or the event is gone.
        for (const RewardTier& tier : RewardList)
            if (tier.Contains(rank)) return &tier;
        return nullptr;
    }
    // Counts kinds of prizes, not their amounts. A tier with a real reward and two virtual ones
    // gives 1 + 2 = 3, since has_value() adds as 0 or 1. A real reward counts even if its amounts
    // are 0, and a rank outside every tier gives 0.
    size_t CountPrizes(int64_t rank) const {
        const RewardTier* tier = TierOf(rank);
        return tier ? tier->RealReward.has_value() + tier->VirtualRewards.size() : 0;
    }
};
RECORD_OF(ChallengeLeaderBoardEventDto, ChallengeTerms, (EventCategory, "eventCategory"), (Id, "id"),
          (GroupId, "groupId"), (Description, "description"), (ExtraTimeBeforeStart, "extraTimeBeforeStart"),
          (ExtraTimeAfterEnd, "extraTimeAfterEnd"), (EnabledCountryCodes, "enabledCountryCodes"),
          (JsonLogicFilters, "jsonLogicFilters"), (UnlockLogic, "unlockLogic"), (AdditionalParams, "additionalParams"),
          (ForceInvisible, "forceInvisible"), (AppId, "appId"), (Repetitions, "repetitions"),
          (ChallengeEventKey, "challengeEventKey"), (EventImage, "eventImage"), (IsLiveOrVisible, "isLiveOrVisible"))

struct Data {
    // An event found in here is held by value, so a pointer to it lasts only until the vector
    // changes.
    std::vector<ChallengeLeaderBoardEventDto> ChallengeLeaderBoardEventDtos;
};
RECORD(Data, (ChallengeLeaderBoardEventDtos, "challengeLeaderBoardEventDtos"))

/// The document in which the events come.
struct Welcome {
    int64_t Version = 0;
    leaderboard::Data Data;
    Text DataCategory;
};
RECORD(Welcome, (Version, "version"), (Data, "data"), (DataCategory, "dataCategory"))

}

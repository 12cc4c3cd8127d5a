#pragma once

#include <memory>

#include "game/character/ItemList.h"
#include "game/character/filter/FilterSet.h"
#include "game/gameContent/data/BaseGameEvent.h"
#include "game/gameContent/data/BattleData.h"
#include "game/gameContent/data/EventCandidate.h"
#include "game/gameContent/data/EventLockData.h"
#include "game/gameContent/data/RangedReward.h"
#include "game/gameContent/data/TournamentPlayerCount.h"

namespace gameContent {

ENUM(TierEnum, Purple = 1, Green, Bronze, Silver, Gold)

/// An object of which the app reads nothing.
struct RulesText {};
inline void ListFields(const RecordOf<RulesText>*, RecordTable&) {}

/// An event that can be played: a battle, a single-player run or a tournament. The lobby, the battle and the screens
/// share one record, so each sees what the others change.
struct BattleEvent : BaseGameEvent {
    // What the rules of locks are searched for.
    static constexpr const char* MIN_XP_LEVEL = "minXpLevel";
    static constexpr const char* NFT_TRAIT = "nftTrait";
    static constexpr const char* MIN_CHARACTER_TIER = "minCharacterTier";
    static constexpr const char* CHAMP_GENERATION = "CHAMP_GENERATION";
    static constexpr const char* CHAMP_GRADE = "CHAMP_GRADE";
    static constexpr const char* GEAR_GRADE = "GEAR_GRADE";
    static constexpr const char* GEAR_LOCK = "GearLock";

    std::optional<bool> isFue;
    std::optional<bool> isAsyncEnabled;
    std::optional<bool> isSyncTournamentModeEnabled;
    /// In seconds.
    std::optional<int32_t> matchMakingTime;
    /// The players of one async group.
    std::optional<int32_t> forcedAsyncPlayerCount, forcedAsyncMinPlayerCount;
    Text eventTitle;
    std::optional<RulesText> rulesText;
    Text confirmationPopupTitle, confirmationPopupText, confirmationCTA, confirmationCTASubtitle;
    std::optional<int32_t> placementPriority;
    std::optional<int32_t> battleType;
    OrderedMap<std::string, EntryFee> playerCountToRealRewardMap;
    OrderedMap<std::string, std::vector<VirtualEntryFee>> playerCountToVirtualRewardMap;
    OrderedMap<int32_t, std::vector<RangedReward>> playerCountToRewardList;
    std::optional<BattleData> additionalParams;

    // Of this device only.

    std::optional<tournament::TournamentPlayerCount> PlayerCount;
    std::string TicketCurrencyType = "TICKET";
    bool IsDailyContest = false;
    engine::Event<> OnEntryFeeIndexChanged;
    std::optional<EventCountDetail> EventOccurenceDetail;
    std::vector<EventLockData> EventLockDataList;
    /// What the last check of the locks found, and the champs and gear that passed it.
    bool IsUnlocked = false;
    character::Items filteredCharacterModelInfoData, filteredGearInfoData;
    std::shared_ptr<inventory::FilterSet> gearFilterSet = std::make_shared<inventory::FilterSet>();

    // Kinds.

    bool isAsyncTournament() const { return isAsyncEnabled == true && forcedAsyncPlayerCount > 2; }
    bool IsSinglePlayerBattleEvent() const { return isAsyncEnabled == true && forcedAsyncPlayerCount == 1; }
    bool IsPvpMatch() const { return !isAsyncTournament() && !IsSinglePlayerBattleEvent(); }
    bool IsMultiEntryTournament() const { return isAsyncTournament() && entryFeeList.size() > 1; }
    TierEnum Tier() const { return tier.value_or(0) == 0 ? TierEnum::Green : TierEnum(*tier); }
    /// The occurrence that a match request names.
    int64_t GetStartTimeForLiveGameEvent() const;

    // Entries.

    void SetEventCountDetail(const EventCountDetail& eventCountDetail);
    /// It stays open to a player who has entered and has attempts left.
    bool IsTournamentFull() const;

    // Rewards. All are those of the first player count that is listed, whichever is asked for.

    const std::vector<RangedReward>& RewardList() const;
    bool IsCashRewardBattle() const;
    bool IsTicketRewardBattle() const;
    bool IsCoinRewardBattle() const;
    bool IsCryptoRewardBattle() const;
    /// Winnings and bonus of the ranges that have both.
    Decimal GetRealReward(int playerCount = 0) const;
    Decimal GetBonusReward() const;
    /// Of the first range; null when it has none.
    const std::vector<VirtualEntryFee>* GetVirtualReward(int playerCount = 0) const;
    Decimal GetRewardValue(int playerCount = 0) const;
    /// None without a real reward.
    Text GetRealCurrencyCode() const;
    std::string GetRewardCurrencyCode() const;
    // What all ranks win together.
    Decimal GetPrimaryTotalRewards() const;
    Decimal GetSecondaryTotalRewards() const;

    // Words and flags for analytics.

    std::string GetBattleType() const;
    /// None when neither the event nor the game names one.
    Text GetGameMode() const;
    int GetEntryFlag() const;
    int GetRewardFlag() const;
    int GetBiRewardFlag() const;
    Text GetBiEntryCurrency() const;
    std::string GetBiRewardCurrency() const;
    std::string GetSecondaryRewardCode() const;

    // Locks. Unlock logic that can't be read is logged, and keeps the event locked.

    /// Makes the conditions, once.
    void InitLockCondition();
    /// Empty without any.
    const Json::Array& GetUnlockLogic();
    /// Checks all conditions against what the player has now.
    bool CheckIfEventIsUnlocked();
    /// The same for any player, as the back end knows him.
    bool IsOpenTo(const EventCandidate& player);
    void ValidateUnlockCondition(EventLockData& item, const EventCandidate& player);
    /// Not started when its status was last asked, a condition not met, or the day's plays used up.
    bool IsEventLocked();

    /// The player's level; 1 when none is needed.
    int GetUnlockLevel();
    /// The champ's; 0 when none is needed.
    int GetCharacterUnlockLevel();
    bool isNFTLockedEvent() { return TypeOfNftRequired() != 0; }
    /// 2 for a genesis champ, 1 for any NFT, else 0.
    int TypeOfNftRequired();
    std::string GetNFTCategoryRequired();
    std::vector<std::string> GetNFTtraitRequired();
    /// Null when there is none.
    EventLockData* GetUnlockDataByLockType(LockType lockType);
    /// Of the first rule that contains the text; with `shouldUseExpression` the text is the rule.
    std::string GetOperationSymbolFromUnlockLogic(const std::string& unlockExpressionString, bool shouldUseExpression);
    /// "Or Lower", "Or Higher" or nothing.
    static std::string GetOperationStringForEventLock(std::string_view operationSymbol);
    static std::vector<std::string> GetKeysCollectionFromEventLock(const EventLockData& item);
    /// Throws for a rule without a number.
    static int GetValueFromEventLock(const EventLockData& item);
    bool IsChampLockAvailable() const;
    bool IsRequiredChampAvailableInInventory() const;
    bool AreRequiredGearsAvailableInInventory() const;
    /// Null when the event allows all gear.
    std::shared_ptr<inventory::FilterSet> GetGearFilterSet() const;
    const character::Items& GetFilteredCharacterList() const { return filteredCharacterModelInfoData; }
    const character::Items& GetFilteredGearDataList() const { return filteredGearInfoData; }
    /// Common is 0.
    static std::vector<int> GetIntRaritiesFromStringRarities(const std::vector<std::string>& rarities);
    /// Sorts them.
    static bool AreRaritiesConsecutive(std::vector<int>& rarities);

    // What the device keeps for each occurrence of a daily contest.

    /// The key of the number of plays, for `ReaderWriter::GetInt`.
    std::string DailyLimitId() const;
    std::string DailySessionId() const { return DailyLimitId() + "_Session"; }
    void SaveGameSessionData(std::string_view gameSession) const;
    std::string GetGameSessionList() const;
    void SaveWinAmount(Decimal amount) const;
    Decimal GetWinAmount() const;
    void ClearSavedData() const;

private:
    std::optional<Json::Array> unlockExpressionObj_;
    bool hasUnreadableLock_ = false;
};
RECORD_OF(BattleEvent, BaseGameEvent, isFue, isAsyncEnabled, isSyncTournamentModeEnabled, matchMakingTime,
          forcedAsyncPlayerCount, forcedAsyncMinPlayerCount, eventTitle, rulesText, confirmationPopupTitle,
          confirmationPopupText, confirmationCTA, confirmationCTASubtitle, placementPriority, battleType,
          playerCountToRealRewardMap, playerCountToVirtualRewardMap, playerCountToRewardList, additionalParams)

}

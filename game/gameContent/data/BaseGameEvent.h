#pragma once

#include "engine/data/OrderedMap.h"
#include "game/gameContent/data/EntryFee.h"
#include "game/gameContent/data/Event.h"
#include "game/gameContent/data/GameModeData.h"
#include "game/gameContent/data/GameModes.h"

namespace gameContent {

struct PlacementDataList {
    PlacementLocation placementLocation{};
    /// The lowest comes first.
    int32_t placementPriority = 0;
};
RECORD(PlacementDataList, placementLocation, placementPriority)

/// An event of one or more games, with its place in the lobby and its fees.
struct BaseGameEvent : model::Event {
    Text displayName;
    /// A tournament's subtitle.
    Text matchWinCriteria;
    /// How a tournament ranks its entries: "BEST", "total_wins".
    Text winScoreLogic;
    OrderedMap<std::string, OverridablePlatformGameModeData> gameIdToGameDataMap;
    std::vector<PlacementDataList> placementDataList;
    std::optional<int32_t> tier;
    /// In one occurrence; 0 for no limit.
    int32_t maxEntryCount = 0;
    bool isNoLimitOnAttempts = false;
    bool showOnCollapse = false;
    std::optional<bool> asyncBotMatchEnabled;
    std::optional<bool> hideEndTime;
    /// One step for each entry.
    std::vector<EntryFeeList> entryFeeList;
    /// How often the player has entered in this occurrence.
    int32_t entryFeeIndex = 0;

    bool IsPlacedAt(PlacementLocation location) const;
    bool IsDailyEvent() const { return IsPlacedAt(PlacementLocation::Daily); }
    bool IsSeasonalEvent() const { return IsPlacedAt(PlacementLocation::Seasonal); }
    bool IsMissionEvent() const { return IsPlacedAt(PlacementLocation::Mission); }

    // What the next entry costs. Without a limit, and after the last step, that is the first step.

    const EntryFeeList& CurrentStep() const;
    /// Null when it costs no real money.
    const EntryFee* entryFee() const;
    const std::vector<VirtualEntryFee>& virtualEntryFees() const { return CurrentStep().virtualAmountList; }
    /// Also for an amount of 0.
    bool IsRealCurrencyEntry() const;
    bool IsCryptoEntry() const;
    bool IsCashEntryBattle() const { return entryFee() != nullptr; }
    bool IsTicketEntryBattle() const;
    bool IsCoinEntryBattle() const;
    bool IsFreeBattle() const;
    /// Of the real fee, else of the first virtual one.
    Decimal GetFeeValue() const;
    /// None in the token build without a real fee.
    Text GetEntryCurrencyCode() const;

    int32_t GetAttemptsLeft() const;
    /// Always for an event without a limit, whose entries the server counts too.
    bool HasOpenFeeStep() const { return maxEntryCount == 0 || entryFeeIndex < std::ssize(entryFeeList); }
    bool MaxAttemptExpired() const { return maxEntryCount != 0 && entryFeeIndex >= maxEntryCount; }

protected:
    static bool HasTickets(const std::vector<VirtualEntryFee>& amounts);
    static bool HasCoins(const std::vector<VirtualEntryFee>& amounts);
    bool HasVirtualFee() const;
};
RECORD_OF(BaseGameEvent, model::Event, displayName, matchWinCriteria, winScoreLogic, gameIdToGameDataMap,
          placementDataList, tier, maxEntryCount, isNoLimitOnAttempts, showOnCollapse, asyncBotMatchEnabled,
          hideEndTime, entryFeeList)

}

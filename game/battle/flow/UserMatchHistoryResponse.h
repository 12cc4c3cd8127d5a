#pragma once

#include <optional>
#include <vector>

#include "game/battle/flow/UserPvpSessionSummary.h"

namespace profile {

/// One match that the player took part in.
struct UserMatchHistoryResponse {
    Text GameSessionId, SessionSubgroupId;
    /// Only a tournament's entry has one.
    Text BattleSessionGroupId;
    /// In milliseconds.
    std::optional<int64_t> Timestamp;
    int64_t CreatedAt = 0, UpdatedAt = 0, WatchedAds = 0;
    Text WinScoreLogic;
    std::optional<gameContent::EntryFee> EntryFee;
    std::vector<gameContent::VirtualEntryFee> VirtualEntryFees;
    std::vector<battle::UserPvpSessionSummary> UserSummaries;
    /// When a fee comes back for which nobody has played against him, in milliseconds.
    std::optional<int64_t> RefundTime;
    Text OwnerType, ResultCardTitle, ResultCardSubtitle, OwnerId;
    bool Completed = false;
    int64_t EventId = 0;

    bool IsRealCurrencyEntry() const { return EntryFee && EntryFee->AmountValue() > 0; }
    /// By the first summary, whoever's it is.
    bool IsAsyncPendingMatch() const;
    bool IsTournamentHistory() const { return BattleSessionGroupId != Text(); }
    /// The signed-in player's; null unless there is exactly one.
    const battle::UserPvpSessionSummary* SelfSummary() const;
};
RECORD(UserMatchHistoryResponse, GameSessionId, SessionSubgroupId, BattleSessionGroupId, Timestamp, CreatedAt,
       UpdatedAt, WatchedAds, WinScoreLogic, EntryFee, VirtualEntryFees, UserSummaries, RefundTime, OwnerType,
       ResultCardTitle, ResultCardSubtitle, OwnerId, Completed, EventId)

using MatchHistory = std::vector<UserMatchHistoryResponse>;

}

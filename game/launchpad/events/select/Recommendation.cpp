/*
 * Picks one event by going through three wishes in order of rank, testing each match for entry.
 */
#include "game/launchpad/events/select/Recommendation.h"

#include "game/gameContent/data/BattleEvent.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace launchpad {

using gameContent::BattleEvent;
using wallet_and_xp::WalletBalanceVerification;

namespace {

bool IsMission(const BattleEvent& event) { return event.IsMissionEvent(); }
// An event with a maxEntryCount of 0 doesn't count as a free try, even when it is free.
bool IsFreeTry(const BattleEvent& event) { return event.maxEntryCount >= 1 && event.IsFreeBattle(); }
bool IsAny(const BattleEvent&) { return true; }

/// The locks come last, since they take the longest.
bool CanEnter(BattleEvent& event) {
    if (event.GetEventStatus() != gameContent::EventDisplayStatus::live || event.MaxAttemptExpired() ||
        event.IsTournamentFull())
        return false;
    const gameContent::EntryFeeList& fee = event.CurrentStep();
    // Null stands for an event without a real-money fee; the virtual amounts are passed either
    // way.
    const gameContent::EntryFee* real = fee.realAmount ? &*fee.realAmount : nullptr;
    return WalletBalanceVerification::HasSufficientBalance(real, fee.virtualAmountList) &&
           event.CheckIfEventIsUnlocked();
}

}

std::shared_ptr<BattleEvent> RecommendedOf(const gameContent::EventList& events) {
    // Each wish searches the whole list before the next one. With a paid event, a free try and a
    // mission in this order, the mission wins; if it can't be entered, the free try does.
    for (auto isWanted : {&IsMission, &IsFreeTry, &IsAny})
        for (const auto& event : events)
            if (isWanted(*event) && CanEnter(*event)) return event;
    return nullptr;
}

}

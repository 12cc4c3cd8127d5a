/*
 * Answers where an event is placed and what the next entry to it costs. The questions about fees
 * go through CurrentStep, which picks one step by entryFeeIndex, so their answers can change as
 * soon as that index does. A step may hold a real fee and virtual ones, and GetFeeValue prefers
 * the real one.
 */
#include "game/gameContent/data/BaseGameEvent.h"

#include "game/core/configuration/GameConfigManager.h"

namespace gameContent {

bool BaseGameEvent::IsPlacedAt(PlacementLocation location) const {
    return std::ranges::count(placementDataList, location, &PlacementDataList::placementLocation) > 0;
}

// With a limit of 3 and two steps, the indexes 0 and 1 give their own steps and 2 gives the first
// again. A negative index becomes a huge size_t and so ends at the first step too. The static
// empty list gives an event without steps something to refer to.
const EntryFeeList& BaseGameEvent::CurrentStep() const {
    static const EntryFeeList free;
    if (entryFeeList.empty()) return free;
    auto index = static_cast<size_t>(entryFeeIndex);
    return entryFeeList[maxEntryCount != 0 && index < entryFeeList.size() ? index : 0];
}

// Points into the event's own list, so it must not be kept across a change of entryFeeList.
const EntryFee* BaseGameEvent::entryFee() const {
    const std::optional<EntryFee>& fee = CurrentStep().realAmount;
    return fee ? &*fee : nullptr;
}

bool BaseGameEvent::HasTickets(const std::vector<VirtualEntryFee>& amounts) {
    return std::ranges::any_of(amounts, [](const VirtualEntryFee& amount) {
        return amount.CurrencyType == GameConfigManager::Instance->GetTicketCurrency();
    });
}

// Looser than HasTickets: the type is put in upper case and only has to contain the configured
// code.
bool BaseGameEvent::HasCoins(const std::vector<VirtualEntryFee>& amounts) {
    return std::ranges::any_of(amounts, [](const VirtualEntryFee& amount) {
        return Contains(ToUpper(amount.CurrencyType), GameConfigManager::Instance->GetVirtualCurrency());
    });
}

bool BaseGameEvent::HasVirtualFee() const {
    return std::ranges::any_of(virtualEntryFees(), [](const VirtualEntryFee& fee) { return fee.AmountValue() > 0; });
}

bool BaseGameEvent::IsRealCurrencyEntry() const { return entryFee() && entryFee()->AmountValue() >= 0; }
bool BaseGameEvent::IsCryptoEntry() const {
    return IsRealCurrencyEntry() && GameConfigManager::Instance->IsCryptoApp();
}
bool BaseGameEvent::IsTicketEntryBattle() const { return HasTickets(virtualEntryFees()); }
bool BaseGameEvent::IsCoinEntryBattle() const { return HasCoins(virtualEntryFees()); }
// A real fee of 0 counts as free here, though IsRealCurrencyEntry is true for it as well.
bool BaseGameEvent::IsFreeBattle() const { return !(entryFee() && entryFee()->AmountValue() > 0) && !HasVirtualFee(); }

Decimal BaseGameEvent::GetFeeValue() const {
    if (entryFee()) return entryFee()->AmountValue();
    return virtualEntryFees().empty() ? 0 : virtualEntryFees().front().AmountValue();
}

Text BaseGameEvent::GetEntryCurrencyCode() const {
    if (entryFee() && !entryFee()->Currency.IsNone()) return entryFee()->Currency;
    return GameConfigManager::Instance->IsCryptoApp() ? Text() : Text(CommonConstants::USD_CURRENCY);
}

// With a limit of 3, an index of 5 leaves 0 attempts. An event without a limit gives 0 too, so
// MaxAttemptExpired is what tells the two apart.
int32_t BaseGameEvent::GetAttemptsLeft() const {
    return maxEntryCount <= 0 ? 0 : maxEntryCount - std::clamp(entryFeeIndex, 0, maxEntryCount);
}

}

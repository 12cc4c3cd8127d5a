/*
 * Formats fees for display, real money with its currency and virtual amounts without decimals; a
 * missing amount shows as zero.
 */
#include "game/gameContent/data/EntryFee.h"

#include "game/core/payment/CurrencyUtility.h"

namespace gameContent {

std::string EntryFee::GetFormattedAmount() const {
    return CurrencyUtility::GetCurrencyFormattedString(AmountValue(), Currency, true);
}

std::string VirtualEntryFee::GetFormattedAmount() const { return Fill("{0:N0}", AmountValue()); }

}

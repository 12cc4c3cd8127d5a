/*
 * Turns a price into rows that pair each cost with what the wallet holds of it. The balances are
 * read while the rows are built, so rows made earlier don't follow later changes of the wallet.
 */
#include "game/wallet_and_xp/fees/CostRows.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/text/IntExtensions.h"
#include "game/wallet_and_xp/Wallet.h"

namespace wallet_and_xp {

using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

constexpr int64_t AbbreviatedFrom = 1000;

std::string Short(Decimal amount) {
    // The cast drops the fraction, so 12.9 is shown as 12.
    return IntExtensions::FormatUsingAbbrevation(static_cast<int64_t>(amount.ToDouble()), AbbreviatedFrom);
}

/// There are no parts of coins or shards.
Decimal AmountOf(const RewardsList& cost) {
    Decimal amount = Decimal::From(cost.amount);
    // A cost of 10.7 coins becomes 10, and IsEnough compares with that 10.
    return cost.rewardType == RewardType::VirtualCurrency ? amount.Truncate() : amount;
}

std::optional<Decimal> Held(const RewardsList& cost, const Wallet& wallet) {
    if (cost.rewardType == RewardType::DepositCurrency &&
        EqualsIgnoreCase(cost.currencyCode, GameConfigManager::Instance->GetRealCurrencyCode()))
        return wallet.RealBalance();
    // Deposit money in another currency also ends here. No amount means that IsEnough is true, so
    // such a row never counts as lacking.
    if (cost.rewardType != RewardType::VirtualCurrency) return {};
    return wallet.AmountOf(cost.currencyType.Str());
}

}

std::string CostRow::AmountText() const {
    // Has to come before IsEnough, which is also true when nothing is held.
    if (!held) return "";
    return IsEnough() ? Short(amount) : Short(*held) + "/" + Short(amount);
}

std::vector<CostRow> CostRows(const gameContent::Costs* costs, const Wallet& wallet) {
    std::vector<CostRow> rows;
    if (!costs) return rows;
    for (const RewardsList& cost : *costs)
        rows.push_back({.type = cost.rewardType,
                        .currencyType = cost.currencyType,
                        .currencyCode = cost.currencyCode,
                        .amount = AmountOf(cost),
                        .held = Held(cost, wallet)});
    return rows;
}

}

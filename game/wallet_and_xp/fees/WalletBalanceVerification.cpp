/*
 * Compares prices with the balances in the Wallet singleton and deducts nothing. Two kinds of
 * price record are brought into one form, Cost, so that one test can run over either list. Where
 * callers also want the amounts, a second path finds the first coin, ticket or collectible line,
 * turns it into a PurchaseFee and checks it against its wallet. The public overloads combine these
 * two paths.
 */
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace wallet_and_xp {

using gameContent::Costs;
using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

std::string Coins() { return GameConfigManager::Instance->GetVirtualCurrency(); }
std::string Tickets() { return GameConfigManager::Instance->GetTicketCurrency(); }
std::string Money() { return GameConfigManager::Instance->GetRealCurrencyCode(); }

// Only the type is put in capitals, so the configured name must be in capitals to match. A longer
// type that merely contains the name counts too.
bool IsCoin(const std::string& type) { return Contains(ToUpper(type), Coins()); }
bool IsTicket(const std::string& type) { return Contains(ToUpper(type), Tickets()); }
bool IsCollectible(const std::string& type) { return CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(type); }

/// One line of a price, from whichever record.
struct Cost {
    RewardType type;
    std::string currencyCode, currencyType;
    double amount;

    // Not explicit, because the search in FirstFee takes a Cost and relies on each line being
    // converted to one.
    Cost(const RewardsList& line)
        : type(line.rewardType),
          currencyCode(line.currencyCode),
          currencyType(line.currencyType),
          amount(line.amount) {}
    Cost(const gameContent::Reward& line)
        : type(line.RewardType),
          currencyCode(line.CurrencyCode),
          currencyType(line.CurrencyType),
          amount(line.Amount) {}

    bool IsReal() const { return type == RewardType::DepositCurrency && EqualsIgnoreCase(currencyCode, Money()); }
    bool IsVirtual() const { return type == RewardType::VirtualCurrency; }
    bool IsCovered() const {
        // Both sides are floats so that an exact balance passes: 0.7 as a float is slightly less
        // than 0.7 as a double, and without the cast a price of 0.7 would be refused.
        if (IsReal()) return float(amount) <= Wallet::Instance()->RealBalance().ToFloat();
        // A line that is neither real nor virtual counts as covered, which includes deposit
        // currency under another code.
        return !IsVirtual() || amount <= Wallet::Instance()->AmountOf(currencyType);
    }
};

template <class Lines, class Check>
bool CheckCosts(const Lines& lines, Check passes) {
    // Stops at the first line that fails, and an empty list passes. std::invoke lets callers give
    // either a lambda or a member function such as IsCovered.
    return std::ranges::all_of(lines, [&](const auto& line) { return std::invoke(passes, Cost(line)); });
}

/// Its currency type is none when the list has no such fee.
PurchaseFee FirstFee(const Costs* costs, bool (*isWanted)(const std::string&)) {
    // This is the answer for a missing list or one without a match: sufficient, with no currency
    // type. Checked recognises "nothing to pay" by that missing type.
    PurchaseFee fee{.IsSufficientAmount = true, .FeeType = RewardType::VirtualCurrency, .CurrencyCode = Coins()};
    if (!costs) return fee;
    // Only the first matching line counts; later ones of the same kind are not added to it.
    auto found =
        std::ranges::find_if(*costs, [&](Cost cost) { return cost.IsVirtual() && isWanted(cost.currencyType); });
    if (found == costs->end()) return fee;
    fee.Amount = Decimal::From(found->amount);
    fee.CurrencyType = found->currencyType;
    return fee;
}

PurchaseFee Checked(PurchaseFee fee, const std::string& wallet, const char* tag, const std::string& kind) {
    // The wallet comes from the caller because a coin or ticket type may only contain the
    // configured name, while the balance is kept under the name itself. Without a fee the wallet
    // isn't read.
    fee.IsSufficientAmount = fee.CurrencyType.IsNone() || fee.Amount <= Wallet::Instance()->AmountOf(wallet);
    if (!fee.IsSufficientAmount) CustomLogger::Log(tag, "Low " + kind + " currency amount");
    return fee;
}

PurchaseFee CoinFee(const Costs* costs) {
    return Checked(FirstFee(costs, IsCoin), Coins(), "VerifyCoinBalance", "coin");
}

PurchaseFee TicketFee(const Costs* costs) {
    PurchaseFee fee = FirstFee(costs, IsTicket);
    // FirstFee fills in the values for coins, so the type and code are replaced here. The search
    // has already run and isn't affected.
    fee.FeeType = RewardType::Ticket;
    fee.CurrencyCode = GameConfigManager::Instance->GetTicketCurrencyCode();
    return Checked(fee, Tickets(), "VerifyTicketBalance", "ticket");
}

PurchaseFee CollectibleFee(const Costs* costs) {
    PurchaseFee fee = FirstFee(costs, IsCollectible);
    return Checked(fee, fee.CurrencyType, "VerifyCollectibleBalance", fee.CurrencyType + " collectible");
}

bool Tell(const PurchaseFee& fee, Decimal& amount) {
    // The amount is handed out even when the balance is too low, so a caller can still show the
    // price.
    amount = fee.Amount;
    return fee.IsSufficientAmount;
}

}

bool WalletBalanceVerification::HasSufficientBalance(const Costs* costList) {
    // A cost of 5 in a virtual currency without a wallet passes here, though IsCovered alone would
    // refuse it. A null list fails.
    return costList && CheckCosts(*costList, [](const Cost& cost) {
               return cost.IsCovered() ||
                      (cost.IsVirtual() && !Wallet::Instance()->GetVirtualWallet(cost.currencyType));
           });
}

bool WalletBalanceVerification::IsZeroBalance(const Costs* costList) {
    // A null list counts as zero here, unlike in the balance check above. Lines that are neither
    // real nor virtual don't count as a price.
    return !costList || CheckCosts(*costList, [](const Cost& cost) {
        return cost.amount == 0 || !(cost.IsReal() || cost.IsVirtual());
    });
}

bool WalletBalanceVerification::HasSufficientBalance(
    const gameContent::EntryFee* realEntryFee, const std::vector<gameContent::VirtualEntryFee>& virtualEntryFees) {
    const Wallet& wallet = *Wallet::Instance();
    if (realEntryFee && realEntryFee->AmountValue() > 0 && wallet.RealBalance() < realEntryFee->AmountValue())
        return false;
    return std::ranges::none_of(virtualEntryFees, [&](const gameContent::VirtualEntryFee& fee) {
        // A fee without an amount lacks nothing, so it can't block the purchase.
        auto lacks = [&](const std::string& type) { return fee.Amount && wallet.AmountOf(type) < *fee.Amount; };
        const std::string& type = fee.CurrencyType;
        // Coins and tickets are compared with the configured wallets, a collectible with the
        // wallet of its own type. A type that fits several kinds must satisfy each of them, and
        // one that fits none isn't checked.
        return (IsTicket(type) && lacks(Tickets())) || (IsCoin(type) && lacks(Coins())) ||
               (IsCollectible(type) && lacks(type));
    });
}

bool WalletBalanceVerification::VerifyCashBalance(const Costs* entryFees, Decimal& cashFee) {
    // Set before the null check, so the caller gets 0 even when the answer is false.
    cashFee = 0;
    if (!entryFees) return false;
    for (const RewardsList& line : *entryFees)
        if (Cost(line).IsReal()) cashFee = Decimal::From(line.amount);
    return HasSufficientBalance(entryFees);
}

bool WalletBalanceVerification::VerifyCoinBalance(const Costs* entryFees, Decimal& coinFee) {
    return Tell(CoinFee(entryFees), coinFee);
}

bool WalletBalanceVerification::VerifyTicketBalance(const Costs* entryFees, Decimal& ticketFee) {
    return Tell(TicketFee(entryFees), ticketFee);
}

bool WalletBalanceVerification::VerifyCollectibleBalance(const Costs* entryFees, Decimal& fee) {
    return Tell(CollectibleFee(entryFees), fee);
}

bool WalletBalanceVerification::HasSufficientBalance(const Costs* entryFees, Decimal& cashFee, Decimal& coinFee,
                                                     Decimal& ticketFee) {
    bool hasCash = VerifyCashBalance(entryFees, cashFee);
    bool hasCoins = VerifyCoinBalance(entryFees, coinFee);
    // The ticket check stands first, and the other two have already run, so && can't skip one and
    // leave its amount unset.
    return VerifyTicketBalance(entryFees, ticketFee) && hasCoins && hasCash;
}

bool WalletBalanceVerification::HasSufficientBalance(const Costs* entryFees, PurchaseFees& purchaseFees) {
    // The names bind by position to the fields of PurchaseFees and write straight into the
    // caller's object. Reordering those fields would swap the fees here without an error.
    auto& [cash, coins, tickets, collectible] = purchaseFees;
    cash = {.FeeType = RewardType::DepositCurrency, .CurrencyType = "", .CurrencyCode = Money()};
    cash.IsSufficientAmount = VerifyCashBalance(entryFees, cash.Amount);
    coins = CoinFee(entryFees);
    tickets = TicketFee(entryFees);
    collectible = CollectibleFee(entryFees);
    return cash.IsSufficientAmount && coins.IsSufficientAmount && tickets.IsSufficientAmount &&
           collectible.IsSufficientAmount;
}

bool WalletBalanceVerification::HasSufficientBalance(const std::vector<Reward>& rewardList) {
    // The span selects the overload below; passing the vector itself would call this function
    // again without end.
    return !rewardList.empty() && HasSufficientBalance(std::span(rewardList));
}

bool WalletBalanceVerification::HasSufficientBalance(std::span<const Reward> rewardList) {
    return CheckCosts(rewardList, &Cost::IsCovered);
}

bool WalletBalanceVerification::HasSufficientBalance(const Reward* costData, float cost) {
    if (!costData) return false;
    Cost line(*costData);
    // Game currencies count in whole units, so a cost of 9.7 becomes 9 and a balance of 9 covers
    // it. Real money keeps its fraction. The reward's own amount is replaced only in this copy.
    line.amount = line.IsVirtual() ? std::trunc(cost) : cost;
    return line.IsCovered();
}

}

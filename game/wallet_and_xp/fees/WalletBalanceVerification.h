#pragma once

#include <span>

#include "game/core/data/RewardsList.h"
#include "game/gameContent/data/EntryFee.h"

namespace wallet_and_xp {

/// What a purchase costs in one currency, and whether the player has that.
struct PurchaseFee {
    Decimal Amount;
    bool IsSufficientAmount = false;
    gameContent::RewardType FeeType{};
    Text CurrencyType, CurrencyCode;
};

struct PurchaseFees {
    PurchaseFee CashFee, CoinFee, TicketFee, CollectibleFee;
};

/// Whether the player's wallets cover a price. Null stands for a list that isn't known. Real money in another currency
/// than the app's is never checked, and a wallet that the player doesn't have is empty.
class WalletBalanceVerification {
public:
    using Costs = gameContent::Costs;
    using Reward = gameContent::Reward;

    /// This one skips a cost in one of the game's currencies for which there is no wallet.
    static bool HasSufficientBalance(const Costs* costList);
    static bool IsZeroBalance(const Costs* costList);
    /// Of the game's currencies only coins, tickets and collectibles are checked.
    static bool HasSufficientBalance(const gameContent::EntryFee* realEntryFee,
                                     const std::vector<gameContent::VirtualEntryFee>& virtualEntryFees);

    // These also tell the amounts: 0 for what the list doesn't ask for.

    /// Answers for the whole list.
    static bool VerifyCashBalance(const Costs* entryFees, Decimal& cashFee);
    static bool VerifyCoinBalance(const Costs* entryFees, Decimal& coinFee);
    static bool VerifyTicketBalance(const Costs* entryFees, Decimal& ticketFee);
    static bool VerifyCollectibleBalance(const Costs* entryFees, Decimal& fee);
    static bool HasSufficientBalance(const Costs* entryFees, Decimal& cashFee, Decimal& coinFee, Decimal& ticketFee);
    static bool HasSufficientBalance(const Costs* entryFees, PurchaseFees& purchaseFees);

    /// What has no price at all can't be bought.
    static bool HasSufficientBalance(const std::vector<Reward>& rewardList);
    /// Here an empty list costs nothing.
    static bool HasSufficientBalance(std::span<const Reward> rewardList);
    /// So much of the reward's currency.
    static bool HasSufficientBalance(const Reward* costData, float cost);
};

}

#pragma once

#include "game/backend/champs/Collections.h"
#include "game/backend/wallet/Wallets.h"
#include "game/rewards/LootBoxRewardData.h"

namespace backend {

class LootBoxes;
class RealTime;

/// Pays rewards of every kind: money, currencies, shards, boosts, chests, gear, champs and passes. His phone hears of
/// all.
class Treasury : public Service {
public:
    explicit Treasury(Backend& backend);

    /// Once for each user and reason.
    void Pay(const std::string& userId, const std::string& reason, const gameContent::Costs& rewards,
             const char* description);
    bool HasPaid(const std::string& userId, const std::string& reason) const {
        return wallets_.HasBooked(userId, reason);
    }
    /// Takes the price and pays the goods in one booking, once for each user and reason. False, and nothing happens,
    /// when he can't pay.
    bool Sell(const std::string& userId, const std::string& reason, const gameContent::Costs& price,
              const gameContent::Costs& goods);
    /// False, and nothing is taken, when he can't pay all of it. Passes go, too: their ids are added to the list.
    bool TakeFee(const std::string& userId, const std::string& reason, const gameContent::Costs& fee,
                 std::vector<std::string>* usedPasses = nullptr);

    bool HasTakenFee(const std::string& userId, const std::string& reason) const {
        return wallets_.HasTakenFee(userId, reason);
    }

    /// For a call whose fee he can't pay.
    static Refusal TooLittle() { return {400, "insufficient_balance", "You can't pay for this."}; }

    /// Throws when this file of the content promises an item or a chest that doesn't exist: the back end must not start
    /// with it, for whoever has earned such a reward could go no further.
    void Check(const char* file, const gameContent::Costs& rewards) const;

    /// As the lists of this class have them.
    static gameContent::Costs LinesOf(const std::vector<gameContent::Reward>& rewards);

private:
    /// On top of what is booked already.
    void Give(const std::string& userId, const std::string& reason, Booking booking, gameContent::Costs rewards,
              const char* description);
    /// What they hold joins the list.
    rewards::LootboxRewardLSResponseV2 OpenChests(gameContent::Costs& rewards) const;
    /// An item for one unit of this reward; null when it isn't one.
    Json ItemFor(const gameContent::RewardsList& reward) const;
    std::vector<std::string> FreePasses(const std::string& userId);

    Wallets& wallets_;
    Collections& collections_;
    ItemKinds& kinds_;
    LootBoxes& lootBoxes_;
    RealTime& realTime_;
};

}

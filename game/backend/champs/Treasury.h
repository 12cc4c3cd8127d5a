#pragma once

#include "game/backend/champs/Collections.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

class RealTime;

/// Pays rewards of every kind: money, currencies, shards, boosts, chests, gear, champs and passes. His phone hears of
/// all.
class Treasury : public Service {
public:
    explicit Treasury(Backend& backend);

    /// Once for each user and reason.
    void Pay(const std::string& userId, const std::string& reason, const gameContent::Costs& rewards,
             const char* description);
    /// False, and nothing is taken, when he can't pay all of it. Passes go, too: their ids are added to the list.
    bool TakeFee(const std::string& userId, const std::string& reason, const gameContent::Costs& fee,
                 std::vector<std::string>* usedPasses = nullptr);

    /// For a call whose fee he can't pay.
    static Refusal TooLittle() { return {400, "insufficient_balance", "You can't pay for this."}; }

    /// What these chests hold, by name: "backend/Chests.json", unless a test has others.
    Json chests;

private:
    void OpenChest(const std::string& userId, const std::string& reason, const gameContent::RewardsList& chest);
    /// An item for one unit of this reward; null when it isn't one.
    Json ItemFor(const gameContent::RewardsList& reward) const;
    std::vector<std::string> FreePasses(const std::string& userId);

    Wallets& wallets_;
    Collections& collections_;
    ItemKinds& kinds_;
    RealTime& realTime_;
};

}

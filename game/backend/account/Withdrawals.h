#pragma once

#include "game/backend/wallet/Wallets.h"

namespace backend {

/// Winnings that have left a wallet, for the support to pay out.
struct Withdrawal {
    int64_t time = 0;
    Decimal amount;
    Text withdrawTo, withdrawToId, emailId;
    /// It isn't known yet whether the wallet has given the amount. Such a one must not be paid.
    bool isPending = false;
};
RECORD(Withdrawal, time, amount, withdrawTo, withdrawToId, emailId, isPending)

/// Takes requests to be paid out: of winnings only, not below the least amount, and one a day.
class Withdrawals : public Service {
public:
    explicit Withdrawals(Backend& backend);

private:
    WebResponse Take(const Call& call);
    /// A pending request stands if the wallet has booked it, and else is dropped.
    void Settle(const std::string& userId);

    Wallets& wallets_;
    /// By user, the oldest first.
    StoredFile<OrderedMap<std::string, std::vector<Withdrawal>>> requests_{"withdrawals.json"};
};

}

#pragma once

#include "game/backend/wallet/Wallets.h"

namespace backend {

/// Winnings that have left a wallet, for the support to pay out.
struct Withdrawal {
    int64_t time = 0;
    Decimal amount;
    Text withdrawTo, withdrawToId, emailId;
};
RECORD(Withdrawal, time, amount, withdrawTo, withdrawToId, emailId)

/// Takes requests to be paid out: of winnings only, not below the least amount, and one a day.
class Withdrawals : public Service {
public:
    explicit Withdrawals(Backend& backend);

private:
    WebResponse Take(const Call& call);

    Wallets& wallets_;
    /// By user, the oldest first.
    Stored<std::vector<Withdrawal>> requests_{"withdrawals"};
};

}

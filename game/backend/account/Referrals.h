#pragma once

#include "game/authentication/ReferralRewards.h"
#include "game/backend/users/Accounts.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

/// A new user names who invited him, once, and both get what the shipped remote settings promise.
class Referrals : public Service {
public:
    explicit Referrals(Backend& backend);

private:
    WebResponse Enter(const Call& call);
    /// By his code or his user name; null when there is none.
    Account* FindOwner(const std::string& code);
    /// He is that user, or was invited by him, be it through others.
    bool GoesBackTo(const Account& account, const Account& user);

    Accounts& accounts_;
    Wallets& wallets_;
    authentication::ReferralRewards rewards_;
};

}

#pragma once

#include "game/authentication/ReferralRewards.h"
#include "game/backend/users/Accounts.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

/// A new user names who invited him, once, and both get what the shipped remote settings promise: he at once, his
/// inviter when he has a phone number, once for each number. Else anybody could invite guests that he has made up.
class Referrals : public Service {
public:
    explicit Referrals(Backend& backend);

private:
    WebResponse Enter(const Call& call);
    void PayInviterOf(const Account& invited);
    /// By his code or his user name; null when there is none.
    Account* FindOwner(const std::string& code);
    /// He is that user, or was invited by him, be it through others.
    bool GoesBackTo(const Account& account, const Account& user);

    Backend& backend_;
    Accounts& accounts_;
    Wallets& wallets_;
    authentication::ReferralRewards rewards_;
    /// Signatures of phone numbers. They outlive the numbers' accounts.
    Stored<bool> counted_{"invited_numbers"};
};

}

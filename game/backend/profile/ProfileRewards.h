#pragma once

#include "game/backend/users/Accounts.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

/// Pays what the shipped remote settings promise for a complete profile, once for each user.
class ProfileRewards : public Service {
public:
    explicit ProfileRewards(Backend& backend);

    void PayIfComplete(const authentication::User& user);

private:
    Wallets& wallets_;
    std::optional<wallet_and_xp::VirtualWallet> reward_;
    Stored<bool> paid_{"profile_rewards"};
};

}

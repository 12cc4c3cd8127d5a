#pragma once

#include "game/backend/wallet/Wallets.h"

namespace backend {

/// Sells boosts of experience and of coins, on the terms of the remote settings that ship with the app.
class Boosters : public Service {
public:
    explicit Boosters(Backend& backend);

private:
    WebResponse Sell(const Call& call);

    Wallets& wallets_;
    Json settings_;
};

}

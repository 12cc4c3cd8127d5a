#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"

namespace backend {

/// A user's money and level, each as the phone gets it.
struct Wallet {
    Json summary;
    Json xp;
};
RECORD(Wallet, summary, xp)

/// What every user has earned. He hears of it when he signs in.
class Wallets : public Service {
public:
    explicit Wallets(Backend& backend);

    /// A new user's is what "backend/NewWallet.json" says.
    Wallet& Of(const std::string& userId);
    void Save() { wallets_.Save(); }

private:
    Wallet first_;
    Stored<OrderedMap<std::string, Wallet>> wallets_{"wallets.json"};
};

}

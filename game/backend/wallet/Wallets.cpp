#include "game/backend/wallet/Wallets.h"

#include "game/backend/users/SignIn.h"

namespace backend {

Wallets::Wallets(Backend& backend) : first_(FromJson<Wallet>(Backend::ReadContent("backend/NewWallet.json"))) {
    backend.Get<SignIn>().AddToAnswer([this](const std::string& userId, Json& answer) {
        const Wallet& wallet = Of(userId);
        answer.Set("userWalletSummaryDto", wallet.summary).Set("userXPDto", wallet.xp);
    });
}

Wallet& Wallets::Of(const std::string& userId) {
    if (!wallets_->Contains(userId)) {
        ((*wallets_)[userId] = first_).xp.Set("userId", userId);
        Save();
    }
    return (*wallets_)[userId];
}

}

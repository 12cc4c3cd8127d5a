/*
 * Shows the amounts of tickets and coins in two pills, and hands out the same pills as the targets
 * for rewards that fly to the counter.
 */
#include "game/spinner/screen/SpinnerBalances.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace spinner {

using wallet_and_xp::WalletUtility;

namespace {

std::string Balance(const char* picture, const std::string& currency) {
    int32_t amount = wallet_and_xp::Wallet::Instance()->AmountOf(currency);
    return Fill("<sprite={0}> {1}", picture,
                WalletUtility::ConvertPrizeToString(amount, false, WalletUtility::USD_CURRENCY, false, true));
}

}

Ref<SpinnerBalances> SpinnerBalances::Make(SceneObject& row) {
    return row.Add<SpinnerBalances>([&](SpinnerBalances& balances) {
        balances.tickets = Pill(row, "");
        balances.coins = Pill(row, "");
    });
}

RewardCurrencyDestinations SpinnerBalances::Destinations() const {
    return {.VirtualCurrencyDestinationSceneObject = &coins->Owner(),
            .TicketDestinationSceneObject = &tickets->Owner()};
}

// Nothing is subscribed: both texts are read anew from the wallet in each late frame, so a credit
// shows without a call from whoever booked it. Make must have set both labels by then.
void SpinnerBalances::OnLateFrame() {
    coins->text = Balance("coin", GameConfigManager::Instance->GetVirtualCurrency());
    tickets->text = Balance("ticket", GameConfigManager::Instance->GetTicketCurrency());
}

}

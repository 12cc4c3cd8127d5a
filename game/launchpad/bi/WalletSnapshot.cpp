/*
 * Gathers the player's level and balances into numbered slots that other reports build on: Str11,
 * Str12, Int0 to Int4 and Float0. A report that adds its own values must keep clear of these or
 * mean to replace them.
 */
#include "game/launchpad/bi/WalletSnapshot.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"

namespace launchpad {

BiSlots WalletSnapshot() {
    const auto& wallet = *wallet_and_xp::Wallet::Instance();
    Ref<GameConfigManager> config = *GameConfigManager::Instance;
    // Str11 carries the key by which Int4 is looked up, so the two belong together.
    return {{{Str11, config->GetSeasonalCurrencyKey()}, {Str12, config->GetSeasonalCurrencyDisplayName()}},
            {{Int0, wallet_and_xp::XP::Level()},
             {Int1, wallet.AmountOf(config->GetVirtualCurrency())},
             {Int2, static_cast<int32_t>(wallet.GetTotalShardsBalance())},
             {Int3, wallet.AmountOf(config->GetTicketCurrency())},
             {Int4, wallet.AmountOf(config->GetSeasonalCurrencyKey())}},
            {{Float0, wallet.RealBalance().ToFloat()}}};
}

}

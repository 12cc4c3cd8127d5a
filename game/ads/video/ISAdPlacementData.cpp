/*
 * Gives analytics the earnings of a video and a snapshot of the player's balances.
 */
#include "game/ads/video/ISAdPlacementData.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/Wallet.h"

namespace ads {

float ISAdPlacementData::GetAdRevenue() const {
    // 0 when no impression has come or when it names no revenue.
    return impressionData ? static_cast<float>(impressionData->revenue.value_or(0)) : 0;
}

const FloatParams& ISAdPlacementData::GetWalletDataBeforeAdStarted() {
    // The first call fixes the amounts and later ones return them unchanged, so a reward paid in
    // between doesn't show. They are from before the video only if that first call was.
    if (storedWalletDataBi) return *storedWalletDataBi;
    const auto& wallet = *wallet_and_xp::Wallet::Instance();
    const GameConfigManager& config = **GameConfigManager::Instance;
    storedWalletDataBi = FloatParams{{Float4, static_cast<float>(wallet.AmountOf(config.GetVirtualCurrency()))},
                                     {Float5, static_cast<float>(wallet.AmountOf(config.GetSeasonalCurrencyKey()))},
                                     {Float6, static_cast<float>(wallet.GetTotalCollectableBalance())},
                                     {Float7, static_cast<float>(wallet.RealBalance().ToDouble())},
                                     {Float8, static_cast<float>(wallet.AmountOf(config.GetTicketCurrency()))}};
    return *storedWalletDataBi;
}

}

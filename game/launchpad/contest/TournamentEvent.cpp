/*
 * Writes a tournament card's player count and its prize pools. Cash goes to one of two texts,
 * depending on the kind of app, while tickets and coins are written in either case.
 */
#include "game/launchpad/contest/TournamentEvent.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace launchpad {

using wallet_and_xp::WalletUtility;

void TournamentEvent::UpdatePlayerCount() {
    // Without a forced count the text is emptied, so none is left from an earlier event.
    SetText(playerCount, eventData->forcedAsyncPlayerCount ? ToText(*eventData->forcedAsyncPlayerCount) : "");
}

void TournamentEvent::SetPriceAndBonusPool() {
    constexpr const char* Usd = WalletUtility::USD_CURRENCY;
    EventPrice::Pool pool = EventPrice::PrizePool(*eventData);
    if (eventData->IsCashRewardBattle() && GameConfigManager::Instance->IsCryptoApp()) {
        SetText(QelPrizeText, WalletUtility::ConvertPrizeToString(pool.cash, true, Usd, false, true));
    } else if (eventData->IsCashRewardBattle()) {
        // The bonus is part of the sum: 100 cash and 20 bonus show as 120, with the bonus mark
        // visible.
        SetText(prizePool,
                WalletUtility::ConvertPrizeToString(pool.cash + pool.bonus, true, pool.currency, true, true));
        SetVisible(bonusPrize, pool.bonus > 0);
    }
    SetText(ticketPrizePool, WalletUtility::ConvertPrizeToString(pool.tickets, false, Usd, true, true));
    SetText(virtualPrizePool, WalletUtility::ConvertPrizeToString(pool.coins, false, Usd, true, true));
    SetTimer();
}

}

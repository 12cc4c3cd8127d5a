/*
 * Adapts the shared card to contests: when its button can be tapped, how many players it shows and
 * which prizes. The overrides for status and fee run the base class first and then settle the
 * button.
 */
#include "game/launchpad/contest/ContestEvent.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace launchpad {

using wallet_and_xp::WalletUtility;

void ContestEvent::EventStatusChangesHandler(Status status, bool changed) {
    ContestTabEvent::EventStatusChangesHandler(status, changed);
    // While the result is pending the button stays as the base class left it.
    if (status != Status::resultPending)
        SetInteractable(playButton, status != Status::beforeStart && eventData->HasOpenFeeStep());
}

void ContestEvent::UpdateUIEntryFee() {
    ContestTabEvent::UpdateUIEntryFee();
    // Repeated here so that an update of the fee can't leave the button open before the start.
    if (eventData->eventDisplayStatus == Status::beforeStart) SetInteractable(playButton, false);
}

void ContestEvent::UpdatePlayerCount() {
    // The count never falls below 2: no value and 1 both give 2, while 5 gives 5.
    SetText(playerCount, ToText(std::max(eventData->forcedAsyncPlayerCount.value_or(2), 2)));
}

void ContestEvent::SetPriceAndBonusPool() {
    // Without rewards the prize texts are left as they are, but the timer is still set.
    if (!eventData->RewardList().empty()) {
        if (eventData->IsCashRewardBattle()) ShowCashPrize();
        SetText(ticketPrizePool, EventPrice::TicketPrize(*eventData).ToString());
        SetText(virtualPrizePool, EventPrice::CoinPrize(*eventData).ToString());
    }
    SetTimer();
}

void ContestEvent::ShowCashPrize() {
    // The crypto app returns from this branch, so prizePool and bonusPrize are not touched there.
    if (GameConfigManager::Instance->IsCryptoApp()) {
        Decimal prize = EventPrice::Normalize(eventData->GetRealReward(2));
        return SetText(QelPrizeText,
                       WalletUtility::ConvertPrizeToString(prize, true, WalletUtility::USD_CURRENCY, false, true));
    }
    SetText(prizePool, EventPrice::CashPrize(*eventData));
    SetVisible(bonusPrize, eventData->GetBonusReward() > 0);
}

}

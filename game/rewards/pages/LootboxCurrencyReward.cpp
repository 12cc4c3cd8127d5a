/*
 * Fills the card with the amount as text and, where the template has an icon, the picture that the
 * icon config loads.
 */
#include "game/rewards/pages/LootboxCurrencyReward.h"

#include "game/rewards/RewardHelper.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace rewards {

void LootboxCurrencyReward::PopulateRewardData() {
    amountText->text = RewardHelper::AmountText(rewardData.amount);
    if (currencyIcon) wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(rewardData, currencyIcon);
}

}

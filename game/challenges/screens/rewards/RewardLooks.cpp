/*
 * Holds the rules for how a reward's type, amount, time and sprite are presented, so that the
 * widgets agree on them.
 */
#include "game/challenges/screens/rewards/RewardLooks.h"

#include "game/challenges/SeasonRewardTypes.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace challenges {

using gameContent::RewardType;
using spinner::RewardsConfig;

bool IsMoney(RewardType type) { return type == RewardType::DepositCurrency || type == RewardType::BonusCurrency; }

bool IsMultiplier(RewardType type) { return SeasonRewardTypes{.rewardType = type}.IsMultiplier(); }

std::string MoneyText(float amount) {
    return Fill(GameConfigManager::Instance->IsCryptoApp() ? "{0}" : "${0}", amount);
}

// The duration is in seconds. The cast comes before the division, so 90 gives 1.5 and not 1.
float MinutesOf(const gameContent::RewardsList& reward) { return static_cast<float>(reward.duration) / 60; }

// A coin or ticket without a currency type is looked up as VirtualCurrency under the currency
// named in the configuration; anything else is looked up as given.
std::shared_ptr<Sprite> RewardSprite(RewardType type, const Text& currencyType, const Text& lootBoxName) {
    if (!currencyType.IsEmpty() || (type != RewardType::Ticket && type != RewardType::Coin))
        return RewardsConfig::SharedIcon(type, currencyType, lootBoxName);
    const auto& config = *GameConfigManager::Instance;
    std::string currency = type == RewardType::Ticket ? config->GetTicketCurrency() : config->GetVirtualCurrency();
    return RewardsConfig::SharedIcon(RewardType::VirtualCurrency, currency, lootBoxName);
}

}

/*
 * Sets the image's sprite according to the kind of currency, and does nothing without an image.
 * Most icons are read from the shared reward catalogue at once; the seasonal one is left to
 * `StaticDataUseCase`, which is given the image to fill.
 */
#include "game/wallet_and_xp/currency/LoadCurrencyIcon.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace launchpad {

using gameContent::RewardType;
using spinner::RewardsConfig;

void LoadCurrencyIcon::LoadIcon(CurrencyType type) {
    if (!currencyIcon) return;
    const GameConfigManager& config = **GameConfigManager::Instance;
    switch (type) {
        // Coins and tickets share one reward type, so the currency configured for each tells them
        // apart.
        case CurrencyType::VirtualCurrency:
            currencyIcon->sprite = RewardsConfig::SharedIcon(RewardType::VirtualCurrency, config.GetVirtualCurrency());
            break;
        case CurrencyType::RealCurrency:
            // Needs no currency, as `GetRewardIcon` answers this type with the real currency's
            // icon.
            currencyIcon->sprite = RewardsConfig::SharedIcon(RewardType::DepositCurrency);
            break;
        case CurrencyType::TicketCurrency:
            currencyIcon->sprite = RewardsConfig::SharedIcon(RewardType::VirtualCurrency, config.GetTicketCurrency());
            break;
        case CurrencyType::SeasonalCurrency:
            gameContent::StaticDataUseCase::Instance()->LoadSeasonalCurrencyIcon(currencyIcon);
            break;
        case CurrencyType::ShardCurrency:
            break;
    }
}

}

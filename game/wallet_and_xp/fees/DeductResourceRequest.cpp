/*
 * Builds a fee request from its parts, taking over the strings and rules by move. The trigger and
 * both flags aren't parameters: they start empty and false, and whoever makes the request sets
 * them afterwards.
 */
#include "game/wallet_and_xp/fees/DeductResourceRequest.h"

namespace wallet_and_xp {

DeductResourceRequest::DeductResourceRequest(ResourceType resourceType, Decimal deductAmount, float bonusWalletPercent,
                                             float winningWalletPercent, std::string currencyCode,
                                             std::vector<std::string> rules, std::string popUpColor)
    : resourceType(resourceType),
      deductAmount(deductAmount),
      bonusWalletPercent(bonusWalletPercent),
      winningWalletPercent(winningWalletPercent),
      currencyCode(std::move(currencyCode)),
      rules(std::move(rules)),
      popUpColor(std::move(popUpColor)) {}

}

#include "game/wallet_and_xp/fees/DeductResourceRequest.h"

#include "game/battle/flow/BattleSession.h"

namespace wallet_and_xp {

DeductResourceRequest::DeductResourceRequest(ResourceType resourceType,
                                             std::shared_ptr<battle::BattleSession> battleSession, Decimal deductAmount,
                                             float bonusWalletPercent, float winningWalletPercent,
                                             std::string currencyCode, std::vector<std::string> rules,
                                             std::string popUpColor)
    : battleSession(std::move(battleSession)),
      resourceType(resourceType),
      deductAmount(deductAmount),
      bonusWalletPercent(bonusWalletPercent),
      winningWalletPercent(winningWalletPercent),
      currencyCode(std::move(currencyCode)),
      rules(std::move(rules)),
      popUpColor(std::move(popUpColor)) {
    if (!this->battleSession || !this->battleSession->battleEvent) return;
    isTournamentType = this->battleSession->IsAsyncTournament();
    isRealCurrencyReward = this->battleSession->battleEvent->IsCashEntryBattle();
}

void DeductResourceRequest::SendInsufficientBalanceEvent() {}

void DeductResourceRequest::SendInRestrictedAreaEvent() {}

void DeductResourceRequest::SendAgeRequirementEvent(const std::string&, const std::string&) {}

}

#include "game/wallet_and_xp/fees/DeductResourceRequest.h"

#include "game/battle/bi/GameBattleBi.h"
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

void DeductResourceRequest::SendInsufficientBalanceEvent() {
    if (battleSession && !isTournamentType)
        battle::GameBattleBi().SendInsufficientBalance("", battleSession->battleBiData);
}

void DeductResourceRequest::SendInRestrictedAreaEvent() {
    if (!isTournamentType) battle::GameBattleBi().SendRestrictedRegion("");
}

void DeductResourceRequest::SendAgeRequirementEvent(const std::string& title, const std::string& message) {
    if (!isTournamentType) battle::GameBattleBi().SendAgeRequirementEvent("", title, message);
}

}

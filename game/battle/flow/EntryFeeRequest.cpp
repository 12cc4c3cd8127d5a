/*
 * Ties the fee of a match to its session, so that a failed deduction can be reported to analytics
 * with the battle's data. The constructor works out once whether the fee belongs to an async
 * tournament, and the three reporting methods stay silent if it does.
 */
#include "game/battle/flow/EntryFeeRequest.h"

#include "game/battle/bi/GameBattleBi.h"
#include "game/battle/flow/BattleSession.h"

namespace battle {

EntryFeeRequest::EntryFeeRequest(wallet_and_xp::ResourceType resourceType, std::shared_ptr<BattleSession> battleSession,
                                 Decimal deductAmount, float bonusWalletPercent, float winningWalletPercent,
                                 std::string currencyCode, std::vector<std::string> rules, std::string popUpColor)
    : DeductResourceRequest(resourceType, deductAmount, bonusWalletPercent, winningWalletPercent,
                            std::move(currencyCode), std::move(rules), std::move(popUpColor)),
      battleSession_(std::move(battleSession)) {
    // The parameter has been moved from by now, so the member has to be read. Without a session or
    // an event both flags keep the values that the base class gave them.
    if (!battleSession_ || !battleSession_->battleEvent) return;
    isTournamentType = battleSession_->IsAsyncTournament();
    isRealCurrencyReward = battleSession_->battleEvent->IsCashEntryBattle();
}

void EntryFeeRequest::SendInsufficientBalanceEvent() {
    // Only this report reads the session, hence the extra null check.
    if (battleSession_ && !isTournamentType) GameBattleBi().SendInsufficientBalance("", battleSession_->battleBiData);
}

void EntryFeeRequest::SendInRestrictedAreaEvent() {
    if (!isTournamentType) GameBattleBi().SendRestrictedRegion("");
}

void EntryFeeRequest::SendAgeRequirementEvent(const std::string& title, const std::string& message) {
    if (!isTournamentType) GameBattleBi().SendAgeRequirementEvent("", title, message);
}

}

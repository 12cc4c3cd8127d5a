/*
 * Declares a deduction request that also carries the battle session, from which it learns the kind
 * of match and takes the data for its reports. The base class holds the amounts and the texts, and
 * the overrides add the reporting.
 */
#pragma once

#include "game/wallet_and_xp/fees/DeductResourceRequest.h"

namespace battle {

class BattleSession;

/// The fee of a match, which reports why it wasn't taken. Tournaments report nothing.
class EntryFeeRequest : public wallet_and_xp::DeductResourceRequest {
public:
    EntryFeeRequest(wallet_and_xp::ResourceType resourceType, std::shared_ptr<BattleSession> battleSession,
                    Decimal deductAmount, float bonusWalletPercent, float winningWalletPercent,
                    std::string currencyCode, std::vector<std::string> rules = {}, std::string popUpColor = {});

    void SendInsufficientBalanceEvent() override;
    void SendInRestrictedAreaEvent() override;
    void SendAgeRequirementEvent(const std::string& title, const std::string& message) override;

private:
    // Shared, so the session lives at least as long as the request; may be null. Its data is read
    // at the time of the report, not copied when the request is made.
    std::shared_ptr<BattleSession> battleSession_;
};

}

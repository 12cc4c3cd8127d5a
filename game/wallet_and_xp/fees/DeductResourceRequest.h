#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Decimal.h"
#include "engine/data/Enum.h"
#include "game/Namespaces.h"
#include "game/wallet_and_xp/location/IDeductRequest.h"

namespace wallet_and_xp {

/// One of the game's own currencies, real money, or the token.
ENUM(ResourceType, key, money, qelCoin)

/// One row of the popup that shows how a fee is taken.
struct DeductData {
    std::string title, amount;
    ResourceType resourceType{};

    bool operator==(const DeductData&) const = default;
};

/// One fee of one match.
class DeductResourceRequest : public splash::IDeductRequest {
public:
    DeductResourceRequest(ResourceType resourceType, Decimal deductAmount, float bonusWalletPercent,
                          float winningWalletPercent, std::string currencyCode, std::vector<std::string> rules = {},
                          std::string popUpColor = {});

    ResourceType resourceType;
    Decimal deductAmount;
    /// How many percent of the fee bonus money and winnings may pay.
    float bonusWalletPercent, winningWalletPercent;
    /// For one of the game's own currencies its type.
    std::string currencyCode;
    std::string trigger;
    std::vector<std::string> rules;
    std::string popUpColor;
    bool isTournamentType = false;
    /// The event's fee is real money, whatever its prizes are.
    bool isRealCurrencyReward = false;

    // Whoever knows the match reports why its fee wasn't taken.
    virtual void SendInsufficientBalanceEvent() {}
    void SendInRestrictedAreaEvent() override {}
    void SendAgeRequirementEvent(const std::string& /*title*/, const std::string& /*message*/) override {}
};

using DeductRequests = std::vector<std::shared_ptr<DeductResourceRequest>>;

}

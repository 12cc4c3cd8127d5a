#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "game/bi/BiEvent.h"

namespace bi {

/// What players do while they add money. The first trigger of a deposit counts until a popup tells its outcome.
class DepositsBi : public BiEvent {
public:
    DepositsBi() : BiEvent("deposit_flow") {}
    static inline Global<DepositsBi> Instance;

    void SendClickEvent(const std::string& eventValue, const std::string& eventContext, const std::string& trigger,
                        const std::string& isFeatured, float amount);
    void SendPopupReceived(const std::string& popupName, const std::string& trigger, const std::string& reason,
                           float amount);
    void SendWatchAdEvent(const std::string& trigger);

    /// Answered by the wallet: deposit, winnings, bonus and balance under their keys, and the coins.
    static inline Global<Query<FloatParams>> WalletFigures;
    static inline Global<Query<int>> Coins;

private:
    std::string GetTriggerSource(const std::string& current);
    void SendWithMoney(float amount);

    std::string triggerSource_;
};

}

/*
 * Declares the sender of the "deposit_flow" events, which works on the parameter maps inherited
 * from BiEvent. Callers pass what they know of a click, popup or view, and the money comes from
 * the three static queries. A query without an answer counts as 0 or as no figures, so events go
 * out even then.
 */
#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "game/bi/BiEvent.h"
#include "game/core/payment/ProductCashItem.h"

namespace bi {

/// What players do while they add money. The first trigger of a deposit counts until a popup tells its outcome.
class DepositsBi : public BiEvent {
public:
    DepositsBi() : BiEvent("deposit_flow") {}
    static inline Global<DepositsBi> Instance;

    void SendClickEvent(const std::string& eventValue, const std::string& eventContext, const std::string& trigger,
                        const std::string& isFeatured, float amount);
    // Ends the deposit's trigger: it is forgotten once the event is sent.
    void SendPopupReceived(const std::string& popupName, const std::string& trigger, const std::string& reason,
                           float amount);
    void SendWatchAdEvent(const std::string& trigger);
    void SendViewOpenEvent(const std::string& viewname, const std::string& trigger);
    void SendViewOpenAddPaymentEvent(const ProductCashItem& item, bool isSavedCard, const std::string& viewname,
                                     const std::string& trigger);
    // Sends the two amounts given here in place of the wallet's figures.
    void SendStarterPackShownEvent(const std::string& eventType, const std::string& eventValue,
                                   const std::string& title, const std::string& text, float amount, float bonusAmount,
                                   const std::string& packType, const Text& context);
    void SendCancelEvent(const std::string& title, const std::string& text, float amount, float bonusAmount);
    // Forgets the trigger before sending, and the event doesn't name one.
    void SendCloseBiEvent();
    void ResetTriggerSource() { triggerSource_.clear(); }

    /// Answered by the wallet: deposit, winnings, bonus and balance under their keys, and the coins.
    static inline Global<Query<FloatParams>> WalletFigures;
    static inline Global<Query<int>> Coins;
    // Goes out as Float11 when a view opens or the flow is closed.
    static inline Global<Query<float>> StarterPackValue;

private:
    // Not a plain getter: the first call with a text stores it.
    std::string GetTriggerSource(const std::string& current);
    void SendWithMoney(float amount);

    // Empty while no deposit has named its trigger.
    std::string triggerSource_;
};

}

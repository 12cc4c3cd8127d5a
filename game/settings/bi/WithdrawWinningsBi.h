/*
 * Declares the event for payouts; the two static methods can also be asked for their state without
 * sending anything.
 */
#pragma once

#include "engine/app/Global.h"
#include "game/bi/BiEvent.h"

namespace settings {

/// A player has his winnings paid out, or tries to.
class WithdrawWinningsBi : public BiEvent {
public:
    WithdrawWinningsBi() : BiEvent("withdraw_winnings") {}
    static inline Global<WithdrawWinningsBi> Instance;

    // The caller supplies the threshold, whereas the winnings are read from the wallet at the
    // moment of sending.
    void SendOptionClicked(const Text& buttonName, const Text& trigger, float withdrawThreshold);
    void SendPopupReceived(const Text& popupName, const Text& trigger, const Text& viewButtons,
                           float withdrawThreshold);

    static bool isPaypalAdded();
    static FloatParams GetFloatData();

private:
    void SendWords(const StrParams& words, float withdrawThreshold);
};

}

#pragma once

#include "game/bi/BiEvent.h"

namespace settings {

/// A player looks through what went into and out of his cash wallet.
class TransactionsPanelBi : public BiEvent {
public:
    TransactionsPanelBi() : BiEvent("ledger") {}

    void SendViewOpenEvent(const Text& triggerSource, bool isEmpty, bool isOfferShown, int32_t loadedTransactions);
    void SendViewCloseEvent(bool isEmpty, int32_t loadedTransactions);
    void SendAddMoneyClickEvent(bool isEmpty, int32_t loadedTransactions, const Text& eventValue);
    void SendEventOnAdditionalTransactions(bool isEmpty, int32_t loadedTransactions);

private:
    void SendWords(const StrParams& words, bool isEmpty, int32_t loadedTransactions);
};

}

#pragma once

#include "game/backend/store/ReceiptCheck.h"

namespace backend {

/// Believes the receipts of `shop::FakeAppStore`. Anybody can write those: it is for tests and for this machine only.
class StandInReceipts : public ReceiptCheck {
public:
    std::optional<Payment> Check(const std::string& receipt) override;
};

}

#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/backend/store/ReceiptCheck.h"

namespace backend {

class Shop;

/// Whose a payment is, and what it has bought.
struct BookedPayment {
    std::string userId, productId;
};
RECORD(BookedPayment, userId, productId)

/// Hands out what was paid in the app store, once for each payment.
class StorePurchases : public Service {
public:
    explicit StorePurchases(Backend& backend);

    /// Until it has one, it accepts no receipt.
    void CheckReceiptsWith(std::unique_ptr<ReceiptCheck> check) { receipts_ = std::move(check); }

private:
    WebResponse Book(const Call& call);

    Shop& shop_;
    std::unique_ptr<ReceiptCheck> receipts_;
    /// By transaction.
    Stored<BookedPayment> payments_{"store_purchases"};
};

}

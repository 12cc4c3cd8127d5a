#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/backend/store/ReceiptCheck.h"

namespace backend {

class Seasons;
class Shop;

/// Whose a payment is, and the season whose pass it has bought.
struct BookedPayment {
    std::string userId, productId, season;
};
RECORD(BookedPayment, userId, productId, season)

/// Hands out what was paid in the app store, once for each payment. So far that is the season's pass.
class StorePurchases : public Service {
public:
    explicit StorePurchases(Backend& backend);

    /// Until it has one, it accepts no receipt.
    void CheckReceiptsWith(std::unique_ptr<ReceiptCheck> check) { receipts_ = std::move(check); }

private:
    WebResponse Book(const Call& call);
    bool IsPass(const std::string& productId) const;

    Shop& shop_;
    Seasons& seasons_;
    std::unique_ptr<ReceiptCheck> receipts_;
    /// By transaction.
    Stored<BookedPayment> payments_{"store_purchases"};
};

}

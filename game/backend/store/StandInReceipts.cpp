/*
 * Splits a receipt at white space into mark, product and transaction; a missing word or another
 * mark yields no payment, and further words are ignored.
 */
#include "game/backend/store/StandInReceipts.h"

#include <sstream>

#include "game/shop/store/FakeAppStore.h"

namespace backend {

std::optional<ReceiptCheck::Payment> StandInReceipts::Check(const std::string& receipt) {
    std::istringstream words(receipt);
    std::string mark;
    Payment payment;
    bool isWhole = static_cast<bool>(words >> mark >> payment.productId >> payment.transactionId);
    return isWhole && mark == shop::FakeAppStore::ReceiptMark ? std::optional(payment) : std::nullopt;
}

}

#pragma once

#include <optional>
#include <string>

namespace backend {

/// The outside service that tells whether the app store has issued a receipt.
class ReceiptCheck {
public:
    struct Payment {
        std::string productId, transactionId;
    };

    virtual ~ReceiptCheck() = default;
    /// None for one that it hasn't.
    virtual std::optional<Payment> Check(const std::string& receipt) = 0;
};

}

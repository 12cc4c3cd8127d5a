/*
 * Holds the data of one payment and lists its fields by name for RECORD, so a field added to the
 * struct needs its name there too.
 */
#pragma once

#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace settings {

/// Announces a payment by card.
struct PaymentIntentCreationRequest {
    Text purpose;
    std::vector<std::string> products;
    int32_t paymentAmount = 0;
    Text currency, paymentId, commercePlatform, deviceId;
};
RECORD(PaymentIntentCreationRequest, purpose, products, paymentAmount, currency, paymentId, commercePlatform, deviceId)

}

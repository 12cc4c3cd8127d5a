/*
 * Carries what a subscription needs as plain values until it is handed to the client.
 */
#pragma once

#include <string>
#include <vector>

#include "game/messaging/LSMessageConstants.h"

namespace engine {
// Declared here so that users of the item needn't include the streaming client.
struct StreamSubscription;
}

namespace messaging {

/// Describes one subscription.
struct MessageSubscriptionItem {
    std::string subscriptionMode;
    std::string itemName;
    // Takes the standard fields when the maker of the item names none.
    std::vector<std::string> subcriptionFields{LSMessageConstants::SUBSCRIPTION_FIELDS.begin(),
                                               LSMessageConstants::SUBSCRIPTION_FIELDS.end()};
    std::string dataAdapter;

    engine::StreamSubscription GetLSSubscriptionFromMessageSubscription() const;
};

}

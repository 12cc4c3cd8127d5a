/*
 * Copies an item's values into the client's own subscription type and leaves the listener for the
 * caller to set.
 */
#include "game/messaging/MessageSubscriptionItem.h"

#include "engine/stream/StreamingClient.h"

namespace messaging {

StreamSubscription MessageSubscriptionItem::GetLSSubscriptionFromMessageSubscription() const {
    return {.mode = subscriptionMode, .item = itemName, .fields = subcriptionFields, .dataAdapter = dataAdapter};
}

}

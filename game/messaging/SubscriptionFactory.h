/*
 * Builds items that share one mode and the default fields and differ in name and data adapter.
 */
#pragma once

#include "game/messaging/MessageSubscriptionItem.h"

namespace messaging {

/// The three kinds of subscription.
class SubscriptionFactory {
public:
    // App "7" and user "42" give "globalSession::7::42". For the other two kinds the caller brings
    // the finished name.
    static MessageSubscriptionItem GetGlobalSubscription(const std::string& appId, const std::string& userId) {
        return Make("globalSession::" + appId + "::" + userId, LSMessageConstants::GLOBAL_MESSAGING_ADAPTER);
    }
    static MessageSubscriptionItem GetMatchmakingSubscription(const std::string& itemName) {
        return Make(itemName, LSMessageConstants::MATCH_MAKING_ADAPTER);
    }
    static MessageSubscriptionItem GetGameSessionSubscription(const std::string& itemName) {
        return Make(itemName, LSMessageConstants::GAME_SESSION_ADAPTER);
    }

private:
    static MessageSubscriptionItem Make(const std::string& itemName, const char* dataAdapter) {
        // subcriptionFields is left out on purpose of the default: the item then fills it from
        // SUBSCRIPTION_FIELDS.
        return {.subscriptionMode = LSMessageConstants::SUBSCRIPTION_MODE_DISTINCT,
                .itemName = itemName,
                .dataAdapter = dataAdapter};
    }
};

}

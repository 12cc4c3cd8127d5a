#pragma once

#include <functional>

namespace core {

/// Asks the player whether the app may send notifications.
class ATTRequest {
public:
    /// `onDone` comes whatever the answer is, and at once when there is nothing to ask. It may be empty.
    static void RequestAppTrackingAuthorization(std::function<void()> onDone);
};

}

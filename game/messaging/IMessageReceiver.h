#pragma once

#include <string>

namespace messaging {

/// Gets the messages of one item, on the main thread.
class IMessageReceiver {
public:
    virtual ~IMessageReceiver() = default;
    /// Comes again on every fresh connection.
    virtual void OnSubscribedToItemName(const std::string& itemName) = 0;
    /// Only when the connection ends it, not when the app does.
    virtual void OnUnSubscribedFromItemName(const std::string& itemName) = 0;
    virtual void OnMessageReceived(const std::string& message) = 0;
};

}

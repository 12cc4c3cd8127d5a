#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/match/network/GenericGameMessage.h"

namespace match {

/// Hands a match's messages to those who registered for their type.
class GameMessageHandler {
public:
    /// Gets the message's time and data.
    using Handler = std::function<void(float, const std::string&)>;

    void AddMessageHandler(GenericGameMessageType type, Handler handler);
    /// In the order of registration. A machine never handles its own messages. What a handler throws stops the rest.
    void MessageReceived(const GenericGameMessage& message, uint64_t localClientId);
    /// Of the message that is being handled.
    uint64_t Sender() const { return sender_; }

private:
    std::map<GenericGameMessageType, std::vector<Handler>> messageHandlers_;
    uint64_t sender_ = 0;
};

}

/*
 * Keeps a list of handlers for each message type and runs the list that fits an arriving message.
 */
#include "game/match/network/GameMessageHandler.h"

namespace match {

void GameMessageHandler::AddMessageHandler(GenericGameMessageType type, Handler handler) {
    messageHandlers_[type].push_back(std::move(handler));
}

void GameMessageHandler::MessageReceived(const GenericGameMessage& message, uint64_t localClientId) {
    if (message.ClientId == localClientId) return;
    CustomLogger::Log(
        Fill("MessageReceived: {0}:: {1} : {2}", message.Time, EnumName(message.MessageType), message.MessageData));
    auto found = messageHandlers_.find(message.MessageType);
    if (found == messageHandlers_.end()) return;
    // Set before the handlers run, since they may ask Sender whose message it is. It keeps its
    // value afterwards.
    sender_ = message.ClientId;
    for (const Handler& handler : found->second) handler(message.Time, message.MessageData);
}

}

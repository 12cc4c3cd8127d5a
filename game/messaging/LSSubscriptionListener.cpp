/*
 * Turns the client's calls about one item into jobs for the main thread. News of subscribing,
 * unsubscribing and updates goes through Tell, which packs a log line, a method of the receiver
 * and its text into a job. The end of a snapshot and errors are just logged, on the calling
 * thread.
 */
#include "game/messaging/LSSubscriptionListener.h"

#include "game/common/threading/MainThreadDispatcher.h"

namespace messaging {

using namespace LSMessageConstants;

void LSSubscriptionListener::OnSubscription() {
    Tell(" onSubscription itemName " + itemName_, &IMessageReceiver::OnSubscribedToItemName, itemName_);
}

void LSSubscriptionListener::OnUnsubscription() {
    Tell(" onUnsubscription itemName " + itemName_, &IMessageReceiver::OnUnSubscribedFromItemName, itemName_);
}

void LSSubscriptionListener::OnItemUpdate(const Json& fields, bool) {
    // An update whose message field isn't text is dropped without a log line.
    if (!fields[MESSAGE_FIELD].IsText()) return;
    std::string message = fields[MESSAGE_FIELD].AsText();
    Tell(fmt::format("onItemUpdate itemName {}, message {}", itemName_, message), &IMessageReceiver::OnMessageReceived,
         message);
}

void LSSubscriptionListener::OnEndOfSnapshot() {
    CustomLogger::Log(LOG_TAG, fmt::format("onEndOfSnapshot:: {} 1", itemName_));
}

void LSSubscriptionListener::OnSubscriptionError(int code, const std::string& message) {
    CustomLogger::Log(LOG_TAG, fmt::format("onSubscriptionError:: {} {}", code, message));
}

void LSSubscriptionListener::Tell(std::string logLine, void (IMessageReceiver::*operation)(const std::string&),
                                  std::string text) const {
    // The job holds copies, not this listener, which may be gone before it runs.
    MainThreadDispatcher::AddJob(
        [handler = handler_, itemName = itemName_, logLine = std::move(logLine), operation, text = std::move(text)] {
            if (!handler) return;
            CustomLogger::Log(LOG_TAG, logLine);
            // If the item was removed in the meantime, the line is logged but nobody is told.
            if (Ref<IMessageReceiver> receiver = handler->GetMessageReceiver(itemName))
                WhileAlive(receiver, operation)(text);
        });
}

}

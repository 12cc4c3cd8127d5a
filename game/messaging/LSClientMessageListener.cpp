/*
 * Moves the outcome of a sent message to the main thread, where a failure is logged and one of the
 * two callbacks runs.
 */
#include "game/messaging/LSClientMessageListener.h"

#include "game/common/threading/MainThreadDispatcher.h"
#include "game/messaging/LSMessageConstants.h"

namespace messaging {

namespace {

// Processed has no entry and at() throws for a missing key, so the lookup must stay behind the
// test for failure.
const std::map<MessageOutcome, std::string_view> Failures = {{MessageOutcome::Aborted, "onAbort"},
                                                             {MessageOutcome::Denied, "onDeny"},
                                                             {MessageOutcome::Discarded, "onDiscarded"},
                                                             {MessageOutcome::Error, "onError"}};

}

// Both callbacks go along, so that what they hold ends on the main thread too.
void LSClientMessageListener::OnOutcome(MessageOutcome outcome, const std::string& message) {
    // The exchange empties both members at once, so a second outcome would find no callback to
    // run.
    MainThreadDispatcher::AddJob([outcome, message, completion = std::exchange(completionCallBack_, nullptr),
                                  failure = std::exchange(failureCallBack_, nullptr)] {
        bool failed = outcome != MessageOutcome::Processed;
        if (failed)
            CustomLogger::LogError(LSMessageConstants::LOG_TAG,
                                   fmt::format("Failed From {} {}", Failures.at(outcome), message));
        // Calling an empty std::function throws, hence the test.
        if (const auto& callBack = failed ? failure : completion) callBack();
    });
}

}

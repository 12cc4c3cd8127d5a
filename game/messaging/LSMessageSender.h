#pragma once

#include "engine/routine/Routine.h"
#include "engine/stream/StreamingClient.h"
#include "game/Namespaces.h"

namespace messaging {

/// Encrypts messages under the session key and sends them, at most one in 0.15 seconds.
class LSMessageSender : public Object {
public:
    explicit LSMessageSender(std::weak_ptr<StreamingClient> client) : client_(std::move(client)) {}

    Routine SendMessageWithWait(std::string jsonString, bool retryIfReconnecting, std::function<void()> successCallBack,
                                std::function<void()> failureCallBack);

private:
    std::weak_ptr<StreamingClient> client_;
};

}

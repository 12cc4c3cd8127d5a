#pragma once

#include "engine/event/Event.h"
#include "engine/routine/Routine.h"
#include "engine/stream/StreamingClient.h"
#include "game/Namespaces.h"

namespace messaging {

/// Encrypts messages under the session key and sends them, at most one in 0.15 seconds. None waits while the app is put
/// aside: a phone gives it no further frame.
class LSMessageSender : public Object {
public:
    explicit LSMessageSender(std::weak_ptr<StreamingClient> client);

    Routine SendMessageWithWait(std::string jsonString, bool retryIfReconnecting, std::function<void()> successCallBack,
                                std::function<void()> failureCallBack);

private:
    struct Letter;

    /// False when it can't be sent.
    bool Send(Letter& letter);
    void SendAll();

    std::weak_ptr<StreamingClient> client_;
    /// For their turn, in the order of their coming.
    std::vector<std::shared_ptr<Letter>> waiting_;
    bool isAside_ = false;
    Subscription pauses_;
};

}

#pragma once

#include <memory>

#include "engine/stream/StreamingClient.h"
#include "tests/support/TestBackend.h"

/// The real-time channel between the current app and a back end without sockets or threads: both ends are the real
/// ones, but frames travel only in `Step` and time is the phone's. So every run is the same.
class MemoryChannel {
public:
    /// The current app gets it whenever it makes a streaming client.
    explicit MemoryChannel(TestBackend& server);

    /// Carries what both sides have said. Without a network the line breaks, and none can be opened.
    void Step(bool isOnline);

    /// Every line that the phone has tried to open.
    std::vector<engine::StreamSettings> connects;

private:
    class Client;

    TestBackend& server_;
    std::shared_ptr<std::weak_ptr<Client>> client_ = std::make_shared<std::weak_ptr<Client>>();
    /// The server's end of the line that is open.
    std::shared_ptr<struct MemorySocket> socket_;
};

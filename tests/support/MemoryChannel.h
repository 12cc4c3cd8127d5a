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
    /// The server sees the line close, as it does when an app is killed.
    ~MemoryChannel();

    /// Carries what both sides have said. Without a network the line breaks, and none can be opened.
    void Step(bool isOnline);

    /// While set, an open line carries nothing and loses nothing: a slow server.
    bool isHeld = false;
    /// Every line that the phone has tried to open.
    std::vector<engine::StreamSettings> connects;

private:
    class Client;

    TestBackend& server_;
    std::shared_ptr<std::weak_ptr<Client>> client_ = std::make_shared<std::weak_ptr<Client>>();
    /// The server's end of the line that is open.
    std::shared_ptr<struct MemorySocket> socket_;
};

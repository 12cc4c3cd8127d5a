#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/stream/StreamListeners.h"
#include "engine/web/WebRequest.h"

namespace engine {

/// All that a connection needs, as a copy that another thread may keep.
struct StreamSettings {
    std::string serverAddress;
    std::string adapterSet;
    std::string user;
    /// Travel only in the request that opens a connection.
    WebHeaders headers;
    /// Takes the place of the ordinary validation.
    CertificateCheck checkCertificate;
    double heartbeatSeconds = 5;
    std::shared_ptr<IStreamLogger> logger;
};

struct StreamSubscription {
    std::string mode;
    std::string item;
    std::vector<std::string> fields;
    std::string dataAdapter;
    /// The item's last value comes first.
    bool snapshot = false;
    std::shared_ptr<ISubscriptionListener> listener;
};

struct StreamMessage {
    std::string text;
    /// The server processes the messages of one sequence in the order in which they were sent.
    std::string sequence;
    /// Without a connection it waits for one; otherwise it is aborted.
    bool waitForConnection = false;
    std::shared_ptr<IClientMessageListener> listener;
};

/// One publish/subscribe session with a real-time server. Every call returns at once. Subscriptions may be made at any
/// time and last across connections and servers.
class StreamingClient {
public:
    virtual ~StreamingClient() = default;

    virtual void SetListener(std::shared_ptr<IClientListener> listener) = 0;
    /// Unless it is disconnected, the client keeps the settings for its next attempt, and ends a pause before that one.
    virtual void Connect(StreamSettings settings) = 0;
    virtual void Disconnect() = 0;
    /// One subscription for each item; a second one is ignored.
    virtual void Subscribe(StreamSubscription subscription) = 0;
    /// Its listener isn't told.
    virtual void Unsubscribe(const std::string& item) = 0;
    virtual void Send(StreamMessage message) = 0;

    /// Makes the real one, unless a test has put its own here.
    static Global<std::function<std::shared_ptr<StreamingClient>()>> Make;
};

}

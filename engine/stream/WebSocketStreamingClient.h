#pragma once

#include <mutex>
#include <thread>

#include "engine/stream/StreamingClient.h"
#include "engine/web/WebSocket.h"

namespace engine {

class StreamProtocol;

/// The real streaming client: the protocol over a WebSocket, on one thread of its own. It keeps to the wall clock,
/// however fast the app's clock runs.
class WebSocketStreamingClient : public StreamingClient {
public:
    /// `now` answers seconds from any beginning, on the client's thread; tests bring their own.
    explicit WebSocketStreamingClient(std::function<double()> now = {});
    /// Carries out what it was told, then aborts the messages that are left.
    ~WebSocketStreamingClient() override;

    void SetListener(std::shared_ptr<IClientListener> listener) override;
    void Connect(StreamSettings settings) override;
    void Disconnect() override;
    void Subscribe(StreamSubscription subscription) override;
    void Unsubscribe(const std::string& item) override;
    void Send(StreamMessage message) override;

private:
    using Order = std::function<void(StreamProtocol&)>;

    void Post(Order order);
    std::vector<Order> TakeOrders();
    void Run(std::stop_token stop);

    std::function<double()> now_;
    WebSocket socket_;
    std::mutex mutex_;
    std::vector<Order> orders_;
    std::jthread thread_;
};

}

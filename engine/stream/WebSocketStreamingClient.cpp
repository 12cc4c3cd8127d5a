/*
 * Runs a StreamProtocol on a thread of its own, which alone touches it. Each public call wraps its
 * arguments in an order and queues it; the loop in Run passes the time to the protocol, carries
 * out the queued orders and then waits on the socket. SocketLine carries the protocol's actions to
 * the WebSocket, and the socket's callbacks bring its events back. The mutex guards only the order
 * queue.
 */
#include "engine/stream/WebSocketStreamingClient.h"

#include "engine/stream/StreamFrame.h"
#include "engine/stream/StreamProtocol.h"

namespace engine {

namespace {

constexpr double TickSeconds = 0.1;

double WallClock() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

class SocketLine : public StreamProtocol::Line {
public:
    explicit SocketLine(WebSocket& socket) : socket_(socket) {}

    void Open(const StreamSettings& settings) override {
        socket_.Open({settings.serverAddress, settings.headers, settings.checkCertificate, MaxStreamFrameBytes});
    }
    void Send(std::string frame) override { socket_.Send(std::move(frame)); }
    void Close() override { socket_.Close(); }

private:
    WebSocket& socket_;
};

}

// The thread uses the other members at once, so `thread_` must stay the last one declared: it
// starts after they exist and, as a jthread, is joined before they go.
WebSocketStreamingClient::WebSocketStreamingClient(std::function<double()> now)
    : now_(now ? std::move(now) : WallClock),
      thread_(App::Current().StartThread([this](std::stop_token stop) { Run(stop); })) {}

WebSocketStreamingClient::~WebSocketStreamingClient() {
    thread_.request_stop();
    socket_.Wake();
}

void WebSocketStreamingClient::SetListener(std::shared_ptr<IClientListener> listener) {
    Post([listener = std::move(listener)](StreamProtocol& protocol) { protocol.SetListener(listener); });
}

void WebSocketStreamingClient::Connect(StreamSettings settings) {
    Post([settings = std::move(settings)](StreamProtocol& protocol) { protocol.Connect(settings); });
}

void WebSocketStreamingClient::Disconnect() { Post(&StreamProtocol::Disconnect); }

void WebSocketStreamingClient::Subscribe(StreamSubscription subscription) {
    Post([subscription = std::move(subscription)](StreamProtocol& protocol) { protocol.Subscribe(subscription); });
}

void WebSocketStreamingClient::Unsubscribe(const std::string& item) {
    Post([item](StreamProtocol& protocol) { protocol.Unsubscribe(item); });
}

void WebSocketStreamingClient::Send(StreamMessage message) {
    Post([message = std::move(message)](StreamProtocol& protocol) { protocol.Send(message); });
}

void WebSocketStreamingClient::Post(Order order) {
    {
        std::lock_guard lock(mutex_);
        orders_.push_back(std::move(order));
    }
    socket_.Wake();
}

// Leaves an empty queue behind, so the orders run without the lock and a listener may post new
// ones meanwhile; these wait for the next round.
std::vector<WebSocketStreamingClient::Order> WebSocketStreamingClient::TakeOrders() {
    std::lock_guard lock(mutex_);
    return std::exchange(orders_, {});
}

void WebSocketStreamingClient::Run(std::stop_token stop) {
    SocketLine line(socket_);
    StreamProtocol protocol(line);
    socket_.onOpened = [&] { protocol.OnLineOpened(); };
    socket_.onFrame = [&](std::string_view text) { protocol.OnFrame(text); };
    socket_.onClosed = [&](int status, std::string_view reason) { protocol.OnLineClosed(status, reason); };
    while (true) {
        // Read before the orders are taken: what was posted before the stop request is then still
        // carried out in the last round.
        bool isLastRound = stop.stop_requested();
        protocol.AdvanceTo(now_());
        for (const Order& order : TakeOrders()) order(protocol);
        if (isLastRound) return socket_.Close();
        socket_.Wait(TickSeconds);
    }
}

}

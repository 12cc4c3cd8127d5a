#pragma once

#include <map>
#include <set>

#include "engine/stream/GrowingPause.h"
#include "engine/stream/StreamingClient.h"

namespace engine {

/// The client's side of the wire protocol, without sockets, clocks or threads: it is told what happens, and acts
/// through a line. Listeners are called inside these calls and must not call back.
class StreamProtocol : public StreamingClient {
public:
    /// Never calls back inside a call. After `Close` nothing more is heard of that socket.
    class Line {
    public:
        virtual ~Line() = default;
        virtual void Open(const StreamSettings& settings) = 0;
        virtual void Send(std::string frame) = 0;
        virtual void Close() = 0;
    };

    explicit StreamProtocol(Line& line) : line_(line) {}
    /// Aborts the messages that have no outcome yet.
    ~StreamProtocol() override;

    void SetListener(std::shared_ptr<IClientListener> listener) override { listener_ = std::move(listener); }
    void Connect(StreamSettings settings) override;
    void Disconnect() override;
    void Subscribe(StreamSubscription subscription) override;
    void Unsubscribe(const std::string& item) override;
    void Send(StreamMessage message) override;

    /// Seconds from any beginning.
    void AdvanceTo(double now);
    void OnLineOpened();
    void OnFrame(std::string_view text);
    /// The status is that of an HTTP answer that turned the socket down, else 0.
    void OnLineClosed(int httpStatus, std::string_view reason);

private:
    enum class State { Off, Opening, Open, Pausing };
    struct Item {
        enum class State { Asked, Subscribed, Refused };
        StreamSubscription subscription;
        State state = State::Asked;
    };
    struct Outgoing {
        StreamMessage message;
        std::string frame;
        bool sent = false;
    };

    void OpenLine();
    void KeepAlive();
    void Lose(std::string_view reason);
    void Stop();
    void ForgetConnection();
    void Report(const char* status);
    void AskFor(int64_t id, const StreamSubscription& subscription);
    void AskToDrop(int64_t id);
    static void Confirm(Item& item);
    Item* ItemOf(const Json& frame);

    void OnOpened(const Json& frame);
    void OnError(const Json& frame);
    void OnSubscribed(const Json& frame);
    void OnRefused(const Json& frame);
    void OnUnsubscribed(const Json& frame);
    void OnUpdate(const Json& frame);
    void OnSnapshotEnd(const Json& frame);
    void OnResult(const Json& frame);

    Line& line_;
    std::shared_ptr<IClientListener> listener_;
    StreamSettings settings_;
    State state_ = State::Off;
    std::string_view status_ = StreamStatus::Disconnected;

    /// The server's name for the connection; it outlives a lost socket.
    std::string connection_;
    int64_t lastUpdate_ = 0;

    int64_t lastId_ = 0;
    std::map<int64_t, Item> items_;
    std::set<int64_t> dropping_;
    std::map<int64_t, Outgoing> outgoing_;

    GrowingPause pause_;
    double now_ = 0, heardAt_ = 0, aliveAt_ = 0, retryAt_ = 0, forgetAt_ = 0;
};

}

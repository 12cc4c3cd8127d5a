#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/web/FairQueue.h"
#include "engine/web/WebRequest.h"
#include "engine/web/WebResponse.h"

namespace engine {

/// The server's end of a WebSocket, for the main thread. The server holds it, and its listeners, until it has ended.
/// Every call on one that has ended is harmless.
class ServerSocket {
public:
    virtual ~ServerSocket() = default;

    /// One of these two answers the opening request.
    virtual void Accept() = 0;
    virtual void Refuse(int status) = 0;

    /// A text frame. A peer that leaves too much unread loses its connection.
    virtual void Send(std::string text) = 0;
    /// Says good-bye after what has been sent.
    virtual void Close() = 0;
    /// Ends the connection without a word, as a lost network does.
    virtual void Cut() = 0;

    /// A binary frame, or one above the limit, ends the connection. Nothing more arrives after `Close` or `Cut`.
    std::function<void(const std::string& text)> onText;
    /// Once, in a later job, whoever ended it; also after a refusal. Not when the server itself goes.
    std::function<void()> onClosed;
};

/// Serves HTTPS and WebSocket. The network runs on a thread of its own; all listeners are called on the main thread of
/// the app that made the server, and none after the server has gone. A request's `url` is its path with the query.
class WebServer {
public:
    struct Settings {
        std::string address = "127.0.0.1";
        uint16_t port = 0;               // 0: any free one
        std::string certificate, key;    // PEM
        size_t largestMessage = 1 << 20; // of a request's body and of a frame
        size_t mostConnections = 1000;
        size_t mostFromAddress = 500; // phones of one carrier share theirs
        // Seconds of the wall clock:
        double timeForRequest = 10; // from its first byte to its last; the first one's begins with the connection
        double patience = 60;       // for a peer that says nothing more, or is slow to take an answer
        /// By which the `FairQueue` shares out the main thread.
        std::function<std::chrono::nanoseconds()> computed = FairQueue::TimeOfThread;
    };
    /// In each request: the address that it comes from, whatever it says itself. Of IPv6 the first half.
    static constexpr const char* PeerHeader = "X-Forwarded-For";
    /// May be called in a later frame. When its last copy goes uncalled, the answer is 500.
    using Respond = std::function<void(WebResponse)>;

    /// Throws `std::runtime_error` when it can't listen.
    explicit WebServer(const Settings& settings);
    ~WebServer();

    uint16_t Port() const;

    /// Who sends a request; empty when it doesn't prove that. When places run out, the oldest connection that has shown
    /// no such request, and has opened no socket, makes room for a new one. All connections of one sender share his
    /// place in the `FairQueue` for the main thread, as do all strangers at one address.
    std::function<std::string(const WebRequest&)> whoSends;
    /// Without a listener the answer is 404.
    std::function<void(const WebRequest&, Respond)> onRequest;
    std::function<void(const WebRequest&, std::shared_ptr<ServerSocket>)> onSocket;

private:
    class Network;
    std::shared_ptr<Network> network_;
};

}

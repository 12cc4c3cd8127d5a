#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/web/WebRequest.h"

namespace engine {

/// The client's end of a WebSocket over TLS, one connection after another. One thread uses it, and all work and all
/// callbacks happen inside its `Wait`. It has no time-outs.
class WebSocket {
public:
    struct Request {
        std::string url; // https
        WebHeaders headers;
        /// Takes the place of the ordinary validation, before anything is sent.
        CertificateCheck checkCertificate;
        /// A larger frame ends the connection.
        size_t maxFrameBytes;
    };

    std::function<void()> onOpened;
    std::function<void(std::string_view text)> onFrame;
    /// It has ended, or never began. The status is that of an HTTP answer that turned it down, else 0.
    std::function<void(int httpStatus, std::string_view reason)> onClosed;

    WebSocket();
    ~WebSocket();

    /// Closes the connection before it.
    void Open(Request request);
    /// Only after `onOpened`.
    void Send(std::string text);
    /// Nothing more is heard of this connection, not `onClosed` either.
    void Close();

    /// Returns when something has happened, or after so many seconds.
    void Wait(double seconds);
    /// Ends the present or next `Wait`. Any thread may call it.
    void Wake();

private:
    struct Loop;
    class Connection;
    std::unique_ptr<Loop> loop_;
    std::shared_ptr<Connection> connection_;
};

}

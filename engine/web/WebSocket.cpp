/*
 * Runs a client WebSocket over TLS as a chain of asynchronous steps: resolve, connect, TLS
 * handshake, certificate check, upgrade, then a read loop beside a queue of writes. The steps
 * advance inside `Wait`, which runs the handlers of the one `io_context`. A pending step holds a
 * shared pointer to its connection, so one that the owner has dropped lives on until its last
 * handler is gone. `closed_` is what keeps such a leftover from calling the owner.
 */
#include "engine/web/WebSocket.h"

#include "engine/web/TlsStream.h"
//
#include <boost/asio/connect.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <deque>

#include "engine/web/Url.h"

namespace engine {

namespace asio = boost::asio;
namespace websocket = boost::beast::websocket;
using Tcp = asio::ip::tcp;
using Failure = boost::system::error_code;

namespace {

// Hands the server's certificate in DER form to the caller's check. No certificate, a failed
// encoding and an exception from the check all count as a refusal, so nothing is thrown into the
// event loop.
bool Accepts(const CertificateCheck& check, SSL* tls) {
    unsigned char* bytes = nullptr;
    X509* certificate = SSL_get0_peer_certificate(tls);
    // With a null `bytes` OpenSSL allocates the buffer itself, hence the `OPENSSL_free` below. The
    // certificate is merely lent and must not be freed.
    int size = certificate ? i2d_X509(certificate, &bytes) : 0;
    if (size <= 0) return false;
    std::vector<uint8_t> der(bytes, bytes + size);
    OPENSSL_free(bytes);
    try {
        return check(der);
    } catch (...) {
        return false;
    }
}

// A line break inside a name or value would begin another header in the upgrade request. The
// length 3 is given because the set contains a NUL, at which a plain literal would end.
bool StaysOnItsLine(const WebHeaders::Field& field) {
    return (field.first + field.second).find_first_of(std::string_view("\r\n\0", 3)) == std::string::npos;
}

}

struct WebSocket::Loop {
    asio::ssl::context tls{asio::ssl::context::tls_client};
    bool knowsRoots = false;
    asio::io_context io{1};
    // Without this guard the context would stop once it ran out of work, and `Wait` would return
    // at once instead of waiting.
    asio::executor_work_guard<asio::io_context::executor_type> busy = asio::make_work_guard(io);
};

class WebSocket::Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(WebSocket& owner, Request request)
        : owner_(owner),
          request_(std::move(request)),
          resolver_(owner.loop_->io),
          stream_(owner.loop_->io, owner.loop_->tls, Tcp::socket(owner.loop_->io)) {}

    void Begin() {
        url_ = SplitUrl(request_.url);
        // Posted, not called directly, so that `onClosed` comes from within `Wait` and not from
        // within `Open`.
        if (url_.scheme != "https" || !std::ranges::all_of(request_.headers, StaysOnItsLine))
            return asio::post(owner_.loop_->io, [self = shared_from_this()] { self->Fail("Malformed request"); });
        resolver_.async_resolve(url_.host, url_.port, [self = shared_from_this()](Failure failure, auto places) {
            if (self->GoesOn(failure)) asio::async_connect(self->Socket(), places, self->Then(&Connection::Secure));
        });
    }

    // The front of the queue is the text being written, since the stream allows one write at a
    // time. Send A, B and C in a row: A makes the size 1 and starts a write, B and C wait, and
    // `Written` removes A and starts B.
    void Send(std::string text) {
        unsent_.push_back(std::move(text));
        if (unsent_.size() == 1) Write();
    }

    // The flag is set first. The cancelled steps still end, with an error, and `Fail` then finds
    // `closed_` and stays silent.
    void Close() {
        closed_ = true;
        Failure ignored;
        resolver_.cancel();
        Socket().close(ignored);
    }

private:
    /// One type for the end of every step, so that the library's templates are made only once.
    struct Step {
        std::shared_ptr<Connection> self;
        void (Connection::*next)();

        void operator()(Failure failure, auto&&...) const {
            if (self->GoesOn(failure)) (*self.*next)();
        }
    };
    Step Then(void (Connection::*next)()) { return {shared_from_this(), next}; }

    Tcp::socket& Socket() { return stream_.next_layer().Socket(); }
    SSL* Tls() { return static_cast<SSL*>(stream_.next_layer().Native()); }

    // Reports a failure and tells whether the next step may run. `Fail` sets `closed_`, so the one
    // return value covers both a fresh failure and an earlier `Close`. A declined upgrade passes
    // on its HTTP status, such as 403.
    bool GoesOn(Failure failure) {
        if (failure == websocket::error::upgrade_declined)
            Fail(failure.message(), answer_.result_int());
        else if (failure)
            Fail(failure.message());
        return !closed_;
    }

    void Fail(std::string_view reason, int httpStatus = 0) {
        if (closed_) return;
        // Closed before the owner hears of it, so a callback that calls `Open` or `Close` meets a
        // finished connection, and no second `onClosed` can follow.
        Close();
        owner_.onClosed(httpStatus, reason);
    }

    void Secure() {
        Failure ignored;
        Socket().set_option(Tcp::no_delay(true), ignored);
        // Names the host in the handshake, so that a server with several certificates can choose
        // the right one.
        SSL_set_tlsext_host_name(Tls(), url_.host.c_str());
        // Ordinary validation needs both calls: the first makes an untrusted chain fail the
        // handshake, the second also demands that the certificate bears this host's name. With a
        // check of the caller's own, `Upgrade` decides instead.
        if (!request_.checkCertificate) {
            SSL_set_verify(Tls(), SSL_VERIFY_PEER, nullptr);
            if (SSL_set1_host(Tls(), url_.host.c_str()) != 1) return Fail("Malformed request");
        }
        stream_.next_layer().Handshake(boost::beast::role_type::client, Then(&Connection::Upgrade));
    }

    void Upgrade() {
        // Stands between the TLS handshake and the upgrade, so a refused server never receives the
        // request's headers.
        if (request_.checkCertificate && !Accepts(request_.checkCertificate, Tls()))
            return Fail("The server's certificate was refused");
        stream_.read_message_max(request_.maxFrameBytes);
        // The stream belongs to this object, so the bare `this` stays valid; a shared pointer kept
        // in it would be a cycle. `set` replaces, so of two headers with the same name the last
        // one counts.
        stream_.set_option(websocket::stream_base::decorator([this](websocket::request_type& request) {
            request.erase(boost::beast::http::field::user_agent);
            for (const auto& [name, value] : request_.headers) request.set(name, value);
        }));
        stream_.async_handshake(answer_, url_.host + ":" + url_.port, url_.target, Then(&Connection::Opened));
    }

    void Opened() {
        // Reading is under way before the owner is told, so a `Close` inside `onOpened` cancels it
        // like any other step.
        Read();
        owner_.onOpened();
    }

    void Read() { stream_.async_read(incoming_, Then(&Connection::Deliver)); }

    void Deliver() {
        // The view points into `incoming_` and ends with the callback. The owner must copy what it
        // wants to keep, and may close the connection here, hence the check before the next read.
        owner_.onFrame({static_cast<const char*>(incoming_.data().data()), incoming_.size()});
        incoming_.clear();
        if (!closed_) Read();
    }

    // The buffer refers to the queued string without copying it, so the string must stay in place
    // until `Written`. Appending to a deque does not move its elements.
    void Write() { stream_.async_write(asio::buffer(unsent_.front()), Then(&Connection::Written)); }

    void Written() {
        unsent_.pop_front();
        if (!unsent_.empty()) Write();
    }

    WebSocket& owner_;
    Request request_;
    UrlParts url_;
    Tcp::resolver resolver_;
    websocket::stream<TlsStream, false> stream_;
    websocket::response_type answer_;
    boost::beast::flat_buffer incoming_;
    std::deque<std::string> unsent_;
    bool closed_ = false;
};

WebSocket::WebSocket() : loop_(std::make_unique<Loop>()) {
    SSL_CTX_set_min_proto_version(loop_->tls.native_handle(), TLS1_2_VERSION);
}

// Handlers still pending go down with the loop without being run, so none can reach the dead
// owner.
WebSocket::~WebSocket() { Close(); }

void WebSocket::Open(Request request) {
    Close();
    // Reading the system's authorities takes longer than connecting, and a pinned key needs none.
    if (!request.checkCertificate && !std::exchange(loop_->knowsRoots, true))
        SSL_CTX_set_default_verify_paths(loop_->tls.native_handle());
    // `Begin` uses `shared_from_this`, which works only once a shared pointer owns the object.
    // That is why the constructor does not start anything.
    connection_ = std::make_shared<Connection>(*this, std::move(request));
    connection_->Begin();
}

void WebSocket::Send(std::string text) {
    if (connection_) connection_->Send(std::move(text));
}

void WebSocket::Close() {
    if (auto connection = std::exchange(connection_, nullptr)) connection->Close();
}

void WebSocket::Wait(double seconds) {
    loop_->io.run_one_for(
        std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::duration<double>(seconds)));
}

void WebSocket::Wake() {
    // The empty handler counts as the one that `Wait` runs. If nobody is waiting, it stays queued
    // and ends the next `Wait`.
    asio::post(loop_->io, [] {});
}

}

/*
 * Serves HTTP requests and WebSockets over TLS, with Boost.Asio and Beast on a network thread and
 * the listeners on the app's main thread. A Connection reads a request and posts it to Receive,
 * which finds its sender and puts the work in that sender's queue; a callback in each frame runs
 * the queue. Answers and socket calls travel back through ToConnection. A Socket is the main
 * thread's half of a Connection and stays until OnClosed has run. Start must follow construction,
 * and Stop must come before the network is destroyed.
 */
#include "engine/web/WebServer.h"

#include "engine/web/TlsStream.h"
//
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <deque>

namespace engine {

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using Failure = beast::error_code;
using ConnectionId = uint64_t;

/// So many frames of a socket may wait for the main thread, and so many of the largest ones for the peer.
constexpr size_t Backlog = 8;
/// What one that waits for the peer costs beside its text.
constexpr size_t FrameCost = 256;
/// As much of a request as is read to see that it has begun.
constexpr size_t FirstBytes = 4096;
/// For what they ask, in each of the app's frames.
constexpr std::chrono::milliseconds TimeForPeers{20};

template <class View>
std::string Copy(View view) {
    return {view.data(), view.size()};
}

WebRequest ToRequest(const http::request<http::string_body>& message, const asio::ip::address& peer) {
    WebRequest request{.method = Copy(message.method_string()), .url = Copy(message.target()), .body = message.body()};
    for (const auto& field : message) request.headers.Add(Copy(field.name_string()), Copy(field.value()));
    // Set comes after the loop, so it replaces the first field of that name that the peer sent,
    // the one that Find returns.
    request.headers.Set(WebServer::PeerHeader, peer.to_string());
    return request;
}

/// What one address may do is counted by this. With IPv6 a single line has 2^64 addresses, so they count as one.
asio::ip::address LineOf(const asio::ip::address& peer) {
    if (peer.is_v4()) return peer;
    // Mapped IPv4 addresses all begin with eight zero bytes, so without this step they would count
    // as one address below.
    if (peer.to_v6().is_v4_mapped()) return asio::ip::make_address_v4(asio::ip::v4_mapped, peer.to_v6());
    auto bytes = peer.to_v6().to_bytes();
    std::fill(bytes.begin() + 8, bytes.end(), 0);
    return asio::ip::address_v6(bytes);
}

std::string HeadOf(const WebResponse& response, bool keepAlive) {
    std::string head = fmt::format("HTTP/1.1 {} {}\r\n", response.status,
                                   Copy(http::obsolete_reason(http::int_to_status(response.status))));
    // A field with a line break is left out, as it could otherwise end its line and add fields of
    // its own.
    for (const auto& [name, value] : response.headers)
        if ((name + value).find_first_of("\r\n") == std::string::npos) head += name + ": " + value + "\r\n";
    if (!keepAlive) head += "Connection: close\r\n";
    return head + fmt::format("Content-Length: {}\r\n\r\n", response.body.size());
}

}

/// The two threads share nothing: they post work to each other, and name connections by their ids.
class WebServer::Network : public std::enable_shared_from_this<Network> {
public:
    Network(WebServer& owner, const Settings& settings);
    void Start();
    void Stop();

    uint16_t port = 0;

private:
    class Connection;
    class Socket;
    class Answer;

    void Listen();
    bool MakeRoomFor(const asio::ip::address& peer);
    void ToMain(std::function<void(Network&)> work);
    /// From the main thread; nothing happens when the server or the connection has gone.
    static void ToConnection(const std::weak_ptr<Network>& network, ConnectionId id,
                             std::function<void(Connection&)> work);

    // On the main thread.
    void Receive(ConnectionId id, bool isSocket, std::string sender, const WebRequest& request);
    /// For its sender's turn.
    void Queue(const std::string& sender, std::function<void()> work);
    const std::string& SenderOf(ConnectionId socket) const;
    std::string AskWhoSends(ConnectionId id, const WebRequest& request);
    void OnRequest(ConnectionId id, const WebRequest& request);
    void OnSocket(ConnectionId id, const WebRequest& request);
    void OnText(ConnectionId id, const std::string& text);
    void OnClosed(ConnectionId id);
    // Main thread only. Null once Stop has run, and checked before posted or queued work runs.
    WebServer* owner_;
    // An entry lasts from Receive to OnClosed, so it outlives the connection while its frames
    // still wait in the queue.
    std::map<ConnectionId, std::shared_ptr<Socket>> sockets_;
    FairQueue queue_;

    App& app_ = App::Current();
    const Settings settings_;
    asio::ssl::context tls_{asio::ssl::context::tls_server};
    asio::io_context io_{1};
    tcp::acceptor acceptor_{io_};
    asio::steady_timer pause_{io_};
    // Used on the network thread. Ids rise, so the map runs from the oldest connection to the
    // newest, which MakeRoomFor relies on.
    std::map<ConnectionId, std::shared_ptr<Connection>> connections_;
    // Ids aren't reused, so work posted for an ended connection can't reach a later one.
    ConnectionId lastId_ = 0;
    std::jthread thread_;
};

/// One peer, on the network's thread: requests one after the other, the last of which may open a WebSocket.
class WebServer::Network::Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(Network& network, ConnectionId id, tcp::socket socket, const asio::ip::address& peer)
        : peer(peer),
          network_(network),
          id_(id),
          stream_(network.io_, network.tls_, std::move(socket)),
          deadline_(network.io_) {}

    const asio::ip::address peer;
    /// Who has proved that he uses it.
    std::string sender;
    /// Has proved that, or opened a socket.
    bool isKnown = false;

    void Start() {
        // Covers the TLS handshake and the whole first request, as ReadRequest sets no deadline
        // itself.
        EndIn(network_.settings_.timeForRequest);
        stream_.next_layer().Handshake(beast::role_type::server, Then(&Connection::ReadRequest));
    }

    void Respond(const WebResponse& response) {
        // Bounds the writing and the wait for the next request's first bytes together;
        // BeginRequest then sets a new deadline.
        EndIn(network_.settings_.patience);
        // Kept in a member because async_write refers to the text until it has finished.
        answer_ = HeadOf(response, keepAlive_);
        // The answer to HEAD keeps the Content-Length of the body that it leaves out.
        if (parser_->get().method() != http::verb::head) answer_ += response.body;
        asio::async_write(stream_.next_layer(), asio::buffer(answer_),
                          Then(keepAlive_ ? &Connection::AwaitRequest : &Connection::End));
    }

    void AcceptSocket() {
        isKnown = true;
        buffer_.clear();
        stream_.read_message_max(network_.settings_.largestMessage);
        stream_.auto_fragment(false);
        stream_.async_accept(parser_->get(), Then(&Connection::OnOpened));
    }

    void Send(std::string text) {
        // FrameCost makes tiny texts count too. With the default largestMessage, MostWaiting is
        // 8,388,608 bytes; texts of 100 bytes count 356 each, so 23,563 may wait and the next one
        // ends the connection.
        unsent_ += text.size() + FrameCost;
        if (unsent_ > MostWaiting()) return End();
        outgoing_.push_back(std::move(text));
        WriteNext();
    }

    void Close() {
        isClosing_ = true;
        WriteNext();
    }

    /// The main thread has taken a frame.
    void OnTaken() {
        --untaken_;
        ReadFrame();
    }

    void End() {
        // Closing the stream makes pending operations fail, and their handlers call End again; the
        // first call alone does the work.
        if (std::exchange(hasEnded_, true)) return;
        stream_.next_layer().Close();
        deadline_.cancel();
        if (isSocket_)
            network_.ToMain([id = id_](Network& network) {
                // Goes through the same queue as the frames. Past it, OnClosed could overtake
                // texts that still wait there, and OnText would find no socket.
                network.Queue(network.SenderOf(id), [&network, id] { network.OnClosed(id); });
            });
        // Callers hold a shared_ptr of their own, so the connection lives until End returns.
        network_.connections_.erase(id_);
    }

private:
    /// Goes on with the next step, or ends after a failure.
    struct Continuation {
        // Keeps the connection alive while an operation is pending, even after End has taken it
        // out of the map.
        std::shared_ptr<Connection> self;
        void (Connection::*next)();

        void operator()(Failure failure, size_t = 0) const {
            if (failure || self->hasEnded_) return self->End();
            (*self.*next)();
        }
    };
    Continuation Then(void (Connection::*next)()) { return {shared_from_this(), next}; }

    size_t MostWaiting() const { return Backlog * network_.settings_.largestMessage; }

    void EndIn(double seconds) {
        deadline_.expires_after(std::chrono::milliseconds(std::llround(seconds * 1000)));
        // A new expiry cancels the earlier wait. If that wait's handler is already queued, it
        // comes without an error, so it also compares the expiry, which has moved into the future
        // by then.
        deadline_.async_wait([self = shared_from_this()](Failure cancelled) {
            if (!cancelled && self->deadline_.expiry() <= std::chrono::steady_clock::now()) self->End();
        });
    }

    void AwaitRequest() {
        // The start of this request may have come in together with the last one; waiting for more
        // bytes could then wait in vain.
        if (buffer_.size() > 0) return BeginRequest();
        stream_.next_layer().async_read_some(buffer_.prepare(FirstBytes),
                                             [self = shared_from_this()](Failure failure, size_t size) {
                                                 if (failure || self->hasEnded_) return self->End();
                                                 self->buffer_.commit(size);
                                                 self->BeginRequest();
                                             });
    }

    void BeginRequest() {
        EndIn(network_.settings_.timeForRequest);
        ReadRequest();
    }

    void ReadRequest() {
        // A Beast parser reads a single message, so each request gets a new one.
        parser_.emplace().body_limit(network_.settings_.largestMessage);
        http::async_read(stream_.next_layer(), buffer_, *parser_,
                         [self = shared_from_this()](Failure failure, size_t) { self->OnRequestRead(failure); });
    }

    void OnRequestRead(Failure failure) {
        // Stays false until the request is read in full, so the 413 below ends the connection
        // instead of reading the rest of the body as a request.
        keepAlive_ = false;
        if (failure == http::error::body_limit) return Respond({.status = 413});
        if (failure || hasEnded_) return End();

        isSocket_ = websocket::is_upgrade(parser_->get());
        keepAlive_ = !isSocket_ && parser_->get().keep_alive();
        // No limit while the main thread works on the answer; Respond or ReadFrame sets the next
        // one.
        deadline_.expires_at(asio::steady_timer::time_point::max());
        network_.ToMain([id = id_, isSocket = isSocket_, sender = sender, request = ToRequest(parser_->get(), peer)](
                            Network& network) { network.Receive(id, isSocket, sender, request); });
    }

    void OnOpened() {
        isOpen_ = true;
        ReadFrame();
        // Texts sent since AcceptSocket have waited for isOpen_.
        WriteNext();
    }

    // A peer that sends faster than the main thread takes is not read from until it has caught up.
    void ReadFrame() {
        if (isReading_ || untaken_ >= Backlog) return;
        isReading_ = true;
        EndIn(network_.settings_.patience);
        stream_.async_read(buffer_, Then(&Connection::OnFrameRead));
    }

    void OnFrameRead() {
        isReading_ = false;
        if (!stream_.got_text()) return End();
        std::string text(static_cast<const char*>(buffer_.data().data()), buffer_.size());
        buffer_.clear();
        // Counts frames that OnText hasn't taken yet. At 8 ReadFrame stops, and OnTaken starts it
        // again.
        ++untaken_;
        network_.ToMain([id = id_, text = std::move(text)](Network& network) {
            network.Queue(network.SenderOf(id), [&network, id, text] { network.OnText(id, text); });
        });
        ReadFrame();
    }

    void WriteNext() {
        if (!isOpen_ || isWriting_ || (outgoing_.empty() && !isClosing_)) return;
        // Stays set after async_close, so nothing is written behind the close frame.
        isWriting_ = true;
        if (outgoing_.empty()) return stream_.async_close(websocket::close_code::normal, Then(&Connection::End));
        // The text stays at the front until OnWritten, because the write refers to it; push_back
        // on a deque doesn't move it.
        stream_.async_write(asio::const_buffer(asio::buffer(outgoing_.front())), Then(&Connection::OnWritten));
    }

    void OnWritten() {
        isWriting_ = false;
        unsent_ -= outgoing_.front().size() + FrameCost;
        outgoing_.pop_front();
        WriteNext();
    }

    Network& network_;
    const ConnectionId id_;
    // HTTP goes through next_layer() directly; the WebSocket layer comes into play with
    // AcceptSocket. The false leaves out message compression.
    websocket::stream<TlsStream, false> stream_;
    asio::steady_timer deadline_;
    beast::flat_buffer buffer_;
    std::optional<http::request_parser<http::string_body>> parser_;
    std::string answer_;
    std::deque<std::string> outgoing_;
    /// In bytes, and in frames.
    size_t unsent_ = 0, untaken_ = 0;
    bool keepAlive_ = false, isSocket_ = false, hasEnded_ = false;
    // Beast allows one read and one write at a time, which isReading_ and isWriting_ ensure.
    bool isOpen_ = false, isReading_ = false, isWriting_ = false, isClosing_ = false;
};

class WebServer::Network::Socket : public ServerSocket {
public:
    Socket(std::weak_ptr<Network> network, ConnectionId id, std::string sender)
        : sender(std::move(sender)), network_(std::move(network)), id_(id) {}

    const std::string sender;

    // Open at once, before the handshake is done: a Send right after it passes Go, and the
    // connection holds the text until OnOpened.
    void Accept() override { Go(State::Asked, State::Open, &Connection::AcceptSocket); }
    void Refuse(int status) override {
        Go(State::Asked, State::Ended, [status](Connection& connection) { connection.Respond({.status = status}); });
    }
    void Send(std::string text) override {
        Go(State::Open, State::Open,
           [text = std::move(text)](Connection& connection) mutable { connection.Send(std::move(text)); });
    }
    void Close() override {
        // Before Accept there is no WebSocket to say good-bye on, so the connection just ends.
        IsOpen() ? Go(State::Open, State::Ended, &Connection::Close) : Go(State::Asked, State::Ended, &Connection::End);
    }
    void Cut() override { Go(state_, State::Ended, &Connection::End); }

    bool IsOpen() const { return state_ == State::Open; }
    /// They may hold the socket itself.
    void DropListeners() { onText = nullptr, onClosed = nullptr; }

private:
    enum class State { Asked, Open, Ended };

    // A call in the wrong state is dropped silently, such as Refuse after Accept, or Send after
    // Close.
    void Go(State from, State to, std::function<void(Connection&)> work) {
        if (state_ != from) return;
        state_ = to;
        ToConnection(network_, id_, std::move(work));
    }

    std::weak_ptr<Network> network_;
    ConnectionId id_;
    State state_ = State::Asked;
};

/// Every request is answered once.
class WebServer::Network::Answer {
public:
    Answer(std::weak_ptr<Network> network, ConnectionId id) : network_(std::move(network)), id_(id) {}
    ~Answer() { Send({.status = 500}); }

    void Send(WebResponse response) {
        // The first call empties network_, so a later one, or the destructor's 500, finds no
        // network and does nothing.
        ToConnection(std::exchange(network_, {}), id_,
                     [response = std::move(response)](Connection& connection) { connection.Respond(response); });
    }

private:
    std::weak_ptr<Network> network_;
    ConnectionId id_;
};

WebServer::Network::Network(WebServer& owner, const Settings& settings)
    : owner_(&owner), queue_(settings.computed), settings_(settings) {
    SSL_CTX_set_min_proto_version(tls_.native_handle(), TLS1_2_VERSION);
    tls_.use_certificate_chain(asio::buffer(settings.certificate));
    tls_.use_private_key(asio::buffer(settings.key), asio::ssl::context::pem);
    acceptor_ = tcp::acceptor(io_, {asio::ip::make_address(settings.address), settings.port});
    // With port 0 the system has picked one, so the real number is read back.
    port = acceptor_.local_endpoint().port();
}

void WebServer::Network::Start() {
    app_.EachFrame(Phase::Network, [weak = weak_from_this()] {
        // The lock also keeps the network alive when a listener destroys the server during Run.
        if (auto network = weak.lock()) network->queue_.Run(TimeForPeers);
    });
    Listen();
    // Asio lets run() be entered again after a handler has thrown, so this goes on until Guarded
    // reports success.
    thread_ = app_.StartThread([this](std::stop_token) {
        while (!Guarded("web server", [this] { io_.run(); })) continue;
    });
}

void WebServer::Network::Stop() {
    io_.stop();
    // Joined before anything is cleared, so no handler runs any more. Jobs already posted then see
    // the null owner_ and do nothing.
    thread_.join();
    owner_ = nullptr;
    for (auto& [id, socket] : std::exchange(sockets_, {})) socket->DropListeners();
}

void WebServer::Network::Listen() {
    acceptor_.async_accept([this](Failure failure, tcp::socket socket) {
        if (failure) { // out of files, perhaps: asking again at once would spin
            pause_.expires_after(std::chrono::milliseconds(100));
            return pause_.async_wait([this](Failure) { Listen(); });
        }
        // Listens on before this peer is dealt with, as the return below would otherwise end the
        // accepting.
        Listen();
        asio::ip::address peer = LineOf(socket.remote_endpoint(failure).address());
        if (failure || !MakeRoomFor(peer)) return;
        socket.set_option(tcp::no_delay(true), failure);
        auto connection = std::make_shared<Connection>(*this, ++lastId_, std::move(socket), peer);
        connections_[lastId_] = connection;
        connection->Start();
    });
}

// A token costs nothing, so who has shown one keeps his place only as long as his address hasn't taken more than
// others.
bool WebServer::Network::MakeRoomFor(const asio::ip::address& peer) {
    std::map<asio::ip::address, size_t> taken{{peer, 0}};
    for (const auto& [id, connection] : connections_) ++taken[connection->peer];
    size_t own = taken[peer];
    bool hasTooMany = own >= settings_.mostFromAddress;
    if (!hasTooMany && connections_.size() < settings_.mostConnections) return true;
    // An address at its own limit can push out only its own connections. When the server is full,
    // a newcomer can push out strangers of addresses that hold at least as many as his.
    auto mayGo = [&](const auto& entry) {
        const Connection& other = *entry.second;
        return !other.isKnown && (hasTooMany ? other.peer == peer : taken[other.peer] >= own);
    };
    auto oldest = std::ranges::find_if(connections_, mayGo);
    auto greediest = std::ranges::max_element(taken, {}, [](const auto& entry) { return entry.second; });
    // Now even a known connection may go, if its address holds at least two more. With 4 against 2
    // the exchange gives 3 and 3; with 3 against 2 it would merely swap the numbers.
    if (oldest == connections_.end() && !hasTooMany && greediest->second > own + 1)
        oldest =
            std::ranges::find(connections_, greediest->first, [](const auto& entry) { return entry.second->peer; });
    if (oldest == connections_.end()) return false;
    // The copy keeps the connection alive while End erases it from the map.
    std::shared_ptr(oldest->second)->End();
    return true;
}

void WebServer::Network::ToMain(std::function<void(Network&)> work) {
    app_.jobs.Post([weak = weak_from_this(), work = std::move(work)] {
        if (auto network = weak.lock(); network && network->owner_) work(*network);
    });
}

void WebServer::Network::ToConnection(const std::weak_ptr<Network>& weak, ConnectionId id,
                                      std::function<void(Connection&)> work) {
    auto network = weak.lock();
    if (!network) return;
    // The reference holds because handlers run only inside io_.run(), which Stop ends before the
    // network goes.
    asio::post(network->io_, [&connections = network->connections_, id, work = std::move(work)] {
        if (auto found = connections.find(id); found != connections.end()) work(*std::shared_ptr(found->second));
    });
}

void WebServer::Network::Receive(ConnectionId id, bool isSocket, std::string sender, const WebRequest& request) {
    if (sender.empty()) sender = AskWhoSends(id, request);
    // Stored before anything is queued, as SenderOf and OnSocket look it up with at(), which
    // throws when it is missing.
    if (isSocket) sockets_[id] = std::make_shared<Socket>(weak_from_this(), id, sender);
    Queue(sender, [=, this] { isSocket ? OnSocket(id, request) : OnRequest(id, request); });
}

void WebServer::Network::Queue(const std::string& sender, std::function<void()> work) {
    queue_.Add(sender, [this, work = std::move(work)] {
        // An earlier listener in the same Run may have destroyed the server.
        if (owner_) work();
    });
}

const std::string& WebServer::Network::SenderOf(ConnectionId socket) const { return sockets_.at(socket)->sender; }

std::string WebServer::Network::AskWhoSends(ConnectionId id, const WebRequest& request) {
    auto ask = owner_->whoSends;
    std::string sender;
    if (ask) Guarded("web server", [&] { sender = ask(request); });
    // The connection isn't told this name, so its next request is asked about again. Find isn't
    // null here, as ToRequest has set the header.
    if (sender.empty()) return "somebody at " + *request.headers.Find(PeerHeader);
    // Posted before any answer to this request, so the next one on the connection already carries
    // the name.
    ToConnection(weak_from_this(), id, [sender](Connection& connection) {
        connection.sender = sender;
        connection.isKnown = true;
    });
    return sender;
}

void WebServer::Network::OnRequest(ConnectionId id, const WebRequest& request) {
    // The callback shares this object. If the listener drops the callback uncalled, the destructor
    // answers.
    auto answer = std::make_shared<Answer>(weak_from_this(), id);
    auto listener = owner_->onRequest;
    if (!listener) return answer->Send({.status = 404});
    listener(request, [answer](WebResponse response) { answer->Send(std::move(response)); });
}

void WebServer::Network::OnSocket(ConnectionId id, const WebRequest& request) {
    std::shared_ptr<Socket> socket = sockets_.at(id);
    auto listener = owner_->onSocket;
    if (!listener) return socket->Refuse(404);
    if (!Guarded("web socket", [&] { listener(request, socket); })) socket->Cut();
}

void WebServer::Network::OnText(ConnectionId id, const std::string& text) {
    // Comes first and doesn't depend on a listener; otherwise untaken_ would stay high and reading
    // would stop.
    ToConnection(weak_from_this(), id, &Connection::OnTaken);
    std::shared_ptr<Socket> socket = sockets_.at(id);
    // Called through a copy, because the listener may replace onText or destroy the server while
    // it runs.
    if (auto listener = socket->onText; listener && socket->IsOpen()) listener(text);
}

void WebServer::Network::OnClosed(ConnectionId id) {
    std::shared_ptr<Socket> socket = std::move(sockets_.extract(id).mapped());
    auto listener = socket->onClosed;
    socket->DropListeners();
    if (listener) listener();
}

WebServer::WebServer(const Settings& settings) : network_(std::make_shared<Network>(*this, settings)) {
    // Not done in Network's constructor, because weak_from_this works only once a shared_ptr owns
    // the object.
    network_->Start();
}

WebServer::~WebServer() { network_->Stop(); }

uint16_t WebServer::Port() const { return network_->port; }

}

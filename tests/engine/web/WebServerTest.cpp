/*
 * Talks to a real server over TLS on the loopback interface, as plain requests and as web sockets,
 * and checks order, limits, timeouts and fairness. Start builds the server and its socket handler,
 * so it comes before anything that needs a port or replaces a handler. With runs a blocking peer
 * on a second thread while the test's thread steps the app, since the peer would otherwise wait
 * for answers that no step produces. What the peer heard comes back as a string, and what the app
 * saw is gathered in the fixture or in the test's own variables.
 */
#include "engine/web/WebServer.h"

#include <netinet/in.h>
#include <openssl/ssl.h>
#include <unistd.h>

#include <csignal>
#include <future>
#include <list>
#include <thread>

#include "engine/crypto/Certificate.h"

using namespace engine;
using namespace std::chrono_literals;
using testing::StartsWith;

namespace {

/// Says whatever bytes it is told to, and blocks.
class Peer {
public:
    explicit Peer(uint16_t port, in_addr_t from = INADDR_LOOPBACK) : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in own{.sin_family = AF_INET, .sin_addr = {htonl(from)}};
        EXPECT_EQ(bind(socket_, reinterpret_cast<sockaddr*>(&own), sizeof own), 0);
        Connect(sockaddr_in{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}});
    }
    Peer(uint16_t port, const in6_addr& to) : socket_(socket(AF_INET6, SOCK_STREAM, 0)) {
        Connect(sockaddr_in6{.sin6_family = AF_INET6, .sin6_port = htons(port), .sin6_addr = to});
    }
    // SSL_set_fd leaves the socket to its owner, so freeing the TLS state does not close it and it
    // is closed here by hand.
    ~Peer() { SSL_free(tls_), SSL_CTX_free(context_), close(socket_); }

    void Say(std::string_view bytes) { SSL_write(tls_, bytes.data(), static_cast<int>(bytes.size())); }
    /// Up to this ending, or else until the connection ends.
    std::string Hear(std::string_view ending = "never") {
        std::string heard;
        // Reading byte by byte leaves whatever follows the ending for the next call. A closed or
        // failed connection ends the loop too, so a peer that was turned away hears an empty
        // string.
        for (char byte; !heard.ends_with(ending) && SSL_read(tls_, &byte, 1) == 1;) heard += byte;
        return heard;
    }
    std::string OpenSocket(const std::string& token) {
        Say("GET / HTTP/1.1\r\nHost: localhost\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: "
            "13\r\n"
            "Sec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\nToken: " +
            token + "\r\n\r\n");
        // Stops after the header, so that frames sent right behind it are still there for the next
        // Hear.
        return Hear("\r\n\r\n");
    }

private:
    template <class Address>
    void Connect(const Address& address) {
        EXPECT_EQ(connect(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        // The outcome of the handshake is not checked here. If it fails, nothing can be read later
        // and Hear returns an empty string.
        SSL_set_fd(tls_, socket_);
        SSL_connect(tls_);
    }

    int socket_;
    // Members are initialised in the order of their declaration, so the context exists before the
    // TLS state that is made from it.
    SSL_CTX* context_ = SSL_CTX_new(TLS_client_method());
    SSL* tls_ = SSL_new(context_);
};

/// Of a client, under a mask of zeros; up to 125 bytes.
std::string Frame(const std::string& text, char kind = '\x81') {
    // 0x81 is a final text frame. The high bit of the second byte announces a mask, and the other
    // seven bits hold the length, where 126 and 127 would mean that a longer length field follows.
    // A mask of zeros leaves the text as it is: "one" becomes 81 83 00 00 00 00 and the three
    // letters.
    return std::string{kind, static_cast<char>(0x80 | text.size()), 0, 0, 0, 0} + text;
}

class WebServerTest : public testing::Test {
protected:
    // May be called again within a test: emplace then destroys the former server before it builds
    // the new one, so the port has to be asked for anew. The certificate, key and largestMessage
    // given by the caller are overwritten.
    void Start(WebServer::Settings settings = {.timeForRequest = 600, .patience = 600}) {
        // Writing to a connection that the other side has closed raises SIGPIPE, which would end
        // the whole test program.
        std::signal(SIGPIPE, SIG_IGN);
        auto key = PrivateKey::NewEllipticCurve();
        settings.certificate = MakeCertificate(key, "localhost").pem;
        settings.key = key.ToPem();
        // Small enough that a body or text of 101 bytes is already too large.
        settings.largestMessage = 100;
        server.emplace(settings);
        server->onSocket = [this](const WebRequest& request, std::shared_ptr<ServerSocket> socket) {
            // Set before the token is looked at, so that a refused socket is counted in closed as
            // well.
            socket->onClosed = [this] { ++closed; };
            // The header must be there, as Find is dereferenced unchecked; OpenSocket sends it
            // each time.
            if (*request.headers.Find("token") != "good") return socket->Refuse(401);
            socket->Accept();
            socket->Send("hello");
            socket->onText = [this, socket](const std::string& text) {
                texts.push_back(text);
                socket->Send(text);
                if (text == "bye") socket->Close();
            };
        };
    }
    /// The app runs while a peer does this on its own thread.
    std::string With(std::function<std::string(Peer&)> talk) {
        // The port is read before the thread starts, so a handler may destroy the server during
        // the talk. Holding talk by reference is possible because With does not return before the
        // thread is done.
        auto heard = std::async(std::launch::async, [&talk, port = server->Port()] {
            Peer peer(port);
            return talk(peer);
        });
        while (heard.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) app.Step(0);
        // Also rethrows what the talk threw, so that it fails the test.
        return heard.get();
    }
    void AwaitClosed(int count) {
        // Sleeps at least a millisecond each round, so it waits for a minute or more before it
        // fails instead of hanging.
        for (int i = 0; i < 60000 && closed < count; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1)), app.Step(0);
        EXPECT_EQ(closed, count);
    }

    TestApp app;
    // Declared after the app and therefore destroyed before it. It is optional so that Start can
    // replace it and a test can end it early.
    std::optional<WebServer> server;
    std::vector<std::string> texts;
    int closed = 0;
};

}

TEST_F(WebServerTest, AnswersInOrderAlsoLateOrWhenTheListenerFails) {
    Start();
    // The exception thrown below is announced to the app as expected.
    app.Expect("broken");
    std::function<void()> late;
    app.EachFrame(Phase::Input, [&] {
        // late is emptied before the call, so that a request which arrives during the call can
        // store its own answer without losing it.
        if (late) std::exchange(late, nullptr)();
    });
    server->onRequest = [&](const WebRequest& request, WebServer::Respond respond) {
        if (request.url == "/broken") throw std::runtime_error("broken");
        // Answered from the next Input phase that finds it, and not from inside the handler.
        late = [=] { respond({.status = 200, .body = request.method + request.url + request.body}); };
    };
    std::string heard = With([](Peer& peer) {
        // All three requests go out in one write. The first body is the two bytes "=c", and the
        // next request begins right behind it. The last one asks for the connection to be closed,
        // which is what lets Hear return.
        peer.Say(
            "POST /a?b HTTP/1.1\r\nContent-Length: 2\r\n\r\n=cGET /broken HTTP/1.1\r\n\r\n"
            "GET /last HTTP/1.1\r\nConnection: close\r\n\r\n");
        return peer.Hear();
    });
    EXPECT_THAT(heard, testing::MatchesRegex("HTTP/1.1 200 .*POST/a\\?b=cHTTP/1.1 500 .*HTTP/1.1 200 .*GET/last"));
}

TEST_F(WebServerTest, WhatIsTooLargeOrNoRequestNeverReachesTheApp) {
    Start();
    server->onRequest = [](const WebRequest&, WebServer::Respond) { ADD_FAILURE(); };
    auto say = [&](std::string bytes) { return With([&](Peer& peer) { return peer.Say(bytes), peer.Hear(); }); };
    // No body is ever sent: the announced length alone is enough to refuse it.
    EXPECT_THAT(say("POST / HTTP/1.1\r\nContent-Length: 101\r\n\r\n"), StartsWith("HTTP/1.1 413"));
    // An endless header and a malformed one end the connection without any answer.
    EXPECT_EQ(say("GET /" + std::string(20000, 'a')), "");
    EXPECT_EQ(say("\x01 nonsense\r\n\r\n"), "");
}

TEST_F(WebServerTest, APeerThatFallsSilentIsLetGo) {
    const std::string request = "GET / HTTP/1.1\r\n\r\n",
                      answer = "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n";
    auto heardAfter = [&](const std::string& words) {
        return With([&](Peer& peer) { return peer.Say(words), peer.Hear(); });
    };
    // One limit is short and the other very long, so that it is clear which one ended the
    // connection. Here it is a request begun but not finished, first on a fresh connection and
    // then behind an answered request.
    Start({.timeForRequest = 0.3, .patience = 600});
    EXPECT_EQ(heardAfter("GET / HT"), "");
    EXPECT_EQ(heardAfter(request + "GET / HT"), answer);
    // Now the request is complete and the peer stays silent after its answer. With no onRequest
    // set, that answer is 404.
    Start({.timeForRequest = 600, .patience = 0.3});
    EXPECT_EQ(heardAfter(request), answer);
}

TEST_F(WebServerTest, WhoIsKnownKeepsHisPlaceWhenTheyRunOut) {
    // The same talk runs against a limit of three on all connections and then against a limit of
    // three from one address.
    for (WebServer::Settings settings : {WebServer::Settings{.mostConnections = 3}, {.mostFromAddress = 3}}) {
        Start(settings);
        server->whoSends = [](const WebRequest& request) { return request.headers.Find("token") ? "Ann" : ""; };
        With([&](Peer& known) {
            auto isAnswered = [](Peer& peer, const std::string& header = "") {
                peer.Say("GET / HTTP/1.1\r\n" + header + "\r\n");
                // An empty string means that the connection ended before any answer.
                return peer.Hear("\r\n\r\n") != "";
            };
            EXPECT_TRUE(isAnswered(known, "Token: good\r\n"));
            // With known these are four connections, one too many. Once newcomer has named its
            // sender, the place is taken from silent, which has said nothing, and not from second,
            // which connected later.
            Peer silent(server->Port()), second(server->Port()), newcomer(server->Port());
            EXPECT_TRUE(isAnswered(newcomer, "Token: good\r\n"));
            EXPECT_TRUE(isAnswered(second, "Token: good\r\n"));
            // Sends no token this time and still counts as known from its first request.
            EXPECT_TRUE(isAnswered(known));
            EXPECT_FALSE(isAnswered(silent));
            // The three places now belong to known senders, so another stranger from the same
            // address gets none.
            Peer late(server->Port());
            EXPECT_FALSE(isAnswered(late));
            Peer neighbour(server->Port(), INADDR_LOOPBACK + 1);
            EXPECT_TRUE(isAnswered(neighbour));
            return "";
        });
    }
}

// Else a hundred connections would have a hundred shares of the main thread.
TEST_F(WebServerTest, StrangersAtOneAddressHoldUpNobodyElse) {
    std::chrono::nanoseconds computed{};
    Start({.timeForRequest = 600, .patience = 600, .computed = [&] { return computed; }});
    std::vector<std::string> served;
    server->whoSends = [](const WebRequest& request) { return request.headers.Find("token") ? "Ann" : ""; };
    server->onRequest = [&](const WebRequest& request, const WebServer::Respond& respond) {
        served.push_back(request.url);
        auto time = request.url == "/much" ? 20ms : 5ms;
        std::this_thread::sleep_for(time); // meanwhile the others ask
        computed += time;
        respond({.status = 200});
    };
    const std::string much = "GET /much HTTP/1.1\r\nToken: good\r\n\r\n", little = "GET /little HTTP/1.1\r\n\r\n";
    for (const std::string& request : {much, little}) // now it knows what they are likely to ask for
        With([&](Peer& peer) { return peer.Say(request), peer.Hear("\r\n\r\n"); });

    // From here the peers connect on the test's own thread, while nobody steps the app, so the
    // server has to complete their handshakes without it.
    Peer ann(server->Port());
    ann.Say(much);
    // A list builds each peer in place and leaves it there. A vector would copy the raw handles as
    // it grows, and they would be freed twice.
    std::list<Peer> strangers;
    for (int i = 0; i < 20; ++i) strangers.emplace_back(server->Port()).Say(little);
    while (served.size() < 23) app.Step(0);
    // The first two entries come from the requests above. An index below 12 allows at most nine
    // little requests before Ann's; if each stranger had a share of his own, all 20 could come
    // first and put hers at 22.
    EXPECT_LT(std::ranges::find(served.begin() + 2, served.end(), "/much") - served.begin(), 12);
}

TEST_F(WebServerTest, AllIPv6AddressesOfOneLineCountAsOne) {
    if (access("/proc/net/if_inet6", F_OK) != 0) GTEST_SKIP() << "This machine has no IPv6.";
    Start({.address = "::"});
    server->onRequest = [](const WebRequest& request, WebServer::Respond respond) {
        respond({.status = 200, .body = "from " + *request.headers.Find(WebServer::PeerHeader)});
    };
    std::string heard = With([&](Peer& older) {
        // Both are connected at once to the same listener, one over IPv4 and one over IPv6.
        Peer newer(server->Port(), in6addr_loopback);
        std::string both;
        for (Peer* peer : {&older, &newer}) {
            peer->Say("GET / HTTP/1.1\r\nConnection: close\r\n\r\n");
            std::string answer = peer->Hear();
            // If "from" is missing, substr throws and With passes the exception on to the test.
            both += answer.substr(answer.find("from")) + " ";
        }
        return both;
    });
    // The IPv4 peer is named by its plain address, while ::1 is cut down to :: and so shares its
    // name with its neighbours.
    EXPECT_EQ(heard, "from 127.0.0.1 from :: ");
}

TEST_F(WebServerTest, ASocketCarriesTextsBothWaysUntilItIsClosed) {
    Start();
    EXPECT_THAT(With([](Peer& peer) { return peer.OpenSocket("bad"); }), StartsWith("HTTP/1.1 401"));
    AwaitClosed(1);

    std::string heard = With([](Peer& peer) {
        EXPECT_THAT(peer.OpenSocket("good"), StartsWith("HTTP/1.1 101"));
        peer.Say(Frame("one"));
        std::string first = peer.Hear("one");
        // Both frames go out together, so the second may already have arrived when "bye" closes
        // the socket; it must still not reach onText.
        peer.Say(Frame("bye") + Frame("too late"));
        return first + peer.Hear("\x88");
    });
    // Frames of the server carry no mask: 81, the length, the text. 88 opens the closing frame.
    // The literal is split because the b of "bye" would otherwise be read as part of the
    // hexadecimal number before it.
    EXPECT_EQ(heard,
              "\x81\x05hello\x81\x03one\x81\x03"
              "bye\x88");
    AwaitClosed(2);
    EXPECT_THAT(texts, testing::ElementsAre("one", "bye"));
}

TEST_F(WebServerTest, ABinaryOrOversizedFrameEndsTheSocket) {
    Start();
    // 0x82 marks a binary frame. The other text is one byte above largestMessage, yet still short
    // enough for Frame.
    for (const std::string& frame : {Frame("bytes", '\x82'), Frame(std::string(101, 'a'))})
        With([&](Peer& peer) { return peer.OpenSocket("good"), peer.Say(frame), peer.Hear("\x88"); });
    AwaitClosed(2);
    EXPECT_TRUE(texts.empty());
}

// In one frame it would keep all others from their answers.
TEST_F(WebServerTest, AFloodArrivesWholeButBitByBitAndTheServerMayGoWithOpenSockets) {
    Start();
    std::shared_ptr<ServerSocket> kept;
    size_t heard = 0, most = 0;
    app.EachFrame(Phase::Network, [&] {
        // Counts the texts that came in since the last Network phase and keeps the highest count.
        most = std::max(most, texts.size() - heard);
        heard = texts.size();
    });
    // Replaces the handler from Start, so nothing is echoed here and closed is not counted.
    server->onSocket = [&](const WebRequest&, std::shared_ptr<ServerSocket> socket) {
        (kept = socket)->Accept();
        socket->onText = [&](const std::string& text) {
            texts.push_back(text);
            std::this_thread::sleep_for(std::chrono::microseconds(200)); // more than it takes to say
            // The server is destroyed from within a handler that it is running itself, at the last
            // of the 200 texts. This also ends the connection, so that Hear returns.
            if (text == "199") server.reset();
        };
    };
    With([](Peer& peer) {
        peer.OpenSocket("good");
        std::string flood;
        for (int i = 0; i < 200; ++i) flood += Frame(std::to_string(i));
        return peer.Say(flood), peer.Hear();
    });
    EXPECT_EQ(texts.size(), 200u);
    EXPECT_LE(most, 10u);
    // The socket outlives its server, and sending on it must do no harm.
    kept->Send("into the void");
}

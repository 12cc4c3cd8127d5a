/*
 * Tests two transports, one in memory and one over UDP. Until drives them round after round: it
 * polls the given sides, pumps the road between them if there is one, then asks a condition. Side
 * gathers what its transport's polls return, and the tests judge those records. A side that is not
 * handed to Until stands still, which some tests use to play a silent peer. Name look-ups go
 * through a replaced getaddrinfo, steered by atomics, and one test runs its server in a forked
 * process.
 */
#include <arpa/inet.h>
#include <dlfcn.h>
#include <netdb.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <random>
#include <thread>

#include "engine/net/LoopbackTransport.h"
#include "engine/net/UdpTransport.h"
#include "tests/support/LossyProxy.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace std::chrono_literals;
using Kind = TransportEvent::Kind;

namespace {

constexpr std::string_view SlowName = "slow.test", UnknownName = "unknown.test";
// Atomic, because a look-up runs beside the test that sets and reads these.
std::atomic<bool> slowNameMayBeFound;
std::atomic<int> slowLookUpsEnded;

}

/// Takes the place of the system's. The slow name's answer is this machine, after two seconds or when a test allows it.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** result) {
    // RTLD_NEXT finds the next definition after this one in the search order; a plain call by name
    // would come back here and recurse without end.
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (name == UnknownName) return EAI_NONAME;
    if (name != SlowName) return system(name, service, hints, result);
    // Sleeps in short steps so that a permission given midway is noticed soon.
    for (int i = 0; i < 2000 && !slowNameMayBeFound; ++i) std::this_thread::sleep_for(1ms);
    int answer = system("127.0.0.1", service, hints, result);
    // Counted once the answer is there, so zero tells a test that the slow look-up has not
    // finished.
    ++slowLookUpsEnded;
    return answer;
}

namespace {

// One end of a connection with all it has received. Poll only appends, so Count covers everything
// since the start or since a test last cleared seen.
struct Side {
    std::unique_ptr<Transport> transport;
    std::vector<TransportEvent> seen{};
    std::vector<Bytes> messages{};

    Transport* operator->() { return transport.get(); }
    void Poll() {
        for (auto& event : transport->Poll()) {
            // Copied here because the event is moved away next. The one in seen keeps its data
            // too, which lets a test match a message with its sender.
            if (event.kind == Kind::Message) messages.push_back(event.data);
            seen.push_back(std::move(event));
        }
    }
    int Count(Kind kind) const { return int(std::ranges::count(seen, kind, &TransportEvent::kind)); }
};

Bytes Text(std::string_view text) { return {text.begin(), text.end()}; }

/// Polls all sides until the condition holds; false after the time given.
bool Until(std::vector<Side*> sides, const std::function<bool()>& done, std::chrono::milliseconds limit = 10s,
           LossyProxy* road = nullptr) {
    auto end = std::chrono::steady_clock::now() + limit;
    while (std::chrono::steady_clock::now() < end) {
        for (auto* side : sides) side->Poll();
        if (road) road->Pump();
        // Asked once a round, after the polling, so a condition may also do work: some tests send
        // their next messages from inside it.
        if (done()) return true;
        std::this_thread::sleep_for(1ms);
    }
    return false;
}

Side Udp() { return {std::make_unique<UdpTransport>()}; }

/// A server, and a client that it has taken in.
struct Connection {
    Side server = Udp(), client = Udp();

    Connection() {
        // Port 0 lets the system pick a free port, which Port() then tells. EXPECT is used because
        // ASSERT contains a return that a constructor cannot have.
        EXPECT_TRUE(server->Listen(0) && client->Connect("127.0.0.1", server->Port()));
        // Only the server's event is awaited; the client may not have seen its own yet. The server
        // knows this client as peer 1.
        EXPECT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Connected) == 1; }));
    }
};

void SendDatagram(uint16_t port, const Bytes& datagram) {
    // A socket of its own for each datagram, so the server sees a sender it has no connection
    // with.
    int from = socket(AF_INET, SOCK_DGRAM, 0);
    sockaddr_in to{
        .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    sendto(from, datagram.data(), datagram.size(), 0, reinterpret_cast<sockaddr*>(&to), sizeof to);
    close(from);
}

}

class AnyTransport : public testing::TestWithParam<bool> {
protected:
    Side Make() {
        if (GetParam()) return Udp();
        return {std::make_unique<LoopbackTransport>(wire)};
    }
    // Shared by the sides of one test, since loopback transports on different wires do not find
    // each other.
    std::shared_ptr<LoopbackTransport::Wire> wire = std::make_shared<LoopbackTransport::Wire>();
};

INSTANTIATE_TEST_SUITE_P(, AnyTransport, testing::Bool(),
                         [](auto& info) { return std::string(info.param ? "Udp" : "Loopback"); });

TEST_P(AnyTransport, CarriesMessagesOfAllSizesInOrderBothWays) {
    auto server = Make(), one = Make(), two = Make();
    ASSERT_TRUE(server->Listen(0));
    ASSERT_NE(server->Port(), 0);
    ASSERT_TRUE(one->Connect("127.0.0.1", server->Port()));
    // The first client is taken in before the second asks, which fixes their numbers: one is peer
    // 1, two is peer 2.
    ASSERT_TRUE(Until({&server, &one}, [&] { return one.Count(Kind::Connected) && server.Count(Kind::Connected); }));
    ASSERT_TRUE(two->Connect("127.0.0.1", server->Port()));
    ASSERT_TRUE(
        Until({&server, &two}, [&] { return two.Count(Kind::Connected) && server.Count(Kind::Connected) == 2; }));

    std::vector<Bytes> sent;
    // The fill is the low byte of size + 1, so contents differ as well as lengths: 1400 gives 121.
    // The short message at the end would overtake the large one before it if order were not kept.
    for (size_t size : {0, 1, 50, 1400, 5000, 256 * 1024, 3}) sent.push_back(Bytes(size, uint8_t(size + 1)));
    for (auto& message : sent) {
        EXPECT_TRUE(one->Send(ServerPeer, message));
        EXPECT_TRUE(server->Send(2, message));
    }
    EXPECT_FALSE(one->Send(ServerPeer, Bytes(256 * 1024 + 1)));
    EXPECT_FALSE(server->Send(3, Text("nobody")));

    ASSERT_TRUE(Until({&server, &one, &two},
                      [&] { return server.messages.size() == sent.size() && two.messages.size() == sent.size(); }));
    EXPECT_EQ(server.messages, sent);
    EXPECT_EQ(server.seen.back().peer, 1u);
    EXPECT_EQ(two.messages, sent);
    EXPECT_TRUE(one.messages.empty());
    EXPECT_EQ(server->Counters().bytesReceived, one->Counters().bytesSent);
}

TEST_P(AnyTransport, LastWordsArriveBeforeTheEnd) {
    auto server = Make(), client = Make();
    ASSERT_TRUE(server->Listen(0));
    client->Connect("127.0.0.1", server->Port());
    ASSERT_TRUE(
        Until({&server, &client}, [&] { return server.Count(Kind::Connected) && client.Count(Kind::Connected); }));

    server->Send(1, Text("sorry"));
    // What was sent just before must still arrive. A second call must change nothing, and Send
    // refuses from now on.
    server->Disconnect(1);
    server->Disconnect(1);
    EXPECT_FALSE(server->Send(1, Text("too late")));
    ASSERT_TRUE(Until({&server, &client}, [&] { return client.Count(Kind::Disconnected) == 1; }));
    EXPECT_EQ(client.messages, std::vector<Bytes>{Text("sorry")});
    // The side that ends a connection gets no event about it; the other side does.
    EXPECT_EQ(server.Count(Kind::Disconnected), 0);

    client->Connect("127.0.0.1", server->Port());
    ASSERT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Connected) == 2; }));
    EXPECT_EQ(server.seen.back().peer, 2u) << "a number is never used twice";
    client->Stop();
    EXPECT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Disconnected) == 1; }));
}

TEST_P(AnyTransport, TellsWhenNobodyAnswersOrThePortIsTaken) {
    auto server = Make(), other = Make(), client = Make();
    ASSERT_TRUE(server->Listen(0));
    uint16_t port = server->Port();
    EXPECT_FALSE(other->Listen(port));
    server->Stop();
    client->settings.timeout = 0.3f;
    // Connect succeeds although nobody listens, because it only starts the attempt. The failure
    // comes later as a Disconnected event, with no Connected before it.
    ASSERT_TRUE(client->Connect("127.0.0.1", port));
    ASSERT_TRUE(Until({&client}, [&] { return !client.seen.empty(); }));
    EXPECT_EQ(client.seen[0].kind, Kind::Disconnected);
    EXPECT_FALSE(client->Send(ServerPeer, Text("anyone?")));
    EXPECT_TRUE(other->Listen(port)) << "stopping frees the port";
}

TEST(LoopbackTransport, DelaysAllAndLosesUnreliableOnes) {
    auto wire = std::make_shared<LoopbackTransport::Wire>();
    LoopbackTransport server(wire), client(wire), stranger(std::make_shared<LoopbackTransport::Wire>());
    ASSERT_TRUE(server.Listen(7777));
    client.Connect("", 7777);
    stranger.Connect("", 7777);
    EXPECT_EQ(stranger.Poll().at(0).kind, Kind::Disconnected) << "another wire";
    EXPECT_EQ(server.Poll().size(), 1u);

    // Set after connecting, so that the connection's own event is not held back. The delay counts
    // polls: two stay empty and the third brings everything. Of nine unreliable messages every
    // third is lost, which leaves 6; the nine reliable ones are spared, so 15 arrive.
    wire->delay = 2;
    wire->loseEvery = 3;
    for (int i = 0; i < 9; ++i) client.Send(ServerPeer, Text("x"), Delivery::Unreliable);
    for (int i = 0; i < 9; ++i) client.Send(ServerPeer, Text("x"));
    EXPECT_TRUE(server.Poll().empty());
    EXPECT_TRUE(server.Poll().empty());
    EXPECT_EQ(server.Poll().size(), 6u + 9u);
}

// The server is a process of its own. It answers every number and ends well only when all came once and in order.
TEST(UdpTransport, EveryReliableMessageArrivesOnceAndInOrderOverABadRoad) {
    constexpr int count = 1000;
    auto number = [](int i) {
        // The first four bytes hold the number, hence the least size of 4. Number 61 gives 5
        // bytes; 0, 100, 200 and so on give 6000, too much for one piece.
        Bytes message(i % 100 == 0 ? 6000 : 4 + i % 60);
        std::memcpy(message.data(), &i, sizeof i);
        return message;
    };
    // Gives the place of the first message that differs from the one expected there, or -1.
    // Messages missing at the end go unnoticed, so the callers check the length as well.
    auto firstWrong = [&](const std::vector<Bytes>& messages) {
        for (int i = 0; i < int(messages.size()); ++i)
            if (messages[i] != number(i)) return i;
        return -1;
    };

    int ports[2];
    ASSERT_EQ(pipe(ports), 0);
    // The child brings its port back through the pipe and its verdict as exit code: 0 good, 1
    // wrong messages, 2 no end within 60 seconds, 3 port not written. It leaves by _exit, so it
    // neither runs on into the other tests nor flushes buffers copied from the parent.
    pid_t process = fork();
    if (process == 0) {
        auto server = Udp();
        uint16_t port = server->Listen(0) ? server->Port() : 0;
        if (write(ports[1], &port, sizeof port) != sizeof port) _exit(3);
        size_t answered = 0;
        bool ended = Until(
            {&server},
            [&] {
                // The counter lives outside the condition, so each round echoes just the messages
                // that are new.
                for (; answered < server.messages.size(); ++answered) server->Send(1, server.messages[answered]);
                return server.Count(Kind::Disconnected) == 1;
            },
            60s);
        _exit(!ended ? 2 : server.messages.size() == count && firstWrong(server.messages) == -1 ? 0 : 1);
    }
    uint16_t port = 0;
    // Blocks until the child has tried to listen and written its port, so the client cannot start
    // too early.
    ASSERT_EQ(read(ports[0], &port, sizeof port), ssize_t(sizeof port));
    close(ports[0]);
    close(ports[1]);

    LossyProxy road(port);
    road.lostPercent = 10;
    road.doubledPercent = 10;
    road.delayedPercent = 20;
    auto client = Udp();
    ASSERT_TRUE(client->Connect("localhost", road.Port()));
    ASSERT_TRUE(Until({&client}, [&] { return client.Count(Kind::Connected) == 1; }, 10s, &road));
    int sent = 0;
    EXPECT_TRUE(Until(
        {&client},
        [&] {
            // Five a round spread the 1000 over at least 200 rounds, so sending goes on while
            // earlier messages are being lost, repeated and answered.
            for (int i = 0; i < 5 && sent < count; ++i) client->Send(ServerPeer, number(sent++));
            return client.messages.size() >= count;
        },
        50s, &road));
    // The wait ends at 1000 or more, so this also catches a surplus.
    EXPECT_EQ(client.messages.size(), size_t(count));
    EXPECT_EQ(firstWrong(client.messages), -1);
    EXPECT_GT(std::min({road.lost, road.doubled, road.delayed}), 20) << "the road was too good";
    EXPECT_GT(client->RoundTrip(ServerPeer), 0);

    // The farewell should get through now, or the server would notice the end only by its timeout.
    road.lostPercent = road.delayedPercent = 0;
    client->Disconnect(ServerPeer);
    int status = -1;
    // Must not block, because the road needs pumping while the child finishes. If the child does
    // not end in time, status stays -1, which WIFEXITED rejects.
    Until({&client}, [&] { return waitpid(process, &status, WNOHANG) == process; }, 20s, &road);
    ASSERT_TRUE(WIFEXITED(status));
    EXPECT_EQ(WEXITSTATUS(status), 0);
}

TEST(UdpTransport, NoticesAVanishedPeerInTheTimeSet) {
    auto server = Udp(), client = Udp();
    // Set on the server alone. The client keeps its longer default, on which the last check
    // relies.
    server->settings.timeout = 1;
    ASSERT_TRUE(server->Listen(0));
    LossyProxy road(server->Port());
    client->Connect("127.0.0.1", road.Port());
    ASSERT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Connected) == 1; }, 5s, &road));
    // Two seconds without a message are twice the timeout, yet the connection must hold while the
    // road still carries datagrams.
    EXPECT_FALSE(Until(
        {&server, &client}, [&] { return server.Count(Kind::Disconnected) == 1; }, 2s, &road))
        << "a quiet peer is not a lost one";
    road.lostPercent = 100;
    EXPECT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Disconnected) == 1; }, 6s, &road));
    EXPECT_EQ(client.Count(Kind::Disconnected), 0) << "the client waits longer";
}

TEST(UdpTransport, AClientThatChangesItsNetworkStaysConnected) {
    auto server = Udp(), client = Udp();
    ASSERT_TRUE(server->Listen(0));
    LossyProxy road(server->Port());
    client->Connect("127.0.0.1", road.Port());
    ASSERT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Connected) == 1; }, 5s, &road));
    PeerId peer = server.seen.at(0).peer;
    // One message goes each way after the change, and the sum of 2 needs both, as each is sent
    // once. The server still uses the peer number from before.
    road.ChangeNetwork();
    client->Send(ServerPeer, Text("from here"));
    server->Send(peer, Text("to there"));
    EXPECT_TRUE(
        Until({&server, &client}, [&] { return server.messages.size() + client.messages.size() == 2; }, 5s, &road));
}

// Begins with a client whose look-up is held back and ends by letting it finish, so that a late
// one is not counted in the next test.
class SlowLookUp : public testing::Test {
protected:
    SlowLookUp() {
        // Both are reset before Connect, because the look-up may read them at once.
        slowNameMayBeFound = false;
        slowLookUpsEnded = 0;
        EXPECT_TRUE(server->Listen(0));
        EXPECT_TRUE(client->Connect(std::string(SlowName), server->Port()));
        EXPECT_EQ(slowLookUpsEnded, 0) << "connecting waited for the look-up";
    }
    ~SlowLookUp() { EndLookUp(); }
    void EndLookUp() {
        slowNameMayBeFound = true;
        // Polls both sides, so both must own a transport, also when the destructor calls this.
        // Expects exactly one look-up since the last reset.
        EXPECT_TRUE(Until({&server, &client}, [] { return slowLookUpsEnded == 1; }));
    }
    Side server = Udp(), client = Udp();
};

TEST_F(SlowLookUp, HoldsNobodyUp) {
    client.Poll();
    // While the name is being looked up the client is neither connected nor lost: Send refuses and
    // no event comes.
    EXPECT_FALSE(client->Send(ServerPeer, Text("too early")));
    EXPECT_TRUE(client.seen.empty());
    slowNameMayBeFound = true;
    EXPECT_TRUE(Until({&server, &client}, [&] { return client.Count(Kind::Connected) == 1; }));
}

TEST_F(SlowLookUp, IsForgottenByWhoLeavesOrGoesElsewhere) {
    Side other = Udp();
    ASSERT_TRUE(other->Listen(0));
    // Watches both sides for 200 ms; a stale answer that was still used would show as an event on
    // one of them.
    auto connectsNowhere = [&] {
        return !Until({&server, &client}, [&] { return !client.seen.empty() || !server.seen.empty(); }, 200ms);
    };
    // The unary plus turns each lambda into a function pointer, which gives the list one element
    // type. The first round leaves the fixture's look-up, the second the one begun at the end of
    // the first, and a third is still open after the loop.
    for (auto leave : {+[](Transport& client) { client.Stop(); }, +[](Transport& client) { client.Disconnect(0); }}) {
        leave(*client.transport);
        EndLookUp();
        EXPECT_TRUE(connectsNowhere());
        // Reset between the old look-up's end and the new one's start; otherwise the new one would
        // pass at once and the count would reach 2.
        slowNameMayBeFound = false;
        slowLookUpsEnded = 0;
        client->Connect(std::string(SlowName), server->Port());
    }
    // Replaces the pending attempt, whose late answer must not lead the client back to the first
    // server.
    client->Connect("127.0.0.1", other->Port());
    EndLookUp();
    EXPECT_TRUE(Until({&other, &server, &client}, [&] { return other.Count(Kind::Connected) == 1; }));
    EXPECT_TRUE(server.seen.empty());
}

TEST_F(SlowLookUp, OutlivesItsTransport) {
    client.transport.reset();
    EXPECT_EQ(slowLookUpsEnded, 0) << "the end waited for the look-up";
    // The fixture's destructor polls both sides, so the client needs a transport again.
    client = Udp();
}

TEST(UdpTransport, AnUnknownNameIsALostConnection) {
    auto client = Udp();
    // Connect does not wait for the name, so its failure can only come as an event.
    ASSERT_TRUE(client->Connect(std::string(UnknownName), 7777));
    EXPECT_TRUE(Until({&client}, [&] { return client.Count(Kind::Disconnected) == 1; }));
}

TEST(UdpTransport, RubbishHurtsNobodyElse) {
    auto server = Udp(), good = Udp();
    ASSERT_TRUE(server->Listen(0));
    good->Connect("127.0.0.1", server->Port());
    ASSERT_TRUE(Until({&server, &good}, [&] { return good.Count(Kind::Connected) == 1; }));

    // Twenty clients in turn send 50 messages, from 3000 bytes down to 60, over a road that
    // damages much of them. The condition does the sending, so the result of Until is not needed.
    for (int round = 0; round < 20; ++round) {
        LossyProxy road(server->Port());
        road.damagedPercent = 40;
        auto bad = Udp();
        bad->Connect("127.0.0.1", road.Port());
        int left = 50;
        Until(
            {&server, &good, &bad},
            [&] {
                bad->Send(ServerPeer, Bytes(left * 60, 1));
                return --left == 0;
            },
            5s, &road);
        ASSERT_GT(road.damaged, 0);
    }
    // The good client was the first to connect and is peer 1. The search below goes by that number
    // as well as the text, since the other clients' events land in the same list.
    server.seen.clear();
    good->Send(ServerPeer, Text("still here"));
    EXPECT_TRUE(Until({&server, &good}, [&] {
        return std::ranges::any_of(server.seen,
                                   [](auto& event) { return event.peer == 1 && event.data == Text("still here"); });
    }));
}

TEST(UdpTransport, ReadsOnBehindDatagramsThatAreEmptyOrTooLong) {
    // In each run 200 datagrams lie before the real message: 100 of one byte and 100 empty ones,
    // ten of which have 4100 bytes in the second run. One Poll must get past them all; an empty
    // datagram reads as 0 bytes, which must not pass for the end.
    for (size_t length : {0, 4100}) {
        Connection link;
        for (int i = 0; i < 100; ++i) {
            SendDatagram(link.server->Port(), Bytes(i % 10 == 0 ? length : 0));
            SendDatagram(link.server->Port(), Bytes(1));
        }
        link.client->Send(ServerPeer, Text("behind them"));
        // Sends without polling, so the message already waits behind the others when the server
        // polls.
        link.client->Flush();
        link.server.Poll();
        EXPECT_EQ(link.server.messages, std::vector<Bytes>{Text("behind them")}) << length;
    }
}

// The road changes what the first piece of a message says about the number of its pieces.
TEST(UdpTransport, DropsAPieceThatClaimsMoreOthersThanItsMessageCanHave) {
    auto server = Udp(), client = Udp();
    ASSERT_TRUE(server->Listen(0));
    LossyProxy road(server->Port());
    client->Connect("127.0.0.1", road.Port());
    ASSERT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Connected) == 1; }, 5s, &road));
    const Bytes firstOfTwo{0, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0x07, 0xD0}; // pieces, this one's number, 2,000 bytes
    bool seen = false;
    road.change = [&](Bytes& datagram) {
        auto found = std::ranges::search(datagram, firstOfTwo);
        // Turns 0x00000002 into 0x000F0002, which is 983,042 pieces. The flag is set only when the
        // pattern is found, and exchange limits the change to the first find, so a repeat passes
        // as it was.
        if (!found.empty() && !std::exchange(seen, true)) found[1] = 0x0F;
    };
    client->Send(ServerPeer, Bytes(2000, 1));
    // Had the server believed it, it would wait for a million pieces and refuse the true ones.
    EXPECT_TRUE(Until({&server, &client}, [&] { return server.messages.size() == 1; }, 10s, &road));
    EXPECT_TRUE(seen);
}

TEST(UdpTransport, DropsAClientThatLeavesTooMuchUnconfirmed) {
    Connection link;
    // So long a timeout leaves unconfirmed messages as the reason for dropping. The client is not
    // polled from here on and confirms nothing: 1000 waiting messages are borne, though the first
    // takes many pieces, and the next is one too many.
    link.server->settings.timeout = 1000;
    auto isDropped = [&] { return link.server.Count(Kind::Disconnected) == 1; };
    for (int i = 0; i < 1000; ++i) link.server->Send(1, Bytes(i == 0 ? 20'000 : 4));
    EXPECT_FALSE(Until({&link.server}, isDropped, 300ms));
    link.server->Send(1, Bytes(4));
    EXPECT_TRUE(Until({&link.server}, isDropped));
}

TEST(UdpTransport, KeepsNoPlaceForWhoAsksToConnectAndThenIsSilent) {
    auto server = Udp(), silent = Udp(), next = Udp();
    server->settings.maxPeers = 1;
    server->settings.requestTimeout = 0.2f;
    ASSERT_TRUE(server->Listen(0));
    silent->Connect("127.0.0.1", server->Port());
    // Gets this request to the server first, where it takes the only place. As this side is not
    // polled again, the place must come free through the request timeout.
    silent->Flush();
    next->Connect("127.0.0.1", server->Port());
    EXPECT_TRUE(Until({&server, &next}, [&] { return next.Count(Kind::Connected) == 1; }, 4s));
}

TEST(UdpTransport, ConfirmationsTravelWithTheAnswers) {
    auto server = Udp(), client = Udp();
    server->settings.timeout = client->settings.timeout = 1000; // no probes
    ASSERT_TRUE(server->Listen(0));
    LossyProxy road(server->Port());
    client->Connect("127.0.0.1", road.Port());
    ASSERT_TRUE(Until({&server, &client}, [&] { return server.Count(Kind::Connected) == 1; }, 5s, &road));
    client->Send(ServerPeer, Text("question"));
    client->Flush();
    road.Pump();
    SendDatagram(server->Port(), Bytes(1)); // the last datagram of a poll is confirmed at once

    int datagrams = 0;
    // Counting starts once the question has crossed. The client is no longer polled, so what
    // passes now comes from the server; a confirmation sent apart from the answer would make two.
    road.change = [&](Bytes&) { ++datagrams; };
    server.Poll();
    ASSERT_EQ(server.messages.size(), 1u);
    server->Send(1, Text("answer"));
    server->Flush();
    road.Pump();
    EXPECT_EQ(datagrams, 1);
}

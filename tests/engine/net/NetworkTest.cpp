/*
 * Runs servers and clients inside one process and checks what they share: connections, approval,
 * objects shown to chosen peers, variables and calls in both directions. Each Peer is an app with
 * its own Network(), and calling a peer with a lambda runs the lambda inside that app. Messages
 * are handled when the apps are stepped, so a test acts, steps and then looks. Some tests put a
 * bare transport in place of one side and send handmade bytes, which ties them to the message
 * layout and to the order in which Room declares its variables.
 */
#include <chrono>
#include <random>
#include <thread>

#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/NetworkPeer.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

/// What a match would share: written by the server, by player 1, and calls both ways.
class Room : public NetworkObject {
public:
    // The order of these fields is their number on the wire: the handmade messages below address
    // player1 as 0 and name1 as 1.
    NetworkVariable<uint64_t> player1{*this};
    // The rule looks up player1 at the moment of the check, so the right to write moves when the
    // server seats someone else.
    NetworkVariable<std::string> name1{*this, "", [this](PeerId writer) { return writer == player1; }};
    NetworkVariable<int32_t> court{*this, 5, [this](PeerId writer) { return writer == player1; }};

    std::vector<std::string> heard;
    bool wasCreatedWithValues = false;
    int spawned = 0;

    Room() {
        FromClients("Hit", &Room::OnHit);
        FromClients("Raw", &Room::OnRaw);
        FromServer("Say", &Room::OnSay);
    }
    void OnCreated() override { wasCreatedWithValues = player1 != 0u; }
    void OnSpawned() override { ++spawned; }

    // The network supplies the sender, and the other arguments are decoded from the call; the
    // reply goes to that sender alone.
    void OnHit(PeerId sender, Vec3 ball, const std::string& how) {
        heard.push_back(fmt::format("{} hits {} at {}", sender, how, ball.z));
        CallClient(sender, "Say", "well hit");
    }
    void OnRaw(PeerId sender, BitReader& in) { heard.push_back(fmt::format("{} sends {}", sender, in.Read<int>())); }
    void OnSay(std::string text) { heard.push_back(std::move(text)); }
};

// Each Peer registers the same names, since a client builds a shown object from its own template.
// Panel has no NetworkObject and must not be built on a message's word.
void RegisterRoom() {
    Templates::Register("Room", [] {
        auto object = SceneObject::Make("room");
        object->Add<Room>();
        return object;
    });
    Templates::Register("Panel", [] { return SceneObject::Make("panel"); });
}

struct Peer : TestApp {
    explicit Peer(std::shared_ptr<LoopbackTransport::Wire> wire) {
        RegisterRoom();
        // Without a wire the default transport stays, which is the UDP run.
        if (wire) Network().transport = std::make_unique<LoopbackTransport>(wire);
        connected = Network().OnClientConnected.Add([this](PeerId id) { events.push_back(fmt::format("+{}", id)); });
        left = Network().OnClientDisconnected.Add([this](PeerId id) { events.push_back(fmt::format("-{}", id)); });
    }
    Ref<Room> room() {
        return (*this)([] { return engine::Find<Room>(); });
    }

    std::vector<std::string> events;
    Subscription connected, left;
};

/// One server with two phones, in memory or over UDP.
class NetworkStory : public testing::TestWithParam<bool> {
protected:
    std::shared_ptr<LoopbackTransport::Wire> wire = GetParam() ? nullptr : std::make_shared<LoopbackTransport::Wire>();
    Peer server{wire}, one{wire}, two{wire};

    void Frames(int count = 5) {
        for (int i = 0; i < count; ++i)
            for (Peer* peer : {&server, &one, &two}) {
                peer->Step(0.02);
                // Real packets need real time to arrive; the wire in memory does not.
                if (!wire) std::this_thread::sleep_for(std::chrono::milliseconds(2));
            }
    }
    void Connect(Peer& phone, std::string_view data = "") {
        // The host was started with port 0, so the port it really got has to be asked for.
        uint16_t port = server([] { return Network().port; });
        phone([&] {
            Network().port = port;
            Network().connectionData = Bytes(data.begin(), data.end());
            Network().StartClient();
        });
        Frames();
    }
    void StartHost() {
        server([] {
            Network().port = 0;
            ASSERT_TRUE(Network().StartHost(NetworkPeer::Guests::Welcome));
        });
    }
    Ref<Room> SpawnRoom() {
        return server([] {
            auto room = Instantiate("Room")->Get<Room>();
            // Values set before Spawn travel with the creation, and player1 = 1 gives the first
            // phone the right to write name1 and court.
            room->player1 = 1;
            room->name1 = "set early";
            room->Spawn("Room");
            return room;
        });
    }
};

INSTANTIATE_TEST_SUITE_P(, NetworkStory, testing::Bool(),
                         [](auto& info) { return std::string(info.param ? "Udp" : "Loopback"); });

}

TEST_P(NetworkStory, TwoPhonesMeetInARoom) {
    StartHost();
    server([] {
        EXPECT_TRUE(Network().IsServer() && Network().IsClient() && Network().IsConnectedClient());
        EXPECT_EQ(Network().LocalId(), ServerPeer);
    });
    Connect(one);
    Connect(two);
    EXPECT_EQ(server.events, (std::vector<std::string>{"+1", "+2"}));
    EXPECT_EQ(two.events, std::vector<std::string>{"+2"});
    two([] {
        EXPECT_TRUE(Network().IsConnectedClient() && !Network().IsServer());
        EXPECT_EQ(Network().LocalId(), 2u);
    });

    auto room = SpawnRoom();
    Frames();
    EXPECT_FALSE(one.room()) << "nobody sees it yet";

    // Showing it twice to phone 2 must not create it twice, as the spawned count checks below.
    server([&] { room->ShowTo(1), room->ShowTo(2), room->ShowTo(2); });
    Frames();
    for (Peer* phone : {&one, &two}) {
        ASSERT_TRUE(phone->room());
        EXPECT_TRUE(phone->room()->wasCreatedWithValues);
        EXPECT_EQ(phone->room()->spawned, 1);
        EXPECT_EQ(phone->room()->name1.Value(), "set early");
        EXPECT_EQ(phone->room()->court, 5);
    }

    std::vector<std::string> changes;
    auto listening = two.room()->name1.OnChanged.Add(
        [&](const std::string& old, const std::string& name) { changes.push_back(old + " > " + name); });
    one([&] { one.room()->name1 = "Ada", one.room()->court = 2; });
    Frames();
    EXPECT_EQ(room->name1.Value(), "Ada");
    EXPECT_EQ(two.room()->court, 2);
    EXPECT_EQ(changes, std::vector<std::string>{"set early > Ada"});

    one([&] { one.room()->CallServer("Hit", Vec3(0, 1, 12), "hard"); });
    BitWriter raw;
    raw.Write(-3);
    two([&] { two.room()->CallServer("Raw", raw); });
    // The host's own call and its answer run at once, before a frame, while those of the phones
    // wait for the next Frames.
    server([&] { room->CallServer("Hit", Vec3(0, 1, -12), "softly"); });
    EXPECT_EQ(room->heard, (std::vector<std::string>{"0 hits softly at -12", "well hit"})) << "a host needs no network";
    Frames();
    server([&] { room->CallClients("Say", "out"); });
    Frames();
    // Calls from two connections have no fixed order between them, so membership is checked.
    EXPECT_THAT(room->heard, testing::IsSupersetOf({"1 hits hard at 12", "2 sends -3", "out"}));
    EXPECT_EQ(one.room()->heard, (std::vector<std::string>{"well hit", "out"}));
    EXPECT_EQ(two.room()->heard, std::vector<std::string>{"out"});

    server([&] { room->HideFrom(1); });
    Frames();
    EXPECT_FALSE(one.room());
    EXPECT_TRUE(two.room());
    server([&] { Destroy(Ref<SceneObject>(&room->Owner())); });
    Frames();
    EXPECT_FALSE(two.room());

    one([] { Network().Stop(); });
    Frames();
    EXPECT_EQ(server.events.back(), "-1");
    server([] { Network().Stop(); });
    Frames();
    EXPECT_EQ(two.events.back(), "-2");
    EXPECT_EQ(one.events, std::vector<std::string>{"+1"}) << "who leaves by itself hears nothing";
}

TEST_P(NetworkStory, TheServerDecidesWhoComesIn) {
    StartHost();
    auto approval = server([] {
        // An exception in the handler counts as a refusal: its text goes to the log and the client
        // is told just "refused".
        return Network().OnApproval.Add([](PeerId id, const Bytes& data) {
            if (AsText(data).empty()) throw std::runtime_error("no data");
            return id == 1 ? Approval::Yes() : Approval::No("room " + AsText(data) + " is full");
        });
    });
    server.Expect("no data");
    Connect(one, "r");
    Connect(two, "r");
    EXPECT_TRUE(one([] { return Network().IsConnectedClient(); }));
    two([] {
        EXPECT_FALSE(Network().IsClient());
        EXPECT_EQ(Network().DisconnectReason(), "room r is full");
    });
    // A client that was never let in has no id, so its loss is reported as 0.
    EXPECT_EQ(two.events, std::vector<std::string>{"-0"});
    EXPECT_EQ(server.events, std::vector<std::string>{"+1"});
    Connect(two, "");
    EXPECT_EQ(two([] { return Network().DisconnectReason(); }), "refused");
}

namespace {

/// A host and a bare transport that says whatever it likes.
struct Stranger : testing::Test {
    std::shared_ptr<LoopbackTransport::Wire> wire = std::make_shared<LoopbackTransport::Wire>();
    Peer app{wire};
    LoopbackTransport outside{wire};

    // Connects the bare transport without a hello, so the host knows of a connection but has no
    // client for it yet.
    void Start() {
        ASSERT_TRUE(Network().StartHost(NetworkPeer::Guests::Welcome));
        outside.Connect("", 7777);
        app.Step(0.02);
    }
    void Send(std::initializer_list<int> bytes) {
        outside.Send(ServerPeer, Bytes(bytes.begin(), bytes.end()));
        app.Step(0.02);
    }
    int Warnings() { return int(std::ranges::count(app.Lines(), LogType::Warning, &LogEntry::type)); }
};

}

TEST_F(Stranger, OnlyWhoDoesNotPresentItselfIsDropped) {
    Start();
    Send({0, 0});
    LoopbackTransport silent{wire};
    silent.Connect("", 7777);
    // After 9.5 seconds the silent connection has seen nothing but its opening; by 10.5 seconds it
    // has been closed.
    app.Run(9.5);
    EXPECT_EQ(silent.Poll().size(), 1u);
    app.Run(1);
    EXPECT_EQ(silent.Poll().back().kind, TransportEvent::Kind::Disconnected);
    EXPECT_EQ(app.events, std::vector<std::string>{"+1"});
}

TEST_F(Stranger, HasNoRightsButItsOwn) {
    // The first byte of a message is its kind; a call then names the object, the method as a
    // counted text, and the arguments.
    constexpr int hello = 0, call = 5, variable = 6;
    Start();
    auto room = SceneObject::Make()->Add<Room>();
    room->player1 = 2;
    room->Spawn("Room");

    Send({variable, 1, 1, 1, 'x'});
    EXPECT_EQ(Warnings(), 1) << "not approved";
    Send({hello, 0});
    EXPECT_EQ(app.events, std::vector<std::string>{"+1"});
    Send({call, 1, 3, 'R', 'a', 'w', 2});
    EXPECT_EQ(Warnings(), 2) << "does not see the room";
    room->ShowTo(1);
    // The final 2 is a signed number with the sign in its lowest bit, so Raw reads it as 1.
    Send({call, 1, 3, 'R', 'a', 'w', 2});
    EXPECT_EQ(room->heard, std::vector<std::string>{"1 sends 1"});
    EXPECT_EQ(Warnings(), 2);

    // Each message must cost exactly one warning and change nothing; the 250 announces three more
    // bytes, so that Hit breaks off.
    for (std::initializer_list<int> message :
         std::initializer_list<std::initializer_list<int>>{{variable, 1, 1, 1, 'x'},         // player 2's name
                                                           {variable, 1, 0, 1},              // the server's variable
                                                           {variable, 1, 9, 1},              // none
                                                           {call, 1, 3, 'S', 'a', 'y', 0},   // for the server to call
                                                           {call, 1, 3, 'B', 'y', 'e'},      // unknown
                                                           {call, 1, 3, 'H', 'i', 't', 250}, // broken off
                                                           {call, 2, 3, 'R', 'a', 'w', 2},   // another object
                                                           {hello, 0},                       // again
                                                           {99},
                                                           {}}) {
        int before = Warnings();
        Send(message);
        EXPECT_EQ(Warnings(), before + 1);
    }
    EXPECT_EQ(room->player1, 2u);
    EXPECT_EQ(room->name1.Value(), "");
    EXPECT_EQ(room->heard.size(), 1u);
    Send({call, 1, 3, 'R', 'a', 'w', 4});
    EXPECT_EQ(room->heard.size(), 2u) << "the connection goes on";

    for (int i = 0; i < 300; ++i) outside.Send(ServerPeer, Bytes{99});
    app.Step(0.02);
    EXPECT_EQ(app.events.back(), "-1") << "enough is enough";
}

TEST_F(Stranger, WhoFloodsTheServerIsDropped) {
    // atOnce goes out in the first second and eachSecond in the 29 after it. 50 calls a second
    // pass, 80 do not, and one call a second is too much when it carries 100,000 bytes.
    struct Row {
        int atOnce, eachSecond;
        size_t length;
        bool stays;
    };
    uint64_t number = 0;
    for (Row row : {Row{499, 0, 0, true}, Row{0, 50, 0, true}, Row{0, 80, 0, false}, Row{0, 1, 100'000, false}}) {
        Start();
        auto room = SceneObject::Make()->Add<Room>();
        room->Spawn("Room");
        Send({0, 0});
        room->ShowTo(Network().Clients().at(0));
        BitWriter call;
        call.Write(uint8_t{5});
        // The object's id: it goes on counting when the host starts again, so number must rise
        // once for each Spawn.
        call.Write(++number);
        call.Write(std::string("Raw"));
        // The first byte is the number that Raw reads; the others just add length.
        call.Append(Bytes(row.length + 1, 2));
        for (int second = 0; second < 30; ++second) {
            for (int i = 0; i < (second == 0 ? row.atOnce : row.eachSecond); ++i) outside.Send(ServerPeer, call.Data());
            app.Run(1);
        }
        EXPECT_EQ(Network().Clients().size(), row.stays ? 1 : 0) << row.atOnce << " " << row.eachSecond;
        EXPECT_EQ(Warnings(), 0);
    }
}

TEST_F(Stranger, RubbishHurtsNeitherServerNorClient) {
    // A fixed seed and a plain remainder give the same numbers on every platform, unlike the
    // standard distributions, so a failure can be repeated.
    std::mt19937 random(5);
    auto any = [&](int below) { return int(random() % unsigned(below)); };
    // Starts with a kind below 8 and a small number, adds known names with their length at one
    // chance in five, and keeps about half of the filling below 4; pure noise would rarely look
    // like a real message.
    auto rubbish = [&] {
        Bytes message{uint8_t(any(8)), uint8_t(any(3))};
        for (std::string_view word : {"Room", "Panel", "Hit", "Say", "Raw"})
            if (any(5) == 0)
                message.push_back(uint8_t(word.size())), message.insert(message.end(), word.begin(), word.end());
        for (int i = any(20); i > 0; --i) message.push_back(uint8_t(any(2) ? any(256) : any(4)));
        return message;
    };
    for (int round = 0; round < 30; ++round) {
        Start();
        auto room = SceneObject::Make()->Add<Room>();
        room->Spawn("Room");
        Send({0, 0});
        if (!Network().Clients().empty()) room->ShowTo(Network().Clients()[0]);
        for (int i = 0; i < 150; ++i) outside.Send(ServerPeer, rubbish());
        app.Step(0.02);
        Destroy(Ref<SceneObject>(&room->Owner()));
    }

    // Now the sides change: outside listens as the server and the app's client gets the rubbish.
    for (int round = 0; round < 30; ++round) {
        Network().Stop();
        outside.Listen(7777);
        Network().StartClient();
        outside.Poll();
        outside.Send(PeerId(round + 1), Bytes{1, 0, 7});
        for (int i = 0; i < 150; ++i) outside.Send(PeerId(round + 1), rubbish());
        app.Step(0.02);
        EXPECT_FALSE(FindObject("panel")) << "not a template for the network";
        for (auto& room : FindAll<Room>()) Destroy(Ref<SceneObject>(&room->Owner()));
        outside.Stop();
    }
}

TEST(NetworkPeer, ALoneHostOpensNoPort) {
    auto wire = std::make_shared<LoopbackTransport::Wire>();
    Peer phone(wire);
    EXPECT_TRUE(Network().StartHost());
    // A host without guests leaves port 7777 free, so another transport can listen on it; that in
    // turn makes StartServer fail.
    LoopbackTransport other(wire);
    EXPECT_TRUE(other.Listen(7777));
    EXPECT_FALSE(Network().StartServer()) << "the port is taken";
}

TEST(NetworkPeer, AServerThatClosesIsALostConnectionNotTheEndOfTheRoom) {
    auto wire = std::make_shared<LoopbackTransport::Wire>();
    Peer phone(wire);
    // Made last, so the bare Network() calls below belong to the server, and those of the phone
    // have to go through phone(...).
    auto server = std::make_unique<Peer>(wire);
    EXPECT_TRUE(Network().StartServer());
    auto room = Instantiate("Room")->Get<Room>();
    room->Spawn("Room");
    auto showing = Network().OnClientConnected.Add([&](PeerId id) { room->ShowTo(id); });

    phone([] { Network().StartClient(); });
    for (int i = 0; i < 3; ++i) phone.Step(0.02), server->Step(0.02);
    ASSERT_TRUE(phone.room());
    server.reset();
    phone.Step(0.02);
    EXPECT_TRUE(phone.room());
    EXPECT_FALSE(phone.room()->Spawned());
    EXPECT_EQ(phone.events.back(), "-1");
}

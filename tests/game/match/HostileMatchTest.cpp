// What others send can be anything: nothing breaks, and everybody else's match goes on.

#include <filesystem>
#include <random>

#include "engine/app/Clock.h"
#include "engine/net/BitReader.h"
#include "engine/net/BitWriter.h"
#include "engine/net/NetworkPeer.h"
#include "game/match/network/GenericGameMessage.h"
#include "game/match/network/MatchSnapshot.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "tests/game/match/NetworkedMatch.h"

using namespace engine;
using namespace match;

namespace {

/// Values that no honest machine would send, in a form that can be read.
struct Wild {
    // The standard fixes the numbers that this generator gives for a seed, so a run that fails can
    // be repeated.
    std::mt19937 random;

    explicit Wild(uint32_t seed) : random(seed) {}
    // limit must not be 0, as it is a divisor; callers with a size check first that it isn't
    // empty.
    size_t Below(size_t limit) { return random() % limit; }

    void Make(bool& value) { value = Below(2); }
    // Three times out of four this is a small number from 0 to 7, which may mean something to the
    // receiver, and else any byte.
    void Make(uint8_t& value) { value = uint8_t(Below(4) ? Below(8) : random()); }
    void Make(BallState& value) { value = BallState(Below(8)); }
    void Make(int32_t& value) {
        constexpr int32_t values[] = {0, 1, -1, 7, INT32_MAX, INT32_MIN};
        value = values[Below(std::size(values))];
    }
    void Make(float& value) {
        // Among these are a negative zero, a number too small for a normal float, and 3e38, which
        // overflows to infinity when it is doubled.
        constexpr float values[] = {0, -0.0f, 1e-40f, 1e-6f, 0.3f, 1, -1, 12, -12, 1000, -1000, 3e38f, -3e38f};
        value = values[Below(std::size(values))];
    }
    void Make(Vec3& value) {
        for (int axis = 0; axis < 3; ++axis) Make(value[axis]);
    }
    void Make(std::vector<Vec3>& values) {
        values.resize(Below(5));
        for (Vec3& value : values) Make(value);
    }
    void Make(std::string& value) {
        // Some of these can't be read as JSON, some are JSON of the wrong kind, and some have the
        // right fields with numbers at or beyond their limits, such as 1e999, which fits no
        // double.
        constexpr const char* values[] = {
            "",
            "{",
            "null",
            "[]",
            "7",
            "\"\"",
            "\"crit\"",
            "true",
            R"({"UserId":"a","Stamina":1e999})",
            R"({"UserId":7,"Name":[],"Power":"x"})",
            R"([{"templateName":"owl_racket","grade":2147483647},{"templateName":null,"grade":-5}])",
            R"({"StartingHealth":2147483647,"BaseDamage":-2147483648,"BonusDamage":2147483647,"CritMultiplier":1e38,
                "AceMultiplier":-1e38,"SlamMultiplier":1e38,"RoundPercent":3e38})",
            R"({"RallyLength":4294967295,"PlayerRallies":2147483647,"OpponentRallies":-1})",
            R"({"RallyLength":10000,"PlayerRallies":10000,"OpponentRallies":0})",
        };
        value = values[Below(std::size(values))];
    }

    // The type picks the overload above that fills the value. A call with a new type of argument
    // needs an overload of its own.
    template <class T>
    T Make() {
        T value{};
        Make(value);
        return value;
    }

    /// A message of any type and sender, sometimes the right one.
    std::string Message(uint64_t sender) {
        // The members are drawn in the order written, as braces guarantee. The sender is the given
        // one about three times out of four.
        GenericGameMessage message{Make<float>(), Below(4) ? sender : random(), GenericGameMessageType(Below(9)),
                                   Make<std::string>()};
        std::string json = WriteJson(message);
        // One message in eight is cut off somewhere, perhaps down to nothing, so that reading it
        // fails halfway.
        return Below(8) ? json : json.substr(0, Below(json.size()));
    }

    // The types have to be those of the called method, in its order: the values are wild, but
    // their form has to be right for the call to get as far as the game.
    template <class... Args>
    void Call(NetworkManager& session, const char* method) {
        // The same helper serves both directions: on a phone it calls the server, and on the
        // server it calls the phones.
        bool toServer = !Network().IsServer();
        toServer ? session.CallServer(method, Make<Args>()...) : session.CallClients(method, Make<Args>()...);
    }
    using V = Vec3;

    void CallServer(NetworkManager& session) {
        using Drags = std::vector<Vec3>;
        switch (Below(12)) {
            case 0:
                return Call<bool, bool, float, V, V, float, float, float, Drags>(session, "HitBallRpcNew");
            case 1:
                return Call<bool, float, V, V, float, float, float, Drags>(session, "HitBallRpc");
            case 2:
                return Call<V, float>(session, "ClientCollisionRpc");
            case 3:
                return Call<bool, V, float>(session, "SetManualTargetRpc");
            case 4:
                return Call<bool, V, float, float>(session, "EndRunRpc");
            case 5:
                return Call<bool>(session, "PlayerReadyRpc");
            case 6:
                return Call<int32_t, uint8_t>(session, "SetGameValuesRpc");
            case 7:
                return Call<std::string>(session, "SetConfigRpc");
            case 8:
                return Call<std::string>(session, "SetGearRpc");
            case 9:
                return Call<>(session, "RequestSyncRpc");
            case 10:
                return Call<bool>(session, "SwipeStartedRpc");
            default:
                // The phone's own id goes in, so that many messages name their true sender and
                // aren't turned down for that alone.
                return session.CallServer("SendGenericMessageRPC", Message(Network().LocalId()));
        }
    }
    // The counterpart of CallServer, to be run inside the server's app: these are the calls that
    // phones take from it.
    void CallPhones(NetworkManager& session) {
        switch (Below(9)) {
            case 0:
                return Call<bool, bool, float, V, V, V, float, bool, BallState>(session, "HitBallRpcCNew");
            case 1:
                return Call<bool, float, V, V, V, float, bool, BallState>(session, "HitBallRpcC");
            case 2:
                return Call<bool, V, V, BallState>(session, "MissBallRpcC");
            case 3:
                return Call<bool, BallState, bool, bool, bool, int32_t, int32_t>(session, "OfficiateRpc");
            case 4:
                return Call<bool, V, float>(session, "SetManualTargetRpcC");
            case 5:
                return Call<bool, V, float, float>(session, "EndRunRpcC");
            case 6:
                return Call<bool>(session, "PlayerReadyRpcC");
            case 7:
                return session.CallClients("ReceiveGenericMessageRPC", Message(Network().LocalId()));
            default:
                return session.CallClients("RequestSyncRpcC", Bits());
        }
    }

    /// Any bits, also for a snapshot.
    BitWriter Bits() {
        // Up to 199 bytes. Nothing gives them a form, unlike the arguments that Call makes.
        BitWriter bits;
        for (size_t i = Below(200); i > 0; --i) bits.Write(uint8_t(Below(3) ? Below(241) : random()));
        return bits;
    }
};

// These calls carry text that has to be parsed, and some of the wild text can't be. Their names
// are therefore expected in the log of the app that receives them.
void ExpectFailures(TestApp& app) {
    for (const char* text : {"SendGenericMessageRPC", "ReceiveGenericMessageRPC", "SetConfigRpc", "SetGearRpc"})
        app.Expect(text);
}

}

// One phone calls the server with wild values all through its match. In the next room nobody notices.
TEST(HostileMatch, LeavesTheServerAndOtherRoomsAlone) {
    Wire wire = SlowWire();
    ServerApp server(wire);
    ExpectFailures(server);
    // Both rooms are on one server, and only the room's name keeps them apart.
    PhonePair spoilt("spoilt", server.port, wire), honest("honest", server.port, wire);
    Wild wild(1);
    for (int step = 0; step < 60 * 600 && !honest.IsOver(); ++step) {
        server.Step(frame);
        // The spoilt pair goes on playing its match as well, so the wild calls meet a game in many
        // different states.
        spoilt.Play();
        honest.Play();
        spoilt.second([&] { // not so often that it is sent away for that
            // The phone may have lost its session by now, and then there is nothing to call
            // through.
            if (auto* session = spoilt.second.Session(); session && step % 2 == 0) wild.CallServer(*session);
        });
    }
    honest.ExpectSameMatch();
}

// What can't be read at all has no effect, and who goes on sending it is sent away.
TEST(HostileMatch, EndsForWhoSendsNoise) {
    Wire wire = SlowWire();
    ServerApp server(wire);
    PhonePair phones("court", server.port, wire);
    phones.second.Expect("CLIENT DISCONNECTED!");
    Wild wild(2);
    // Besides calls that a phone may make, there is one that the server makes to phones, and one
    // that doesn't exist.
    constexpr const char* methods[] = {"HitBallRpcNew",      "HitBallRpc",       "ClientCollisionRpc", "EndRunRpc",
                                       "SetManualTargetRpc", "SetGameValuesRpc", "OfficiateRpc",       "NoSuchMethod"};
    for (int step = 0; step < 60 * 600 && !phones.first.won; ++step) {
        server.Step(frame);
        phones.Play();
        // One call in 30 steps is enough, as it is what the calls hold that gets the phone sent
        // away, not how many come at once.
        if (step % 30 != 0) continue;
        phones.second([&] {
            if (auto* session = phones.second.Session()) {
                BitWriter noise;
                // 0 to 11 bytes, all of them 255, stand where the method's arguments should be.
                for (size_t i = wild.Below(12); i > 0; --i) noise.Write(uint8_t(255));
                session->CallServer(methods[wild.Below(std::size(methods))], noise);
            }
        });
    }
    // The phone that sent the noise is gone, so the other one wins. The log line below shows that
    // the noise was noticed as such.
    EXPECT_TRUE(phones.first.won.value_or(false));
    EXPECT_TRUE(server.Logged("makes no sense"));
}

TEST(HostileMatch, LeavesPhonesRunning) {
    Wire wire = SlowWire();
    ServerApp server(wire);
    PhonePair phones("court", server.port, wire);
    for (TestApp* phone : {&phones.first, &phones.second}) ExpectFailures(*phone);
    Wild wild(3);
    for (int step = 0; step < 60 * 60; ++step) {
        server.Step(frame);
        phones.Play();
        server([&] {
            if (auto* session = server.Session("court"))
                for (int i = 0; i < 3; ++i) wild.CallPhones(*session);
        });
    }
    // A wild call may well end the match, so either a result or a session that still runs will do.
    EXPECT_TRUE(phones.first.won || phones.first.Session());
}

// A room's name comes from a phone, and names a log file.
TEST(HostileMatch, WritesNoFileOutsideTheLogFolder) {
    Wire wire = SlowWire();
    ServerApp server(wire);
    // The names try to climb out of the folder, start at the root, break a line, or use the other
    // kind of slash.
    for (const char* name : {"../../escape", "/tmp/escape", "..", "a/../../b", "line\nbreak", "\\..\\"}) {
        PhonePair phones(name, server.port, wire);
        for (int step = 0; step < 60 * 3; ++step) {
            server.Step(frame);
            phones.Play();
        }
    }
    int logs = 0;
    // This looks through the whole working folder, so the test has to start in one without files:
    // a stray one would fail the check or spoil the count.
    for (const auto& file : std::filesystem::recursive_directory_iterator(".")) {
        if (file.is_directory()) continue;
        EXPECT_EQ(file.path().parent_path(), "./logs") << file.path();
        ++logs;
    }
    // One log for each of the six names: none is lost, and no two names end up in the same file.
    EXPECT_EQ(logs, 6);
    EXPECT_FALSE(std::filesystem::exists("/tmp/escape"));
}

TEST(HostileMatch, RefusesWhoNamesNoRoom) {
    Wire wire = SlowWire();
    ServerApp server(wire);
    Wild wild(4);
    std::string good = WriteJson(DefaultConnectionToken());
    for (int i = 0; i < 300; ++i) {
        Bytes payload(good.begin(), good.end());
        // The new size is below the old one, so at least the last byte is missing, and no payload
        // is the good token, even if no byte is changed afterwards.
        payload.resize(wild.Below(payload.size()));
        // Up to three bytes are replaced. The size may have become 0, and Below can't take that.
        for (size_t flips = wild.Below(4); flips > 0 && !payload.empty(); --flips)
            payload[wild.Below(payload.size())] = uint8_t(wild.random());
        TestApp phone;
        Network().transport = wire();
        Network().port = server.port;
        Network().connectionData = payload;
        Network().StartClient();
        for (int step = 0; step < 20; ++step) {
            phone.Step(frame);
            server.Step(frame);
        }
        EXPECT_FALSE(Network().IsConnectedClient()) << AsText(payload);
    }
    // The phones were turned away, and their attempts mustn't leave a room behind on the server
    // either.
    EXPECT_FALSE(server.Session("any"));
}

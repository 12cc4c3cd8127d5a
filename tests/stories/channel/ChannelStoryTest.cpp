/*
 * Lets the phone's real streaming client talk to the real back end and plays what goes wrong
 * between them: cut sockets, a restart, lost answers, wrong tokens and damaged frames. The fixture
 * opens a session on the server, signs the phone in with it and notes each MOVE the back end
 * processes. The tests subscribe with Start, push or send, and drive both sides by Until; what the
 * phone hears collects in feature->heard, and second clients write a Diary.
 */
#include "engine/stream/StreamFrame.h"
#include "engine/stream/WebSocketStreamingClient.h"
#include "game/api/AppModule.h"
#include "game/api/CustomCertificateHandler.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "game/backend/realtime/RealTime.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/messaging/LSMessageService.h"
#include "game/messaging/SubscriptionFactory.h"
#include "tests/engine/stream/Diary.h"
#include "tests/game/messaging/Listeners.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Mutate.h"
#include "tests/support/TestBackend.h"
#include "tests/support/WaitFor.h"

namespace messaging {
namespace {

using namespace std::string_literals;
using namespace testing;
using api::AppModule;
using authentication::NewJwtDto;
using backend::Backend;
using backend::RealTime;

constexpr const char* SharedKey = "0123456789abcdef";
constexpr const char* Item = "gameSession::7::42";

/// The phone of user 42 with the real client, and the real back end. The client's and the back end's clocks move only
/// when the story says so.
class ChannelStory : public Test {
protected:
    // The services must be up before the factory for clients is replaced and before a session is
    // opened. The same key goes to the phone and into the session, so that the back end can read
    // what the phone sends.
    ChannelStory() {
        server.GetApp().log.echo = false;
        server.Connect();
        StartServices();
        StreamingClient::Make = [this] { return MakeClient(); };
        authentication::UserEncryptedKey::CreateBase64Key(SharedKey);
        SignIn(OpenSession());
        HearMoves();
    }

    std::shared_ptr<StreamingClient> MakeClient() {
        // The client holds a share of the clock, so the clock lives as long as any client that
        // reads it.
        return std::make_shared<WebSocketStreamingClient>([now = clientTime] { return now->load(); });
    }
    NewJwtDto OpenSession() {
        return server([](Backend& backend) { return backend.Get<backend::Sessions>().Open("42", SharedKey); });
    }
    void OnServer(const std::function<void(RealTime&)>& work) {
        server([&](Backend& backend) { work(backend.Get<RealTime>()); });
    }
    void HearMoves() {
        OnServer([&](RealTime& realTime) {
            realTime.Hear("MOVE", [this, &realTime](const backend::Session& from, const Json& message) {
                // The move is noted before the socket is cut or the message refused, so moves
                // tells what was processed, not what was answered. A move to "moon" therefore
                // appears there although its sender is told that it failed.
                moves.push_back(from.userId + " " + message["to"].AsText());
                if (message["cut"].AsBool()) realTime.CutSockets();
                if (message["to"].AsText() == "moon") throw backend::Refusal{};
            });
        });
    }
    void Push(const std::string& message) {
        OnServer([&](RealTime& realTime) { realTime.Push(Item, message); });
    }
    void Send(const std::string& json) {
        service.SendMessage(PlainMessage(json), true, feature->Note("sent"), feature->Note("failed"));
    }

    template <class Condition>
    bool Until(Condition condition) {
        return WaitFor([&] { server.Step(0), app.Step(0.01); }, condition);
    }
    bool Hears(const std::string& line) {
        return Until([&] { return std::ranges::count(feature->heard, line) > 0; });
    }
    void Start() {
        service.Initialize("42", AppModule::GetLSUrl(), false);
        service.SubscribeToItem(SubscriptionFactory::GetGameSessionSubscription(Item), feature);
        ASSERT_TRUE(Hears("+"s + Item));
        // Takes away the line about the subscription, so that the tests find only what comes after
        // it.
        feature->News();
    }
    // The same settings the service would use, for clients beside it. Token and user can be given
    // apart, so that they can contradict each other.
    StreamSettings SettingsWith(const std::string& token, const std::string& userId = "42") {
        return {AppModule::GetLSUrl(),
                "QELHost",
                LSMessageService::GetUserAppId(userId),
                {{"QEL-USER-AUTH-TOKEN", token}, {"QEL-APP-ID", AppModule::GetAppId()}},
                api::CustomCertificateHandler::CheckFor(AppModule::GetLSUrl())};
    }

    std::shared_ptr<std::atomic<double>> clientTime = std::make_shared<std::atomic<double>>(0);
    TestApp app;
    std::shared_ptr<Feature> feature = std::make_shared<Feature>();
    TestBackend server;
    LSMessageService& service = *LSMessageService::Instance();
    std::vector<std::string> moves;
};

TEST_F(ChannelStory, AGlobalPushReachesThePhone) {
    Start();
    OnServer([](RealTime& realTime) { realTime.PushCommand("42", "CHARACTER_AUTO_UPDATE", 5); });
    EXPECT_TRUE(
        Until([] { return GlobalMessageReceiver::Instance()->GetDataFromQueue("CHARACTER_AUTO_UPDATE") == Json(5); }));
}

TEST_F(ChannelStory, PushesMissedInATunnelArriveOnceAndInOrder) {
    Start();
    Push("1");
    ASSERT_TRUE(Hears("1"));
    Push("2");
    // "2" may still be on its way when the sockets are cut, and "3" and "4" are pushed while the
    // phone is away. The list at the end fails on a gap as well as on a repetition.
    OnServer(&RealTime::CutSockets);
    Push("3");
    Push("4");
    ASSERT_TRUE(Hears("4"));
    Push("5");
    ASSERT_TRUE(Hears("5"));
    EXPECT_THAT(feature->heard, ElementsAre("1", "2", "3", "4", "5"));
}

TEST_F(ChannelStory, AMessageWhoseAnswerIsLostIsProcessedOnce) {
    Start();
    // The socket is cut after the move is noted and before an answer is sent, so the phone can't
    // know whether it arrived. It may send it again, but "42 net" must stand in moves once, and
    // before "42 line".
    Send(R"({"command": "MOVE", "userId": "42", "to": "net", "cut": true})");
    Send(R"({"command": "MOVE", "to": "line"})");
    ASSERT_TRUE(Until([&] { return feature->heard.size() == 2; }));
    EXPECT_THAT(feature->heard, Each("sent"));
    EXPECT_THAT(moves, ElementsAre("42 net", "42 line"));
}

TEST_F(ChannelStory, MessagesThatAreNotRightAreDenied) {
    app.Expect("Failed From onDeny");
    Start();
    // One message names another user, one has a command nobody hears, and one is refused by its
    // handler. Only the last gets as far as moves.
    Send(R"({"command": "MOVE", "userId": "43", "to": "net"})");
    Send(R"({"command": "DANCE"})");
    Send(R"({"command": "MOVE", "to": "moon"})");
    ASSERT_TRUE(Until([&] { return feature->heard.size() == 3; }));
    // The phone now encrypts with another key than the session knows, so even a proper move is
    // denied.
    authentication::UserEncryptedKey::CreateBase64Key("fedcba9876543210");
    Send(R"({"command": "MOVE", "to": "net"})");
    ASSERT_TRUE(Until([&] { return feature->heard.size() == 4; }));
    EXPECT_THAT(feature->heard, Each("failed"));
    EXPECT_THAT(moves, ElementsAre("42 moon"));
}

TEST_F(ChannelStory, ThePhoneFindsARestartedBackEndByItself) {
    Start();
    server.Kill();
    ASSERT_TRUE(Until([&] { return !service.Connected(); }));
    *clientTime = 60;
    // The phone doesn't report the loss of the item at once; it does after its clock has jumped to
    // 60.
    ASSERT_TRUE(Hears("-"s + Item));
    server.Restart();
    // The client's clock creeps on by 0.01 at each check, so that its pauses between attempts come
    // to an end.
    ASSERT_TRUE(Until([&] {
        *clientTime += 0.01;
        return feature->heard.back() == "+"s + Item;
    }));
    Push("back");
    EXPECT_TRUE(Hears("back"));
}

TEST_F(ChannelStory, AfterHalfAMinuteTheBackEndHasForgottenTheConnection) {
    Start();
    server([&](Backend& backend) {
        backend.Get<RealTime>().CutSockets();
        // One second more than the half minute for which a lost connection is remembered. Within
        // it "missed" would have been delivered late; now the phone gets a new subscription and
        // not the message.
        Time().realTime += 31;
    });
    Push("missed");
    ASSERT_TRUE(Hears("+"s + Item));
    EXPECT_THAT(feature->heard, ElementsAre("-"s + Item, "+"s + Item));

    auto diary = std::make_shared<Diary>();
    auto second = MakeClient();
    // This one asks for a snapshot, which would contain "missed" if the back end had kept it.
    second->Subscribe({"DISTINCT", Item, {"message"}, "", true, diary});
    second->Connect(SettingsWith(OpenSession().accessTokenWithKey));
    ASSERT_TRUE(Until([&] { return diary->Has("end of snapshot"); }));
    EXPECT_THAT(diary->News(), ElementsAre("subscribed", "end of snapshot")) << "nor does it keep what nobody hears";
}

TEST_F(ChannelStory, TwoPhonesOfOneAccountBothGetAPushAndNobodyGetsAnotherUsers) {
    Start();
    Push("before");
    auto diary = std::make_shared<Diary>();
    auto second = MakeClient();
    // An item that isn't his, though its last number ends in his own: 142 against 42. Comparing
    // only the end of the text would let him in.
    second->Subscribe({"DISTINCT", "gameSession::7::142", {"message"}, "", true, diary});
    second->Subscribe({"DISTINCT", Item, {"message"}, "", true, diary});
    second->Connect(SettingsWith(OpenSession().accessTokenWithKey));
    ASSERT_TRUE(Until([&] { return diary->Has("end of snapshot"); }));
    Push("after");
    ASSERT_TRUE(Hears("after") && Until([&] { return diary->Has("after"); }));
    // The second phone gets "before" as a snapshot, because it came later, and "after" live like
    // the first.
    EXPECT_THAT(diary->News(),
                ElementsAre("refused 403", "subscribed", "before (snapshot)", "end of snapshot", "after"));
}

TEST_F(ChannelStory, WhoIsNotWhoHeSaysIsRefused) {
    auto answerTo = [&](const StreamSettings& settings) {
        auto diary = std::make_shared<Diary>();
        auto client = MakeClient();
        client->SetListener(diary);
        client->Connect(settings);
        EXPECT_TRUE(Until([&] { return diary->Has("DISCONNECTED") || diary->Has("CONNECTED:WS-STREAMING"); }));
        // The second line tells how the attempt went; the first precedes the verdict.
        return diary->News().at(1);
    };
    NewJwtDto tokens = OpenSession();
    StreamSettings sound = SettingsWith(tokens.accessTokenWithKey), otherApp = sound;
    otherApp.headers.Set("QEL-APP-ID", "other");
    EXPECT_EQ(answerTo(sound), "CONNECTED:WS-STREAMING");
    EXPECT_EQ(answerTo(otherApp), "error 401");
    // A refresh token is no access token, and a sound token doesn't speak for another user: the
    // one is a 401, the other a 403.
    EXPECT_EQ(answerTo(SettingsWith(tokens.refreshToken)), "error 401");
    EXPECT_EQ(answerTo(SettingsWith(tokens.accessTokenWithKey, "43")), "error 403");
    // The settings are those accepted above. Only the hours that have passed turn them into a 401.
    server.GetApp().clock.utc += std::chrono::hours(2);
    EXPECT_EQ(answerTo(sound), "error 401");
}

TEST_F(ChannelStory, MutatedFramesDisturbNobodyElse) {
    Start();
    std::vector<std::string> failures;
    // Nonsense from one socket must not end up as an error in the back end's log.
    Subscription listening = server.GetApp().log.OnEntry.Add([&](const LogEntry& entry) {
        if (entry.type >= LogType::Error) failures.push_back(entry.text);
    });
    StreamSettings settings = SettingsWith(OpenSession().accessTokenWithKey);
    // The third has the largest id a signed 64-bit number can hold, so changes to it soon lead out
    // of range. The 50 tries of a round take the three in turn.
    const std::string sound[] = {
        R"({"type":"subscribe","id":1,"item":"gameSession::7::42","fields":["message"],"snapshot":true})",
        R"({"type":"unsubscribe","id":1})",
        R"({"type":"send","id":9223372036854775807,"sequence":"s","text":"{\"msg\":\"AAAA\",\"iv\":\"AAAA\"}"})"};
    std::string open = StreamFrame("open")
                           .Set("adapterSet", "QELHost")
                           .Set("user", settings.user)
                           .Set("connection", "c")
                           .Set("last", 1)
                           .ToString();

    // A fixed seed, so that a failure comes again in the next run.
    std::mt19937 luck(1);
    WebSocket socket;
    for (int round = 0; round < 40; ++round) {
        bool closed = false;
        socket.onOpened = [&] {
            // Every other round opens properly, so that the frames after it meet a connection that
            // is accepted; the rest try the opening itself.
            socket.Send(round % 2 ? Mutated(open, luck) : open);
            // Only those that can still be read as frames are sent, as one that can't would end
            // the round early.
            for (int i = 0; i < 50; ++i)
                if (std::string frame = Mutated(sound[i % 3], luck); ReadStreamFrame(frame)) socket.Send(frame);
            // Each round ends with something that makes the server close the socket, which the
            // wait below relies on: first a text one byte over the limit, later an array where an
            // object belongs.
            socket.Send(round == 0 ? std::string(MaxStreamFrameBytes + 1, ' ') : "[\"no object\"]");
        };
        socket.onFrame = [](std::string_view text) { EXPECT_TRUE(ReadStreamFrame(text)); };
        socket.onClosed = [&](int, std::string_view) { closed = true; };
        socket.Open({settings.serverAddress, settings.headers, settings.checkCertificate, MaxStreamFrameBytes});
        ASSERT_TRUE(Until([&] {
            // This socket isn't stepped by Until itself, so it gets up to five short waits between
            // the steps of the server.
            for (int i = 0; i < 5 && !closed; ++i) socket.Wait(0.001);
            return closed;
        }));
    }
    Push("still there");
    ASSERT_TRUE(Hears("still there"));
    // The one line is "still there": no damaged frame has disturbed the phone's subscription or
    // reached it as news.
    EXPECT_THAT(feature->heard, SizeIs(1));
    EXPECT_THAT(failures, IsEmpty());
    EXPECT_THAT(moves, IsEmpty());
}

}
}

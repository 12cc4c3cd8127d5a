/*
 * Checks how the message service connects, recovers, subscribes and sends, with a scripted
 * streaming client in place of the network. The fixture signs a user in and connects him; tests
 * then let the client lose, refuse or accept the connection and read what the service passes on.
 * Reports from the client reach the service's users on later frames, so News runs the app briefly
 * before it reads. Sent messages need a key for their encryption, which a test has to create
 * first.
 */
#include "game/messaging/LSMessageService.h"

#include <filesystem>

#include "engine/crypto/Aes.h"
#include "engine/device/Device.h"
#include "engine/stream/ScriptedStreamingClient.h"
#include "game/api/AppModule.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/messaging/LsConnectionUiHandler.h"
#include "game/messaging/SubscriptionFactory.h"
#include "tests/engine/storage/SmallDisk.h"
#include "tests/game/messaging/Listeners.h"
#include "tests/support/ApiTest.h"

namespace messaging {
namespace {

using namespace testing;
using authentication::UserEncryptedKey;
using authentication::UserService;
using enum LSConnStatus;

constexpr const char* Home = "https://realtime.darize.example/";
constexpr const char* Elsewhere = "https://session.test/";
// Sixteen characters, the length of an AES-128 key. The test of the encryption opens the messages
// with the same text.
constexpr const char* Key = "0123456789abcdef";

class Channel : public Test {
protected:
    // The order matters: the connection carries the user's token, so he has to be signed in before
    // Initialize.
    Channel() {
        app.Expect("No renewal of the tokens"); // there is no server to renew them
        StartServices();
        appId = api::AppModule::GetAppId();
        SignIn({.accessTokenWithKey = "first"});
        service.Initialize("42", Home, false);
        Frames();
    }

    // Long enough for waiting reports to be delivered, yet short beside the pauses and time-outs
    // that the tests measure.
    void Frames() { app.Run(0.05); }
    std::vector<std::string> News() {
        Frames();
        return feature->News();
    }
    // The outcome is noted in the same list as other news, as the message's text followed by sent
    // or failed.
    void Send(std::string json, bool retry = false) {
        service.SendMessage(PlainMessage(json), retry, feature->Note(json + " sent"), feature->Note(json + " failed"));
    }
    std::string LastToken() const { return *stream->connects.back().headers.Find("QEL-USER-AUTH-TOKEN"); }

    TestApp app;
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
    // The scripted client is in place before the constructor's body calls Initialize, so the
    // service's first connection already goes through it.
    std::shared_ptr<ScriptedStreamingClient> stream = ScriptedStreamingClient::Use();
    LSMessageService& service = *LSMessageService::Instance();
    std::shared_ptr<Feature> feature = std::make_shared<Feature>();
    std::vector<LSConnStatus> states;
    Subscription watching = service.OnLsConnectionStateChanged.Add([this](LSConnStatus now) { states.push_back(now); });
    std::string appId;
    MessageSubscriptionItem match = SubscriptionFactory::GetGameSessionSubscription("match");
};

TEST_F(Channel, ConnectsAsTheUserAndSubscribesHisGlobalItem) {
    EXPECT_TRUE(service.Connected());
    ASSERT_THAT(stream->connects, SizeIs(1));
    const StreamSettings& settings = stream->connects[0];
    EXPECT_EQ(settings.adapterSet, "QELHost");
    EXPECT_EQ(settings.user, appId + "_42");
    EXPECT_EQ(*settings.headers.Find("QEL-APP-ID"), appId);
    EXPECT_EQ(LastToken(), "first");
    EXPECT_TRUE(settings.checkCertificate);
    const StreamSubscription& global = stream->subscriptions.at("globalSession::" + appId + "::42");
    EXPECT_THAT(global,
                FieldsAre("DISTINCT", _, ElementsAre("message", "timestamp"), "GLOBAL_MESSAGING_ADAPTER", false, _));
    EXPECT_THAT(analytics->Sent(), Contains("client_log str_field0=LSConnection str_field2=CONNECTED:WS-STREAMING"));
}

TEST_F(Channel, ANewClientTakesOverOnlyWhenAskedAndTheOldOneStaysAway) {
    // The fixture's member now stands for the new client, while old keeps hold of the one that is
    // connected.
    auto old = std::exchange(stream, ScriptedStreamingClient::Use());
    service.Initialize("43", Home, false);
    EXPECT_THAT(stream->connects, IsEmpty());

    // The refusal is reported but not yet delivered when the service changes clients. If it were
    // still acted on, the old client would be asked to connect again.
    old->Refuse(); // still on its way to the main thread
    service.Initialize("43", Home, true);
    // 40 s outlast the longest pause between tries, which is 30 s, so a late try by the old client
    // would be seen.
    app.Run(40, 0.5);
    EXPECT_THAT(old->connects, SizeIs(1));
    EXPECT_THAT(stream->connects, ElementsAre(Field(&StreamSettings::user, appId + "_43")));
    EXPECT_THAT(stream->subscriptions, ElementsAre(testing::Key("globalSession::" + appId + "::43")));
    EXPECT_TRUE(service.Connected());
}

TEST_F(Channel, QuittingDisconnectsForGood) {
    (*DeviceBackManager::OnApplicationQuitEvent)();
    // After the quit the message has to fail, not bring the connection back.
    Send("late");
    EXPECT_THAT(News(), ElementsAre("late failed"));
    EXPECT_EQ(stream->status, "DISCONNECTED");
    EXPECT_THAT(stream->connects, SizeIs(1));
}

TEST_F(Channel, EachReportOfTheClientIsPassedOn) {
    // The service is already connected to this address, so the caller hears of it without a new
    // connection, though not before the next frames.
    service.ReconnectToServerAddress(Home, feature, -1);
    EXPECT_THAT(feature->heard, IsEmpty());
    EXPECT_THAT(News(), ElementsAre("connected"));
    struct Case {
        std::string text;
        std::vector<LSConnStatus> states;
        std::vector<std::string> news;
    };
    // The cases build on one another, so their order counts. Stalling changes the state but is no
    // news, and a second report of a lost connection isn't told twice. After WILL-RETRY the client
    // recovers by itself; after a plain DISCONNECTED the service has to connect again.
    for (const Case& expected : std::vector<Case>{
             {"STALLED", {stalled}, {}},
             {"DISCONNECTED:WILL-RETRY", {disconnectedWillRetry}, {"disconnected"}},
             {"DISCONNECTED:TRYING-RECOVERY", {disconnectedWillRetry}, {}},
             {"CONNECTED:STREAM-SENSING", {}, {}},
             {"CONNECTED:HTTP-POLLING", {connected}, {"connected"}},
             {"DISCONNECTED", {disconnected, connecting, connected}, {"disconnected", "connected"}},
         }) {
        SCOPED_TRACE(expected.text);
        states.clear();
        stream->Report(expected.text);
        EXPECT_EQ(News(), expected.news);
        EXPECT_EQ(states, expected.states);
    }
    // One connection from the fixture and one after the plain DISCONNECTED, hence none for the
    // other reports.
    EXPECT_THAT(stream->connects, SizeIs(2));
}

TEST_F(Channel, RefusalsAreAnsweredEverMoreSlowlyWithTheLatestToken) {
    stream->acceptsAtOnce = false;
    // Refuses the current try and measures the simulated time until the next. It gives up after
    // 100 s, so a service that stops trying yields a wrong number and not an endless loop.
    auto secondsUntilNextTry = [&] {
        size_t tries = stream->connects.size();
        double began = Time().realTime;
        stream->Refuse();
        while (stream->connects.size() == tries && Time().realTime < began + 100) app.Step(0.1);
        return std::lround(Time().realTime - began);
    };
    // The pause doubles from 1 s and is capped at 30 where 32 would come next. The first refusal
    // is answered at once.
    for (int seconds : {0, 1, 2, 4, 8, 16, 30, 30}) EXPECT_EQ(secondsUntilNextTry(), seconds);
    UserService::SaveRenewedJwtDto({.accessTokenWithKey = "renewed"});
    // An accepted connection resets the pause, so the next refusal is again answered without
    // delay, now with the renewed token.
    stream->Accept();
    EXPECT_EQ(secondsUntilNextTry(), 0);
    EXPECT_EQ(LastToken(), "renewed");
}

TEST_F(Channel, AsksForAConnectionOnceWhenThePhoneHasItsNetworkBack) {
    stream->Lose();
    // The network is changed at the end of each round, so the second round sees the phone without
    // one. The connection is asked for after the loop, when mobile data is there.
    for (Reachability network : {Reachability::NotReachable, Reachability::MobileData}) {
        Frames();
        EXPECT_THAT(stream->connects, SizeIs(1));
        Device::Current->reachability = network;
    }
    app.Run(1);
    EXPECT_THAT(stream->connects, SizeIs(2));
}

TEST_F(Channel, ASignOfLifeEndsAPauseButALineThatBreaksAtOnceIsNotTriedInALoop) {
    // Five losses in quick succession may cost just one new connection: from 1 to 2 in the first
    // round and, after 10 quiet seconds, from 2 to 3 in the second.
    for (size_t connects : {2, 3}) {
        for (int signs = 0; signs < 5; ++signs) {
            stream->Lose();
            Frames();
            service.OnSignOfLife();
            stream->Accept();
            Frames();
        }
        EXPECT_THAT(stream->connects, SizeIs(connects));
        app.Run(10, 0.5);
    }
}

TEST_F(Channel, AMoveToAnotherServerTakesTheSubscriptionsAlong) {
    service.SubscribeToItem(match, feature);
    service.ReconnectToServerAddress(Elsewhere, feature, 30);
    // The item is given up before the old connection ends and taken up again once the new one
    // stands, without the feature asking for it.
    EXPECT_THAT(News(), ElementsAre("+match", "-match", "disconnected", "connected", "+match"));
    EXPECT_EQ(stream->connects.back().serverAddress, Elsewhere);
    EXPECT_FALSE(stream->connects.back().checkCertificate);

    stream->Lose();
    // Runs past the 30 s of the move. Its time-out ended when the connection succeeded, so this
    // later loss must not be reported as one.
    app.Run(31, 0.5);
    EXPECT_THAT(News(), ElementsAre("disconnected"));
}

TEST_F(Channel, AMoveTimesOutOnlyWhenItHasATimeOut) {
    stream->acceptsAtOnce = false;
    service.ReconnectToServerAddress(Elsewhere, feature, 30);
    app.Run(29, 0.5);
    EXPECT_THAT(News(), ElementsAre("disconnected"));
    // Brings the total to about 30.5 s, just beyond the limit that had not been reached at 29 s.
    app.Run(1.5, 0.5);
    EXPECT_THAT(News(), ElementsAre("time-out"));

    service.ReconnectToServerAddress("https://third.test/", feature, 30);
    // The later move replaces the one before it and has no time-out, so the 30 s of the former
    // must not strike either.
    service.ReconnectToServerAddress(Home, feature, -1);
    app.Run(31, 0.5);
    EXPECT_THAT(News(), Not(Contains("time-out")));
}

TEST_F(Channel, AMoveDoesNotSitOutThePauseAfterRefusals) {
    stream->acceptsAtOnce = false;
    for (int refusal = 0; refusal < 5; ++refusal) {
        // 10 s are longer than the pauses that arise within this loop, so a new try is there to be
        // refused each time. After the fifth refusal the service would wait 8 s, but the move must
        // connect within a few frames.
        app.Run(10, 0.5);
        stream->Refuse();
    }
    Frames();
    stream->acceptsAtOnce = true;
    service.ReconnectToServerAddress(Elsewhere, feature, 30);
    EXPECT_THAT(News(), ElementsAre("connected"));
}

TEST_F(Channel, AnItemHasOneReceiverUntilItIsRemoved) {
    auto second = std::make_shared<Feature>();
    service.SubscribeToItem(match, feature);
    // The first receiver keeps the item: the second hears neither the subscription nor the
    // message.
    service.SubscribeToItem(match, second);
    stream->Push("match", "serve");
    // An update without a message field gives the receiver nothing to hear.
    stream->PushFields("match", Json().Set("timestamp", "1"));
    EXPECT_THAT(feature->heard, IsEmpty());
    EXPECT_THAT(News(), ElementsAre("+match", "serve"));
    EXPECT_THAT(second->heard, IsEmpty());

    // Already pushed but not yet delivered when the item is removed, so it must be dropped.
    stream->Push("match", "on its way");
    service.UnsubscribeFromItem(match);
    EXPECT_THAT(News(), IsEmpty());
    EXPECT_FALSE(stream->subscriptions.contains("match"));
}

TEST_F(Channel, AReceiverThatHasEndedDoesNotBlockItsItem) {
    // Nobody but the service could keep this receiver alive. It is gone by the next subscription,
    // which must then succeed.
    service.SubscribeToItem(match, std::make_shared<Feature>());
    Frames();
    service.SubscribeToItem(match, feature);
    stream->Push("match", "serve");
    EXPECT_THAT(News(), ElementsAre("+match", "serve"));
}

TEST_F(Channel, MessagesLeaveEncryptedInOrderAndOneAtATime) {
    UserEncryptedKey::CreateBase64Key(Key);
    std::vector<double> times;
    stream->answer = [&](const StreamMessage&) {
        times.push_back(Time().realTime);
        return MessageOutcome::Processed;
    };
    // New ones keep coming, so that each has its chance to overtake.
    std::vector<std::string> sent, opened;
    // The messages are handed over within about 0.4 s but leave 0.15 s apart, so a queue builds
    // up. The accented letter shows that text beyond ASCII survives the encryption.
    for (int frame = 0; frame < 25; ++frame) {
        service.SendMessage(PlainMessage(sent.emplace_back(fmt::format(R"({{"n":"{}é"}})", frame))), false);
        app.Step(1.0 / 60);
    }
    // 25 messages at 0.15 s need about 3.75 s, so the queue is empty by the end.
    app.Run(5);

    std::set<Bytes> vectors;
    for (const StreamMessage& message : stream->messages) {
        Json envelope = Json::Parse(message.text);
        EXPECT_THAT(message.text, MatchesRegex(R"(\{"msg":"[^"]+","iv":"[^"]+"\})"));
        EXPECT_FALSE(message.listener);
        Bytes vector = Base64Decode(envelope["iv"].AsText());
        opened.push_back(AsText(AesCbcDecrypt(Base64Decode(envelope["msg"].AsText()), Key, vector)));
        vectors.insert(vector);
    }
    EXPECT_EQ(opened, sent);
    // The set drops duplicates, so equal sizes mean that no two messages shared an initialization
    // vector.
    EXPECT_EQ(vectors.size(), sent.size());
    // A little below the pause of 0.15 s, to leave room for rounding.
    for (size_t i = 1; i < times.size(); ++i) EXPECT_GT(times[i] - times[i - 1], 0.149);
}

// A phone gives it no further frame: the end of a match waited until its winner was back, and had lost by then.
TEST_F(Channel, NoMessageWaitsWhileTheAppIsPutAside) {
    UserEncryptedKey::CreateBase64Key(Key);
    // No frame runs between here and the check, so what still waits must be sent by the pause
    // event itself, and the third message by its own call.
    for (const char* message : {"score", "bot's end"}) Send(message);
    (*DeviceBackManager::OnApplicationPauseEvent)(true);
    Send("own end");
    EXPECT_THAT(stream->messages, SizeIs(3));
}

TEST_F(Channel, TheSenderHearsHowHisMessageFared) {
    app.Expect("Failed From on");
    UserEncryptedKey::CreateBase64Key(Key);
    stream->Lose();
    Send("hasty");
    // With retry the message waits for the connection and is sent once it is accepted; without it
    // the sender hears of the failure while the line is still down.
    Send("patient", true);
    app.Run(1);
    EXPECT_THAT(News(), ElementsAre("hasty failed"));
    stream->Accept();
    EXPECT_THAT(News(), ElementsAre("patient sent"));
    // A message that reached the server but was denied there counts as failed for its sender.
    stream->answer = [](const StreamMessage&) { return MessageOutcome::Denied; };
    Send("unwelcome");
    EXPECT_THAT(News(), ElementsAre("unwelcome failed"));
}

TEST_F(Channel, TheSenderIsFreeAgainAfterAMissingKeyOrAStoppedRoutine) {
    app.Expect("can't be encrypted");
    Send("keyless");
    EXPECT_THAT(News(), ElementsAre("keyless failed"));

    UserEncryptedKey::CreateBase64Key(Key);
    Send("first");
    // Ends the persistent objects while the first message is under way. Its sender must still get
    // his answer, and the second message must not wait for a routine that is gone.
    PersistentObjectManager::DestroyAll();
    Frames();
    Send("second");
    EXPECT_THAT(News(), ElementsAre("first sent", "second sent"));
}

TEST_F(Channel, MessagesAlsoLeaveAPhoneThatHasNoRoomForTheKey) {
    app.Expect("Nothing was encrypted");
    std::filesystem::remove_all(Device::Current->home + "/secrets");
    {
        // The disk is full until the end of this block, so the key is made without room to store
        // it, while the sending happens under normal conditions.
        SmallDisk full(0);
        UserEncryptedKey::CreateBase64Key(Key);
    }
    Send("find a match");
    EXPECT_THAT(News(), ElementsAre("find a match sent"));
}

TEST_F(Channel, TheStatusOverlayRemovesItself) {
    // The reference turns false once the object is destroyed, which is how the overlay's end is
    // seen after 1.1 s.
    engine::Ref<SceneObject> overlay = SceneObject::Make();
    overlay->Add<CanvasGroup>();
    overlay->Add<LsConnectionUiHandler>();
    app.Run(1.1);
    EXPECT_FALSE(overlay);
}

}
}

/*
 * Runs the WebSocket client against a real local TLS server, to cover what the protocol tests
 * leave to the line: certificates, headers, refusals and frame sizes. The server's callbacks note
 * the requests and answer "open" and "send" frames, while the test steps the app until the diary
 * holds an awaited line. As the client's clock stays at zero, nothing here may depend on a pause
 * running out.
 */
#include "engine/stream/WebSocketStreamingClient.h"

#include <thread>

#include "engine/crypto/Certificate.h"
#include "engine/stream/StreamFrame.h"
#include "engine/web/WebServer.h"
#include "tests/engine/stream/Diary.h"
#include "tests/support/WaitFor.h"

namespace engine {
namespace {

using namespace testing;

/// The real client, whose clock stands still, and a server that agrees to everything.
class RealClient : public Test {
protected:
    RealClient() {
        server.onSocket = [this](const WebRequest& request, std::shared_ptr<ServerSocket> opened) {
            requests.push_back(request);
            // A refused request is noted but leaves socket untouched, so tests that use it need an
            // accepted connection first.
            if (refusal) return opened->Refuse(refusal);
            socket = opened;
            // Set before Accept, so that the client's first frame already finds its handler.
            socket->onText = [this](const std::string& text) { Answer(Json::Parse(text)); };
            socket->Accept();
        };
        client->SetListener(diary);
    }

    void Answer(const Json& frame) {
        std::string type = frame["type"].AsText();
        if (type == "open") socket->Send(R"({"type": "opened", "connection": "c", "resumed": true})");
        if (type == "send")
            socket->Send(StreamFrame("result").Set("id", frame["id"]).Set("outcome", "processed").ToString());
    }
    // A line that is already in the diary satisfies this at once, so empty the diary before
    // waiting for the same line again.
    bool Hears(const std::string& line) {
        return WaitFor([&] { app.Step(0); }, [&] { return diary->Has(line); });
    }

    TestApp app;
    PrivateKey key = PrivateKey::NewEllipticCurve();
    Certificate certificate = MakeCertificate(key, "localhost");
    // The order of members matters from here: the server needs the key and certificate above, and
    // the settings below need its port.
    WebServer server{{.certificate = certificate.pem, .key = key.ToPem()}};
    std::vector<WebRequest> requests;
    std::shared_ptr<ServerSocket> socket;
    int refusal = 0;

    StreamSettings settings{
        .serverAddress = fmt::format("https://localhost:{}/stream?v=1", server.Port()),
        .headers = {{"Token", "secret"}},
        .checkCertificate = [der = certificate.der](ByteView shown) { return std::ranges::equal(shown, der); }};
    std::shared_ptr<Diary> diary = std::make_shared<Diary>();
    std::unique_ptr<StreamingClient> client = std::make_unique<WebSocketStreamingClient>([] { return 0.0; });
};

TEST_F(RealClient, CarriesMessagesInOrderAndAnswersEachOnceAlsoWhenItGoes) {
    client->Connect(settings);
    // These are sent while the connection is still being made; the wait flag keeps them until it
    // stands.
    for (int i = 0; i < 200; ++i) client->Send({std::to_string(i), "s", true, diary});
    ASSERT_TRUE(Hears("100 processed"));
    client->Send({"200", "s", true, diary});
    // No step runs after message 200 is sent, so its result cannot have been delivered and it must
    // end as aborted. Those between 100 and 200 may end either way.
    client = nullptr;

    EXPECT_EQ(requests.at(0).url, "/stream?v=1");
    EXPECT_THAT(requests[0].headers.Find("Token"), Pointee(Eq("secret")));
    std::vector<std::string> news = diary->News();
    ASSERT_THAT(news, SizeIs(2 + 201));
    // The first two lines are the status changes. The space after the number keeps "1" from
    // matching "10 processed".
    for (int i = 0; i <= 200; ++i) EXPECT_THAT(news[2 + i], StartsWith(fmt::format("{} ", i)));
    EXPECT_EQ(news.back(), "200 aborted");
}

TEST_F(RealClient, TheTokenReachesNoServerThatCannotProveItself) {
    StreamSettings otherKey = settings, unknownAuthority = settings, inTheClear = settings, brokenHeader = settings;
    otherKey.checkCertificate = [](ByteView) { return false; };
    unknownAuthority.checkCertificate = nullptr;
    // Drops the "s" of "https", which leaves a plain "http" address.
    inTheClear.serverAddress.erase(4, 1);
    // Written out as it is, the line break would add a second header to the request.
    brokenHeader.headers.Set("Token", "secret\r\nAdmin: yes");
    for (const StreamSettings& unsafe : {otherKey, unknownAuthority, inTheClear, brokenHeader}) {
        client->Connect(unsafe);
        ASSERT_TRUE(Hears("DISCONNECTED:WILL-RETRY"));
        client->Disconnect();
        ASSERT_TRUE(Hears("DISCONNECTED"));
        // Otherwise the next round would find the status lines of this one and pass without
        // waiting.
        diary->News();
    }
    EXPECT_THAT(requests, IsEmpty());
}

TEST_F(RealClient, ARefusalEndsItWhileABusyServerIsTriedAgain) {
    refusal = 401;
    client->Connect(settings);
    ASSERT_TRUE(Hears("DISCONNECTED"));
    EXPECT_THAT(diary->News(), ElementsAre("CONNECTING", "error 401", "DISCONNECTED"));
    // Both statuses come before the socket is accepted: 401 ends the attempts, 503 leads to
    // another.
    refusal = 503;
    client->Connect(settings);
    EXPECT_TRUE(Hears("DISCONNECTED:WILL-RETRY"));
}

TEST_F(RealClient, AListenerThatFailsHearsWhatFollows) {
    struct Clumsy : Diary {
        // Notes the line before throwing, so the diary proves that each call arrived although the
        // one before it failed.
        void OnStatusChange(const std::string& status) override { Diary::OnStatusChange(status), Stumble(); }
        void OnOutcome(MessageOutcome outcome, const std::string& message) override {
            Diary::OnOutcome(outcome, message), Stumble();
        }
        static void Stumble() { throw std::runtime_error("stumbled"); }
    };
    app.Expect("stumbled");
    diary = std::make_shared<Clumsy>();
    // The constructor gave the client the former diary; replacing the pointer alone would not
    // reach it.
    client->SetListener(diary);
    client->Connect(settings);
    for (const char* text : {"1", "2"}) client->Send({text, "s", true, diary});
    EXPECT_TRUE(Hears("2 processed"));
    EXPECT_THAT(diary->News(), ElementsAre("CONNECTING", "CONNECTED:WS-STREAMING", "1 processed", "2 processed"));
}

TEST_F(RealClient, AFrameThatIsTooLargeEndsTheSocketAndItComesBack) {
    client->Connect(settings);
    ASSERT_TRUE(Hears("CONNECTED:WS-STREAMING"));
    diary->News();
    // The padding alone is as long as the limit, so the whole frame goes beyond it.
    socket->Send(StreamFrame("alive").Set("padding", std::string(MaxStreamFrameBytes, 'x')).ToString());
    ASSERT_TRUE(Hears("CONNECTED:WS-STREAMING"));
    EXPECT_THAT(diary->News(), ElementsAre("DISCONNECTED:WILL-RETRY", "CONNECTED:WS-STREAMING"));
}

}
}

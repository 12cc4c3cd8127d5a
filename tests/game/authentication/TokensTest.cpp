/*
 * Checks how the tokens of a session are renewed, kept and given up. A refused call, the start-up
 * check or a near expiry leads to a renewal through AccessAndRefreshTokenUseCase, whose answer
 * replaces the tokens held by UserService, while a refused renewal logs the player out. The tests
 * set the answers of a fake web, move the clock and count the calls, because several causes at
 * once must share one renewal. The token "access2" marks a renewed session.
 */
#include "engine/crypto/Aes.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/AccessAndRefreshTokenTask.h"
#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/RenewTokensRequest.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/time/TimeUtility.h"
#include "tests/support/ApiTest.h"

using namespace engine;
using namespace common;
using namespace api;
using namespace authentication;

namespace {

constexpr const char* Renewal = "newAccessAndRefreshToken";
constexpr const char* Logout = "/logout";

class Tokens : public ApiTest {
protected:
    /// The server hands out tokens that live so long.
    void AnswerRenewals(int64_t seconds, int status = 200) {
        app.web.On("POST", Renewal, [=](const WebRequest&) {
            // The tokens are made when the renewal arrives, so their lifetime starts then and not
            // when the answer was set up.
            return WebResponse{.status = status, .body = WriteJson(MakeTokens(seconds, "2"))};
        });
    }
    /// Whether the start-up check has reported, and what.
    std::shared_ptr<std::optional<bool>> Check() {
        // Stays empty until the task reports, which keeps "not yet" apart from "reported false".
        // It is shared because the report may come after this method has returned.
        auto reported = std::make_shared<std::optional<bool>>();
        RoutineRunner::IStartRoutine(
            std::make_shared<AccessAndRefreshTokenTask>()->Execute([reported](bool success) { *reported = success; }));
        return reported;
    }
    AccessAndRefreshTokenUseCase& useCase = *AccessAndRefreshTokenUseCase::Instance();
};

}

TEST_F(Tokens, TenRefusedCallsRenewOnce) {
    SignIn();
    AnswerRenewals(3600);
    // Those that the old token was sent with are refused, also after the renewal.
    app.web.On("GET", "wallet",
               [left = 10](const WebRequest&) mutable { return WebResponse{.status = left-- > 0 ? 401 : 200}; });
    std::vector<int64_t> codes;
    auto call = [&] {
        NetworkManager::Instance->StartWebRequest(
            AppModule::GetBaseAPIUrl("wallet"), WebRequestMethod::GET, nullptr,
            [&](const NetworkResponse& response) { codes.push_back(response.responseCode); });
    };
    for (int i = 0; i < 10; ++i) {
        call();
        // Time moves only after calls 0, 3, 6 and 9, so the refusals come in at different moments
        // and not all together.
        if (i % 3 == 0) app.Step(0.01);
    }
    app.Run(1);
    // Every caller gets its own 401 back; a refused call is not repeated after the renewal.
    EXPECT_EQ(codes, std::vector<int64_t>(10, 401));
    EXPECT_EQ(CountCalls(Renewal), 1);
    call();
    EXPECT_EQ(*app.web.requests.back().headers.Find("QEL-USER-AUTH-TOKEN"), "access2");
}

TEST_F(Tokens, ARefusedRenewalLogsOutOnce) {
    SignIn();
    // The renewal and the wallet call are both open to refusal, yet the player may be logged out
    // only once.
    app.web.On("", "*", {.status = 401});
    useCase.NewAccessAndRefreshToken();
    NetworkManager::Instance->StartWebRequest(AppModule::GetBaseAPIUrl("wallet"), WebRequestMethod::GET, nullptr);
    app.Run(1);
    EXPECT_EQ(CountCalls(Renewal), 1);
    EXPECT_EQ(CountCalls(Logout), 1);
    EXPECT_FALSE(UserService::IsRegisteredUser());
}

TEST_F(Tokens, OfANewSignInOutlastARenewalThatWasUnderWay) {
    for (int status : {200, 401}) {
        SignIn();
        AnswerRenewals(3600, status);
        useCase.NewAccessAndRefreshToken();
        // The renewal is still unanswered when the new sign-in takes over. Its late answer must
        // neither put "access2" in place of "accessnew" nor, as a 401, log the new session out.
        SignIn(MakeTokens(3600, "new"));
        app.Run(1);
        EXPECT_EQ(UserService::GetRenewedJwtDto()->jwtToken, "accessnew");
        EXPECT_EQ(CountCalls(Logout), 0);
    }
}

TEST_F(Tokens, ANewServerKeyRenewsAgain) {
    SignIn();
    AnswerRenewals(3600);
    std::vector<bool> renewed;
    auto renew = [&] { useCase.NewAccessAndRefreshToken([&](bool success) { renewed.push_back(success); }); };
    renew();
    ServerKey next;
    // The server key changes while the first renewal is under way. The second request can't share
    // that answer, so a renewal of its own goes out.
    UserEncryptedKey::GetServerPublicKey = [&] { return next.PublicKey(); };
    renew();
    app.Run(1);
    EXPECT_EQ(CountCalls(Renewal), 2);
    // Nothing has changed since the last renewal, so this one is answered at once, without time
    // passing and without a third request.
    renew();
    EXPECT_THAT(renewed, testing::ElementsAre(true, true, true));
    EXPECT_EQ(CountCalls(Renewal), 2);

    // Opens the session key in a request with the server key it was wrapped for. Both requests
    // must hold the same 16 characters, since a new server key doesn't change the session key.
    auto session = [](const ServerKey& key, const WebRequest& request) {
        auto wrapped = FromJson<RenewTokensRequest>(request.body);
        return key.Unwrap(wrapped.key, wrapped.keyId);
    };
    std::string sessionKey = session(serverKey, app.web.requests[0]);
    EXPECT_EQ(sessionKey.size(), 16);
    EXPECT_EQ(session(next, app.web.requests[1]), sessionKey);
}

TEST_F(Tokens, WhoeverWaitsForThemHearsAlsoWhenAnotherOneFails) {
    SignIn();
    AnswerRenewals(3600);
    app.Expect("a broken screen");
    useCase.NewAccessAndRefreshToken([](bool) { throw std::runtime_error("a broken screen"); });
    bool renewed = false;
    // Joins the renewal that the failing callback waits for, and must hear of it although that
    // callback, first in line, throws.
    useCase.NewAccessAndRefreshToken([&](bool success) { renewed = success; });
    app.Run(1);
    EXPECT_TRUE(renewed);
}

// Only the date goes on while it sleeps.
TEST_F(Tokens, ThatRanOutWhileThePhoneSleptAreRenewedHoweverShortlyItWasAwake) {
    SignIn();
    AnswerRenewals(3600);
    useCase.NewAccessAndRefreshToken();
    app.Run(1);
    core::TimeUtility::HandleApplicationPause(true);
    // Eight hours outlast the renewed tokens, which live for one. A timer that counts only the
    // time awake would take them for fresh.
    app.clock.utc += std::chrono::hours(8);
    core::TimeUtility::HandleApplicationPause(false);
    Check();
    app.Run(1);
    EXPECT_EQ(CountCalls(Renewal), 2);
}

TEST_F(Tokens, ACallThatIsMadeJustAfterTheSleepWaitsForThem) {
    SignIn();
    AnswerRenewals(30 * 3600);
    app.web.On("GET", "wallet", {.status = 200});
    // Keeps the renewal unanswered until Release, which makes the wait of the wallet call visible.
    app.web.Hold(Renewal);
    app.clock.utc += std::chrono::hours(8);
    core::TimeUtility::OnClockSet();
    Check();
    NetworkManager::Instance->StartWebRequest(AppModule::GetBaseAPIUrl("wallet"), WebRequestMethod::GET, nullptr);
    app.Run(1);
    // With the old token the call would be refused, so it is not sent at all until the renewal is
    // through, and then it carries the new one.
    EXPECT_EQ(CountCalls("wallet"), 0);
    app.web.Release();
    app.Run(0.1);
    EXPECT_EQ(*app.web.requests.back().headers.Find("QEL-USER-AUTH-TOKEN"), "access2");
}

TEST_F(Tokens, AreRenewedBeforeTheyExpire) {
    SignIn();
    AnswerRenewals(1000);
    // Tokens are renewed 300 seconds before they expire, so these are due after 100: not yet at
    // 99, but by 103. The new ones live 1000 seconds and are due every 700, at about 800 and 1500,
    // which makes three renewals within 1503 seconds.
    useCase.RefreshAccessToken(MakeTokens(400));
    app.Run(99, 1);
    EXPECT_EQ(CountCalls(Renewal), 0);
    app.Run(4, 1);
    EXPECT_EQ(CountCalls(Renewal), 1);
    app.Run(1400, 1);
    EXPECT_EQ(CountCalls(Renewal), 3);
}

TEST_F(Tokens, ThatAreBornOldDontKeepTheServerBusy) {
    SignIn();
    AnswerRenewals(100);
    // These live shorter than the margin of 300 seconds and are due the moment they arrive. Nine
    // or ten renewals in 300 seconds mean a pause of about 30 between them, instead of one after
    // another.
    useCase.RefreshAccessToken(MakeTokens(100));
    app.Run(300, 0.5);
    EXPECT_THAT(CountCalls(Renewal), testing::AllOf(testing::Ge(9), testing::Le(10)));
}

TEST_F(Tokens, AreCheckedAtTheStart) {
    // The margin is 300 seconds: 301 is fresh, while 299 and exactly 300 are renewed. The second
    // argument of MakeToken marks a refresh token, and only an expired one with that mark logs the
    // player out. Tokens that are missing or unreadable cause no call.
    struct {
        std::string name;
        NewJwtDto tokens;
        size_t renewals;
        size_t logouts;
        // The check stays silent only when the refresh token has expired, because the player is
        // logged out then and the start must not go on.
        bool isReported, hasSessionKey = true;
    } cases[] = {
        {"fresh", {"a", MakeToken(301), MakeToken(10, true)}, 0, 0, true},
        {"without session key", {"a", MakeToken(301), MakeToken(10, true)}, 1, 0, true, false},
        {"old", {"a", MakeToken(299), MakeToken(10, true)}, 1, 0, true},
        {"on the margin", {"a", MakeToken(300), ""}, 1, 0, true},
        {"without access token", {"a", "", MakeToken(10, true)}, 0, 0, true},
        {"refresh token expired", {"a", MakeToken(3600), MakeToken(-1, true)}, 0, 1, false},
        {"not marked as refresh token", {"a", MakeToken(3600), MakeToken(-1)}, 0, 0, true},
        {"unreadable", {"a", "x.*.z", "rubbish"}, 0, 0, true},
    };
    for (const auto& [name, tokens, renewals, logouts, isReported, hasSessionKey] : cases) {
        // Each case gets an app of its own, so that requests and stored tokens don't carry over.
        // The services and the source of the server key have to be set up again for it.
        TestApp phone;
        StartServices();
        UserEncryptedKey::GetServerPublicKey = [&] { return serverKey.PublicKey(); };
        SignIn(tokens);
        if (hasSessionKey) UserEncryptedKey::CreateBase64Key("sixteen letters!");
        // The renewal fails in every case, and the check must report all the same.
        phone.web.On("POST", Renewal, {.status = 500});
        auto reported = Check();
        phone.Run(0.5);
        auto count = [&](auto url) {
            return std::ranges::count_if(phone.web.requests, [&](auto& sent) { return Contains(sent.url, url); });
        };
        EXPECT_EQ(count(Renewal), renewals) << name;
        EXPECT_EQ(count(Logout), logouts) << name;
        EXPECT_EQ(reported->has_value(), isReported) << name;
    }
}

TEST_F(Tokens, TheStartGoesOnWhenARenewalCannotBeSent) {
    app.Expect("Certificate Public Key is empty");
    // Without a server key the session key can't be wrapped, so no renewal can be sent. The check
    // still has to report, or the game would never start.
    UserEncryptedKey::GetServerPublicKey = [] { return std::string(); };
    SignIn(MakeTokens(10));
    auto reported = Check();
    app.Run(0.1);
    EXPECT_EQ(*reported, true);

    // An expired refresh token would normally end in a logout. This user has no id, so no request
    // goes out and the check reports true instead of staying silent.
    UserService::SaveRenewedJwtDto({"a", MakeToken(10), MakeToken(-1, true)});
    (*UserService::RetrieveUser()).id = Text::None();
    reported = Check();
    app.Run(0.1);
    EXPECT_EQ(*reported, true);
    EXPECT_TRUE(app.web.requests.empty());
}

TEST(UserEncryptedKey, EncryptsMessagesUnderTheSessionKey) {
    std::string key(16, 'k'), vector(16, 'v');
    // CBC padding always adds at least one byte, so an empty text fills one block of 16, and a
    // text of exactly 16 grows by a whole block to 32.
    for (auto [text, size] : {std::pair("", 16), {"sixteen letters!", 32}}) {
        Bytes cipher = UserEncryptedKey::Encrypt(text, key, vector);
        EXPECT_EQ(cipher.size(), size);
        EXPECT_EQ(AsText(AesCbcDecrypt(cipher, key, vector)), text);
    }
}

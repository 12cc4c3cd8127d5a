/*
 * Checks what the web client adds to a request, which servers get a token or must own a pinned
 * key, and how answers are judged, reported and shown. A test either starts a request and looks at
 * what reached app.web, or sets an answer there first and runs the app until the callback and the
 * analytics events have come. Signing in changes what later requests carry, so the order of steps
 * within a test matters.
 */
#include "game/api/NetworkManager.h"

#include "engine/ui/Label.h"
#include "game/api/AppModule.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/popup/ToastNotification.h"
#include "tests/support/ApiTest.h"

using namespace engine;
using namespace api;

namespace {

// A body with one field left unset, to show that it is written as null and not left out.
struct Message {
    std::string text;
    Text note;
};
RECORD(Message, text, note)

std::string HeaderOr(const WebRequest& request, std::string_view name) {
    // A missing header reads as "none", so absence can be compared like any other value.
    const std::string* value = request.headers.Find(name);
    return value ? *value : "none";
}

}

TEST_F(ApiTest, EveryCallCarriesAppAndUser) {
    auto send = [&](std::string url, auto body, NetworkManager::Headers headers = {}) {
        NetworkManager::Instance->StartWebRequest(url, WebRequestMethod::PUT, body, nullptr, headers);
        // The request is there as soon as StartWebRequest returns, without running the app. It is
        // handed out as a copy, because the next request changes the list.
        return app.web.requests.back();
    };
    // The address already has a query, so the client has to go on with & instead of starting a
    // second one with a question mark.
    std::string url = AppModule::GetBaseAPIUrl("wallet?page=2");

    WebRequest plain = send(url, nullptr);
    EXPECT_EQ(plain.method, "PUT");
    EXPECT_THAT(plain.url, testing::StartsWith(url + "&platform=Android&appVersion="));
    EXPECT_EQ(HeaderOr(plain, "QEL-APP-ID"), "tessivo.ralvanto");
    // Nobody has signed in yet, so there is no token to send. The null body likewise brings
    // neither a content type nor any bytes.
    EXPECT_EQ(HeaderOr(plain, "QEL-USER-AUTH-TOKEN"), "none");
    EXPECT_EQ(HeaderOr(plain, "Content-Type"), "none");
    EXPECT_EQ(plain.body, "");

    SignIn({"access", "key-bound", "refresh"});
    WebRequest full = send(url, Message{"hi"}, {{"accept", "text/plain"}, {"QEL-USER-AUTH-TOKEN", "forged"}});
    EXPECT_EQ(full.body, R"({"text":"hi","note":null})");
    EXPECT_EQ(HeaderOr(full, "Content-Type"), "application/json");
    EXPECT_EQ(HeaderOr(full, "accept"), "text/plain");

    // Our own addresses get the access token, and the renewal gets the refresh token. The last
    // three merely contain or begin with our address: in a query, as the start of a longer host
    // name, and as the user part before an @. A comparison by substring or prefix would hand the
    // token to a foreign server, so the host itself has to match.
    struct {
        std::string url, token;
    } cases[] = {
        {url, "access"},
        {AppModule::GetBaseStaticAPIUrl("events"), "access"},
        {AppModule::GetBaseAPIUrl("user-management/newAccessAndRefreshToken"), "refresh"},
        {"https://bi.example/app?to=" + AppModule::GetBaseUrl(), "none"},
        {AppModule::GetBaseUrl() + ".evil.example/", "none"},
        {AppModule::GetBaseUrl() + "@evil.example/", "none"},
    };
    for (const auto& [target, token] : cases)
        EXPECT_EQ(HeaderOr(send(target, nullptr), "QEL-USER-AUTH-TOKEN"), token) << target;
}

TEST_F(ApiTest, OurServersMustOwnAPinnedKey) {
    auto isPinned = [&](std::string url) {
        NetworkManager::Instance->StartWebRequest(url, WebRequestMethod::GET, nullptr);
        return static_cast<bool>(app.web.requests.back().checkCertificate);
    };
    EXPECT_TRUE(isPinned(AppModule::GetBaseAPIUrl("wallet")));
    EXPECT_FALSE(isPinned("https://pictures.example/1.png"));
    // A debugging proxy shows a certificate of its own, which no pinned key would match, so this
    // setting lifts the check for our servers too.
    LoadRemoteSettings({{"debug_proxy_enabled", "true"}});
    EXPECT_FALSE(isPinned(AppModule::GetBaseAPIUrl("wallet")));
}

TEST_F(ApiTest, TellsSuccessFromFailure) {
    struct {
        int status;
        // The pairs 199 and 200, and 299 and 300, mark both ends of the range that counts as
        // success. Status 0 means that no answer came, and then the error text takes the place of
        // the body.
        bool isSuccess;
    } cases[] = {{199, false}, {200, true}, {204, true}, {299, true}, {300, false}, {404, false}, {0, false}};
    for (auto [status, isSuccess] : cases) {
        // Events of the round before would spoil the count of one per failure and none per
        // success.
        analytics->events.clear();
        app.web.On("", "*", {.status = status, .error = status ? "" : "no route", .body = status ? "said" : ""});
        std::vector<NetworkResponse> responses;
        NetworkManager::Instance->StartWebRequest(
            "https://x/y", WebRequestMethod::GET, nullptr, [&](const auto& response) { responses.push_back(response); },
            {}, "Spinner");
        app.Run(0.1);
        // Has to stop the test when it fails, since the first response is read right after it.
        ASSERT_EQ(responses.size(), 1) << status;
        EXPECT_EQ(responses[0].responseCode, status);
        EXPECT_EQ(responses[0].isSuccess, isSuccess) << status;
        EXPECT_EQ(responses[0].data, status ? "said" : "no route");
        EXPECT_EQ(analytics->events.size(), isSuccess ? 0 : 1);
        if (isSuccess) continue;
        auto event = analytics->events[0].strParams;
        EXPECT_EQ(event["str_field0"], "server_failures");
        EXPECT_EQ(event["str_field1"], "Spinner");
        EXPECT_EQ(event["str_field9"], std::to_string(status));
        EXPECT_EQ(event["str_field10"], responses[0].data);
        EXPECT_THAT(event["str_field11"], testing::StartsWith("https://x/y?platform=Android"));
        EXPECT_EQ(event["str_field12"], "null");
        EXPECT_EQ(event["str_field13"], std::to_string(status));
    }
}

TEST_F(ApiTest, SensitiveCallsLeaveNoTrace) {
    // The answer, the query, the body and the header each hold the word "secret", so one search
    // finds a leak from any of them.
    app.web.On("", "*", {.status = 500, .body = "answer-secret"});
    NetworkManager::Instance->StartWebRequest("https://x/y?appToken=query-secret", WebRequestMethod::POST,
                                              Message{"body-secret"}, nullptr, {{"X-Key", "header-secret"}}, "",
                                              Privacy::Sensitive);
    app.Run(0.1);
    // The header's name must be in the log. Without this, the next check would also pass if
    // nothing had been logged at all.
    EXPECT_TRUE(app.Logged("X-Key"));
    EXPECT_FALSE(app.Logged("secret"));
    std::string event = analytics->Sent().at(0);
    // An ordinary call reports its body in this field; a sensitive one puts -1 there.
    EXPECT_THAT(event, testing::HasSubstr("str_field12=-1"));
    EXPECT_THAT(event, testing::Not(testing::HasSubstr("secret")));
}

TEST_F(ApiTest, ShowsTheUsualFailures) {
    ui::MakeSharedViews();
    for (auto [code, toast] : {std::pair(404, "User not found"), {403, "Authentication failed"}}) {
        EXPECT_TRUE(NetworkManager::HandleNetworkStatusCode(code));
        EXPECT_EQ(ui::ToastNotification::instance->text->text, toast);
    }
    EXPECT_TRUE(NetworkManager::HandleNetworkStatusCode(0));
    EXPECT_EQ(ui::PopUp::lastUsedConfig->title, ui::CommonPopUps::instance->commonConfigs->noInternet.title);
    // False leaves the failure to the caller. The codes above return true because they have
    // already put a toast or a popup on the screen.
    EXPECT_FALSE(NetworkManager::HandleNetworkStatusCode(500));
}

TEST_F(ApiTest, TheFirstClientStays) {
    auto first = *NetworkManager::Instance;
    auto second = SceneObject::Make("second")->Add<NetworkManager>();
    // The second client gives way while it is being added, so its reference tests as false and
    // Instance still leads to the first.
    EXPECT_FALSE(second);
    EXPECT_EQ(*NetworkManager::Instance, first);
}

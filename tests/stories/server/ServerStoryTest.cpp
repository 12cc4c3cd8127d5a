/*
 * Runs the app twice on the same folder against a real web server on this machine, through curl
 * and with a pinned certificate. The first run signs in with tokens the server turns down, so they
 * have to be renewed. The second run must find the user still signed in. Log lines, analytics and
 * the files in the folder are gathered on the way and finally searched for each token in plain
 * text.
 */
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/crypto/Rsa.h"
#include "engine/device/Device.h"
#include "engine/web/CurlWebClient.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "tests/support/ApiTest.h"
#include "tests/support/TestWebServer.h"

using namespace engine;
using namespace api;
using namespace authentication;

namespace {

/// Everything that lies open in a folder.
std::string ReadAll(const std::string& folder) {
    std::string all;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) {
            // Binary mode leaves the bytes as they are, so a token would be found just as it was
            // written.
            std::ifstream file(entry.path(), std::ios::binary);
            all.append(std::istreambuf_iterator<char>(file), {});
        }
    return all;
}

/// The phone's user over two runs of the app, with a real server.
class ServerStory : public testing::Test {
protected:
    // An app on the given folder, wired to the test server. It keeps a reference to the key, so
    // the key must outlive it. The fixture's members do, because the tests create phones in inner
    // blocks.
    struct Phone : TestApp {
        std::shared_ptr<bi::FakeStrellBi> analytics = bi::FakeStrellBi::Use();

        Phone(const TestFolder& home, const TestWebServer& server, const ServerKey& key) : TestApp(home) {
            // The curl client has to be in place before the services start, so that they work with
            // the real network from the beginning.
            Device::Current->SetWeb(std::make_unique<CurlWebClient>());
            StartServices();
            ServerSettings& settings = *AppModule::Settings;
            settings.environments[core::Config::GetEnvironment()] = {server.Url(""), server.Url(""), server.Url("/")};
            settings.pinnedDomain = "localhost";
            // Pins the public key of the server's own certificate, which lets its connections
            // through. Replacing this entry is enough to have them refused.
            settings.pinnedKeys = {CertificatePublicKey(server.Certificate())};
            UserEncryptedKey::GetServerPublicKey = [&key] { return key.PublicKey(); };
        }
        // Turns the callback into a plain return value by running the app until the answer is
        // there. If none comes in time, the result is an empty response.
        NetworkResponse Get(const std::string& path) {
            std::optional<NetworkResponse> response;
            NetworkManager::Instance->StartWebRequest(AppModule::GetBaseAPIUrl(path), WebRequestMethod::GET, nullptr,
                                                      [&](const NetworkResponse& answer) { response = answer; });
            Wait([&] { return response.has_value(); });
            return response.value_or(NetworkResponse{});
        }
        // Runs up to 12,000 steps of 5 milliseconds, so about a minute at least. The thread really
        // sleeps, because the server answers in real time. Running out of time isn't reported
        // here, so callers have to check the outcome themselves.
        void Wait(const std::function<bool()>& done) {
            for (int i = 0; i < 12000 && !done(); ++i) {
                Step(0.005);
                std::this_thread::sleep_for(std::chrono::milliseconds(5));
            }
        }
    };

    TestFolder home;
    TestWebServer server;
    ServerKey serverKey;
};

}

TEST_F(ServerStory, AUserStaysSignedInAndTheirTokensStaySecret) {
    std::string renewed;
    // Accepts only the second access token. The first set is turned down although it still has an
    // hour to run, and that forces the renewal.
    server.On("/wallet", [](const WebRequest& request) {
        const std::string* token = request.headers.Find("QEL-USER-AUTH-TOKEN");
        return WebResponse{.status = token && *token == "access2" ? 200 : 401, .body = "balance"};
    });
    // The text is captured by reference and is still empty here. It is filled in before the first
    // request goes out.
    server.On("/user-management/newAccessAndRefreshToken",
              [&](const WebRequest&) { return WebResponse{.status = 200, .body = renewed}; });
    NewJwtDto old, fresh;
    std::string log, events;
    auto collect = [&](Phone& phone) {
        for (const LogEntry& entry : phone.Lines()) log += entry.text;
        events += Join(phone.analytics->Sent(), "\n");
    };
    {
        Phone phone(home, server, serverKey);
        old = MakeTokens(3600, "1");
        fresh = MakeTokens(3600, "2");
        renewed = WriteJson(fresh);
        SignIn(old);
        int answers = 0;
        // Ten requests leave together with the old token. They have to share one renewal, which
        // the count of 1 further down confirms.
        for (int i = 0; i < 10; ++i)
            NetworkManager::Instance->StartWebRequest(AppModule::GetBaseAPIUrl("wallet"), WebRequestMethod::GET,
                                                      nullptr, [&](const NetworkResponse&) { ++answers; });
        // Waits for the stored tokens as well as for the answers, since the next run depends on
        // what was saved.
        phone.Wait([&] { return answers == 10 && UserService::GetRenewedJwtDto()->jwtToken == "access2"; });
        EXPECT_EQ(answers, 10);
        EXPECT_EQ(phone.Get("wallet").data, "balance");
        collect(phone);
    }
    {
        // A new app on the same folder, and without signing in. The user id and the accepted
        // request can only come from what the first run stored.
        Phone phone(home, server, serverKey);
        EXPECT_EQ(UserService::GetUserId(), "42");
        EXPECT_EQ(phone.Get("wallet").responseCode, 200);

        // With another key pinned, the same server has to be refused. The response then has code 0
        // and carries a message instead of the balance.
        AppModule::Settings->pinnedKeys = {"30"};
        NetworkResponse refused = phone.Get("wallet");
        EXPECT_EQ(refused.responseCode, 0);
        EXPECT_NE(refused.data, "");
        collect(phone);
    }
    auto requests = server.Requests();
    EXPECT_EQ(std::ranges::count_if(requests, [](auto& sent) { return Contains(sent.url, "newAccess"); }), 1);
    for (const WebRequest& request : requests) EXPECT_TRUE(Contains(request.url, "?platform=Android&appVersion="));

    // Makes sure that analytics and files really hold something. Otherwise the search below would
    // pass on empty texts.
    EXPECT_THAT(events, testing::HasSubstr("server_failures"));
    std::string files = ReadAll(home.path);
    EXPECT_THAT(files, testing::HasSubstr("prod_userJsonString"));
    // Two sets of three tokens are looked for in three places, which makes 18 searches.
    for (const NewJwtDto& tokens : {old, fresh})
        for (const std::string& secret : {tokens.jwtToken, tokens.accessTokenWithKey, tokens.refreshToken})
            for (const std::string* place : {&log, &events, &files}) EXPECT_FALSE(Contains(*place, secret)) << secret;
}

/*
 * Tests the web client against real servers on this machine and against files in a temporary
 * folder. Fetch sends a request, steps the app until the call is done and checks that the callback
 * came exactly once; tests that look at a call on its way use Send and RunUntil themselves. Status
 * 0 with an error means that there was no valid answer, while an HTTP failure keeps its own
 * status. Several tests hold a server back with a promise or a latch, so that they do not depend
 * on timing.
 */
#include "engine/web/CurlWebClient.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <latch>
#include <thread>

#include "tests/support/TemporaryFolder.h"
#include "tests/support/Test.h"
#include "tests/support/TestApp.h"
#include "tests/support/TestWebServer.h"

using namespace engine;
using namespace std::chrono_literals;

namespace {

struct CurlWebClientTest : testing::Test {
    CurlWebClientTest() {
        std::filesystem::create_directories(folder / "Android");
        // The space and the percent sign show whether a name is taken as it is or decoded.
        std::ofstream(folder / "Android/catalog 1%.json") << "{}";
        client = std::make_unique<CurlWebClient>(
            CurlWebClient::Settings{.packagedFolder = folder / "Android", .trustedRoots = server.TrustFile()});
    }

    // Keeps the app's frames going while it waits, up to a minute. ASSERT_LT leaves only this
    // function, so after a timeout the calling test goes on.
    void RunUntil(const std::function<bool()>& done) {
        for (auto limit = std::chrono::steady_clock::now() + 60s; !done(); std::this_thread::sleep_for(1ms)) {
            ASSERT_LT(std::chrono::steady_clock::now(), limit);
            app.Step(0.001);
        }
    }
    WebResponse Fetch(WebRequest request) {
        int answers = 0;
        // The callback refers to a local variable, which is valid because Fetch waits until the
        // call is done.
        auto call = client->Send(std::move(request), [&](const WebResponse&) { ++answers; });
        RunUntil([&] { return call->IsDone(); });
        EXPECT_EQ(answers, 1);
        return call->Response();
    }

    TestApp app;
    TemporaryFolder folder;
    TestWebServer server;
    // Declared last and so destroyed first, while the server, the folder and the app still exist.
    std::unique_ptr<CurlWebClient> client;
};

TEST_F(CurlWebClientTest, SendsExactlyWhatTheRequestSays) {
    server.On("/echo", [](const WebRequest& request) {
        return WebResponse{.status = 201, .headers = {{"X-Kind", "echo"}}, .body = request.method + request.body};
    });
    // The length is given because the text would otherwise end at its zero byte.
    std::string bytes("a\0\r\n\xff", 5);
    auto answer = Fetch({.method = "PATCH",
                         .url = server.Url("/echo?name=J\xc3\xb6rg B"),
                         .headers = {{"X-First", "1"}, {"X-Second", "2"}, {"x-first", "3"}, {"X-Empty", ""}},
                         .body = bytes});

    EXPECT_EQ(answer.status, 201);
    EXPECT_EQ(answer.body, "PATCH" + bytes);
    EXPECT_EQ(*answer.headers.Find("x-kind"), "echo");
    auto seen = server.Requests().at(0);
    // The bytes outside ASCII are escaped, and the space in the query becomes a plus.
    EXPECT_EQ(seen.url, "/echo?name=J%c3%b6rg+B");
    std::vector<std::string> own;
    for (auto& [name, value] : seen.headers)
        if (name[0] == 'x' || name[0] == 'X') own.push_back(name + "=" + value);
    // A later header replaces an earlier one whose name differs only in case, and takes its place
    // in the order. The empty one has to arrive too, although libcurl drops a header with nothing
    // after its colon unless it is written in a special way.
    EXPECT_THAT(own, testing::ElementsAre("x-first=3", "X-Second=2", "X-Empty="));
    // libcurl likes to add a form type to a body by itself; the request named none.
    EXPECT_FALSE(seen.headers.Find("Content-Type"));
}

TEST_F(CurlWebClientTest, RefusesWhatWouldForgeTheRequest) {
    // Line breaks in a method or a header value would begin lines of their own in the request. The
    // last URL has no host.
    for (auto& request : {WebRequest{.method = "GET / HTTP/1.1\r\nX: y\r\n\r\n", .url = server.Url("/")},
                          WebRequest{.url = server.Url("/"), .headers = {{"X-Name", "a\r\nX-Admin: 1"}}},
                          WebRequest{.url = "https://"}}) {
        auto answer = Fetch(request);
        EXPECT_EQ(answer.status, 0);
        EXPECT_NE(answer.error, "");
    }
    EXPECT_THAT(server.Requests(), testing::IsEmpty());
}

TEST_F(CurlWebClientTest, ThePinnedCertificateDecidesForEveryRequest) {
    server.On("/", [](const WebRequest&) { return WebResponse{.status = 200, .body = "hello"}; });
    CurlWebClient stranger; // does not trust the server's authority
    auto fetch = [&](CertificateCheck check) {
        auto call = stranger.Send({.url = server.Url("/"), .checkCertificate = check});
        RunUntil([&] { return call->IsDone(); });
        return call->Response();
    };
    // Compares the whole certificate, byte by byte in its DER form.
    auto pinned = [&](std::span<const uint8_t> der) { return std::ranges::equal(der, server.Certificate()); };

    // Without a check of its own the request falls back on the usual trust, which this client does
    // not have for the server.
    EXPECT_EQ(fetch({}).status, 0);
    // The check decides alone here: it accepts a certificate that the usual trust has just
    // refused.
    EXPECT_EQ(fetch(pinned).body, "hello");
    EXPECT_EQ(server.Requests().size(), 1);
    // The connection that the right key opened is still there.
    auto refused = fetch([](auto) { return false; });
    EXPECT_EQ(refused.status, 0);
    EXPECT_EQ(refused.error, "The server's certificate was refused");
    // A check that throws counts as a refusal. The count below shows that the server saw neither
    // of the two refused requests.
    EXPECT_EQ(fetch([](auto) -> bool { throw std::runtime_error("no keys"); }).status, 0);
    EXPECT_EQ(server.Requests().size(), 1);
}

TEST_F(CurlWebClientTest, TellsAFailedAnswerFromNoAnswer) {
    EXPECT_EQ(Fetch({.url = server.Url("/missing")}).status, 404);
    // Nobody is expected to listen on port 1, so no answer comes at all.
    auto refused = Fetch({.url = "https://localhost:1/"});
    EXPECT_EQ(refused.status, 0);
    EXPECT_NE(refused.error, "");
}

TEST_F(CurlWebClientTest, APaymentWhoseAnswerIsLostIsSentOnce) {
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    // Port 0 lets the system choose a free one, which getsockname reads back below.
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof(address);
    ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
    ASSERT_EQ(listen(listener, 8), 0);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    std::string url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    // It answers each GET and keeps the line; at a POST on a line that it has kept it hangs up.
    std::atomic<int> payments = 0;
    std::thread hasty([&] {
        constexpr std::string_view answer = "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n";
        for (int line; (line = accept(listener, nullptr, nullptr)) >= 0; close(line)) {
            bool isKept = false;
            for (char text[4096]; recv(line, text, sizeof(text), 0) > 0; isKept = true) {
                // The count goes up before isKept is looked at, so each POST is counted, answered
                // or not. Only one that comes on a line already used ends it without an answer.
                if (text[0] == 'P' && ++payments && isKept) break;
                // Without the flag, writing to a line that the client has closed would end the
                // process with a signal.
                send(line, answer.data(), answer.size(), MSG_NOSIGNAL);
            }
        }
    });
    EXPECT_EQ(Fetch({.url = url}).status, 200);
    // The POST goes out on the line kept from the GET and is cut off. libcurl would by itself
    // repeat a request that fails this way on a new line, which here would mean paying twice.
    EXPECT_EQ(Fetch({.method = "POST", .url = url, .body = "100 coins"}).status, 0);
    EXPECT_EQ(payments.load(), 1);

    EXPECT_EQ(Fetch({.url = url}).status, 200);
    // After two seconds of rest the kept line must no longer be used for a POST. On a new line the
    // server answers it.
    std::this_thread::sleep_for(std::chrono::seconds(2));
    EXPECT_EQ(Fetch({.method = "POST", .url = url, .body = "50 coins"}).status, 200) << "on a line of its own";
    // Wakes the thread from accept. Resetting the client then closes its lines, which ends recv;
    // join would wait forever if either were left out.
    shutdown(listener, SHUT_RDWR);
    client.reset();
    hasty.join();
    close(listener);
    EXPECT_EQ(payments.load(), 2);
}

TEST_F(CurlWebClientTest, FollowsRedirectsAsABrowserButKeepsCredentialsHome) {
    TestWebServer other;
    server.On("/see-other", [&](auto&) { return WebResponse{.status = 303, .headers = {{"Location", "/end"}}}; });
    server.On("/moved", [&](auto&) {
        // The redirect has a body of its own, which must not get into the final answer.
        return WebResponse{.status = 308, .headers = {{"Location", "/end"}}, .body = "It has moved."};
    });
    server.On("/away", [&](auto&) { return WebResponse{.status = 307, .headers = {{"Location", other.Url("/end")}}}; });
    server.On("/file",
              [&](auto&) { return WebResponse{.status = 302, .headers = {{"Location", "file:///etc/passwd"}}}; });
    server.On("/loop", [&](auto&) { return WebResponse{.status = 302, .headers = {{"Location", "/loop"}}}; });
    // Sends back what arrived, with a dash for a missing header, so that one string shows what
    // survived the redirect.
    auto end = [](const WebRequest& request) {
        auto token = request.headers.Find("X-User-Token"), type = request.headers.Find("Content-Type");
        return WebResponse{
            .status = 200,
            .body = request.method + " " + request.body + " " + (token ? *token : "-") + " " + (type ? *type : "-")};
    };
    server.On("/end", end);
    other.On("/end", end);
    auto follow = [&](std::string path) {
        return Fetch({.method = "POST",
                      .url = server.Url(path),
                      .headers = {{"X-User-Token", "secret"}, {"Content-Type", "text/plain"}},
                      .body = "body",
                      .checkCertificate = [](auto) { return true; }});
    };
    // 303 turns the POST into a GET: the body is gone, hence the two spaces, and its type with it.
    EXPECT_EQ(follow("/see-other").body, "GET  secret -");
    EXPECT_EQ(follow("/moved").body, "POST body secret text/plain");
    // 307 keeps method and body, but the other server must not get the token.
    EXPECT_EQ(follow("/away").body, "POST body - text/plain");
    // A server must not be able to lead the client to local files.
    EXPECT_EQ(follow("/file").status, 0);
    // An endless chain has to end in a failure rather than go on.
    EXPECT_EQ(follow("/loop").status, 0);
}

TEST_F(CurlWebClientTest, ReportsProgressAndSavesOnlyWhatIsComplete) {
    std::string file = folder / "picture";
    std::promise<void> seen;
    // The server waits here in the middle of a body until the promise is kept. The future is
    // shared because the hook is copied and used for several answers.
    server.halfway = [&, gate = seen.get_future().share()] { gate.wait(); };
    server.On("/big", [](auto&) { return WebResponse{.status = 200, .body = std::string(8 << 20, 'x')}; });
    server.On("/gone", [](auto&) { return WebResponse{.status = 410, .body = "gone"}; });

    auto given = client->Send({.url = server.Url("/big"), .saveTo = file});
    // The server stands still at 4 of the 8 MiB, so this exact count cannot be missed.
    RunUntil([&] { return given->ReceivedBytes() == 4 << 20; });
    given->Abort();
    RunUntil([&] { return given->IsDone(); });
    auto left = std::filesystem::directory_iterator(folder.path);
    EXPECT_EQ(std::distance(begin(left), end(left)), 1) << "more than the packaged folder";

    auto call = client->Send({.url = server.Url("/big"), .saveTo = file});
    RunUntil([&] { return call->ReceivedBytes() == 4 << 20; });
    EXPECT_FLOAT_EQ(call->Progress(), 0.5f);
    // Half a file must not be found under the final name.
    EXPECT_FALSE(std::filesystem::exists(file));
    seen.set_value();
    RunUntil([&] { return call->IsDone(); });
    EXPECT_EQ(call->Response().status, 200);
    EXPECT_EQ(call->Progress(), 1);
    EXPECT_EQ(std::filesystem::file_size(file), 8 << 20);

    // An answer other than success goes into the body and leaves the file saved before as it is.
    EXPECT_EQ(Fetch({.url = server.Url("/gone"), .saveTo = file}).body, "gone");
    // The shift comes before the comparison, so this refuses exactly the full 8 MiB.
    auto damaged = [](std::span<const uint8_t> bytes) { return bytes.size() != 8 << 20; };
    EXPECT_EQ(Fetch({.url = server.Url("/big"), .saveTo = folder / "damaged", .checkFile = damaged}).status, 0);
    server.On("/empty", [](auto&) { return WebResponse{.status = 200}; });
    // An empty file is checked too, and a check that throws counts as failed.
    auto throwing = [](std::span<const uint8_t> bytes) { return bytes.empty() ? throw std::runtime_error("") : true; };
    EXPECT_EQ(Fetch({.url = server.Url("/empty"), .saveTo = folder / "damaged", .checkFile = throwing}).status, 0);
    EXPECT_FALSE(std::filesystem::exists(folder / "damaged"));
    EXPECT_EQ(std::filesystem::file_size(file), 8 << 20);
    // The client does not create missing folders; the request fails.
    EXPECT_EQ(Fetch({.url = server.Url("/big"), .saveTo = folder / "no/folder"}).status, 0);
}

TEST_F(CurlWebClientTest, AbortsTimeOutsAndClosingAnswerOnce) {
    std::promise<void> over;
    server.On("/slow",
              [&, gate = over.get_future().share()](auto&) { return gate.wait(), WebResponse{.status = 200}; });
    // Shared with the callbacks, which hold their own copies.
    auto answers = std::make_shared<std::vector<std::string>>();
    auto note = [answers](const WebResponse& answer) { answers->push_back(answer.error); };

    auto aborted = client->Send({.url = server.Url("/slow")}, note);
    // Waits until the server has the request, so that the abort hits one that is under way.
    RunUntil([&] { return server.Requests().size() == 1; });
    aborted->Abort();
    // A second abort must not give a second answer.
    aborted->Abort();
    RunUntil([&] { return aborted->IsDone(); });
    client->Send({.url = server.Url("/slow"), .timeout = 0.2}, note);
    RunUntil([&] { return answers->size() == 2; });
    for (int i = 0; i < 3; ++i) client->Send({.url = server.Url("/slow")}, note);
    // Closing does not swallow the three open requests: each still gets its answer as the app
    // steps on.
    client.reset();
    // The call outlives its client, and aborting it now adds nothing.
    aborted->Abort();
    RunUntil([&] { return answers->size() == 5; });
    // Lets the server's waiting handlers finish.
    over.set_value();

    EXPECT_THAT(*answers, testing::ElementsAre("Aborted", "Timeout was reached", "The web client was closed",
                                               "The web client was closed", "The web client was closed"));
}

TEST_F(CurlWebClientTest, ManyRequestsRunAtOnce) {
    // No request is answered before 200 have arrived. A client that ran fewer at once would wait
    // until RunUntil gives up.
    std::latch all(200);
    server.On("/all", [&](const WebRequest& request) {
        all.arrive_and_wait();
        return WebResponse{.status = 200, .body = request.url};
    });
    int right = 0;
    for (int i = 0; i < 200; ++i) {
        std::string path = "/all?" + std::to_string(i);
        // Comparing with its own path shows that no answer went to the wrong request.
        client->Send({.url = server.Url(path)}, [&, path](const WebResponse& answer) { right += answer.body == path; });
    }
    RunUntil([&] { return right == 200; });
}

TEST_F(CurlWebClientTest, ReadsFilesOfTheDeviceAndOfTheApp) {
    // The file exists, so a 404 for it below means that it was refused and not that it was
    // missing.
    std::ofstream(folder / "secret") << "x";
    struct {
        std::string url;
        int status;
    } cases[] = {
        {"catalog 1%.json", 200},
        {folder / "Android/catalog 1%.json", 200},
        {"file://" + (folder / "Android/catalog%201%25.json"), 200},
        {"missing.json", 404},
        {"other://file", 404},
        {"../secret", 404},
        {folder / "secret", 404},
        {"file:///missing", 404},
        {"file://" + folder.path.string(), 404},
    };
    // A plain name is looked up in the packaged folder and taken literally, while a file URL is
    // decoded: %20 is the space and %25 the percent sign. Leaving the folder, an unknown scheme
    // and a folder in place of a file give the same 404 as a missing file.
    for (auto& [url, status] : cases) {
        auto answer = Fetch({.url = url});
        EXPECT_EQ(answer.status, status) << url;
        EXPECT_EQ(answer.body, status == 200 ? "{}" : "") << url;
    }
}

}

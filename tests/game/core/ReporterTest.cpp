/*
 * Follows log lines from the moment they are captured to their upload and to the message the
 * player gets. A save first asks the game server for an upload address and then puts the file
 * there, and the fake web answers both steps. Remote settings decide whether anything is sent and
 * which kinds of lines go in. The helpers empty what they read, so each check sees only what
 * happened since the last one.
 */
#include "game/core/utilities/Reporter.h"

#include "game/core/utilities/LogCapture.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/character/ChampTest.h"

using core::Reporter;

namespace {

struct ReporterTest : ChampTest {
    ReporterTest() {
        SceneObject::Make()->Add<ui::PopUp>();
        SceneObject::Make()->Add<ui::CommonPopUps>();
        // Makes the reporter exist before a test logs its first line.
        Reporter::Instance();
        SetRemote("debug_log_enabled", "true");
        // The double quotes are part of the value, so the list of types has to be read with them
        // around it.
        SetRemote("debug_log_types_allowed", R"("error, exception")");
        SetRemote("error_logs_popup_enabled", "true");
        app.web.On("GET", "getLogsUploadUrl",
                   {.status = 200, .body = R"({"preSignedUrl": "https://files/log?key=1"})"});
        app.web.On("PUT", "https://files/log", {.status = 200});
        app.Expect("broken");
    }

    /// The addresses that were called, without the host and what every call carries.
    std::string Calls() {
        std::vector<std::string> calls;
        // Takes the requests out of the fake, so the next call starts from an empty list.
        for (const WebRequest& request : std::exchange(app.web.requests, {})) {
            // An address without "/user/" is kept from its start, as for the file upload. Without
            // "&platform" the length runs past the end and substr stops at the last character.
            size_t user = request.url.find("/user/"), from = user == std::string::npos ? 0 : user;
            calls.push_back(request.method + " " + request.url.substr(from, request.url.find("&platform") - from));
        }
        return Join(calls, "\n");
    }
    // Leaves an empty config behind, so a message from an earlier save can't be taken for a new
    // one.
    static std::string Shown() { return std::exchange(*ui::PopUp::lastUsedConfig, {}).message; }
};

}

TEST_F(ReporterTest, SendsTheAllowedKindsOfLinesWithTheirLocalTime) {
    // 43,509,042 milliseconds are 12:05:09.042 in UTC. One hour of zone makes it 13:05:09.042,
    // which the file writes as 01:05:09.042 on a twelve-hour clock.
    app.clock.utc = std::chrono::sys_days(std::chrono::May / 1 / 2026) + std::chrono::milliseconds(43'509'042);
    app.clock.zone = std::chrono::minutes(60);
    LogWarning("harmless");
    LogError("broken");
    Reporter::Instance()->SaveLogs();
    app.Run(0.2);
    ASSERT_EQ(app.web.requests.size(), 2);
    std::string file = app.web.requests[1].body;
    EXPECT_TRUE(file.starts_with("01:05:09.042: Error\nbroken\n")) << file;
    EXPECT_FALSE(Contains(file, "harmless"));
    // The file goes to an address that carries its own key, so the player's token must not go
    // along.
    EXPECT_EQ(app.web.requests[1].headers.Find("QEL-USER-AUTH-TOKEN"), nullptr);
    EXPECT_EQ(Calls(),
              "GET /user/42/getLogsUploadUrl?auto=false&category=&version=1.0.0&fileType=txt\n"
              "PUT https://files/log?key=1");
    // The key in the upload address gives access by itself and must stay out of the log.
    EXPECT_FALSE(app.Logged("key=1"));
}

TEST_F(ReporterTest, TellsOnlyThePlayerWhoAskedHowItWent) {
    constexpr const char* thanks = "Error logs have been submitted. Thanks!";
    constexpr const char* sorry = "Sorry, the error logs couldn't be submitted!";
    // Only 200 counts as success for the file, so even 201 brings the apology. If the address
    // can't be had, or the save was automatic, the player is shown nothing.
    struct {
        const char* category;
        int address, file;
        const char* shown;
    } cases[] = {{"", 200, 200, thanks},
                 {"", 200, 201, sorry},
                 {"", 200, 0, sorry},
                 {"", 500, 200, ""},
                 {Reporter::MATCH_ABANDONED, 200, 200, ""}};
    // One line serves all cases: the second save, after a successful one, still has something to
    // upload.
    LogError("broken");
    for (auto& one : cases) {
        app.web.On("GET", "getLogsUploadUrl",
                   {.status = one.address, .body = R"({"preSignedUrl": "https://files/log"})"});
        app.web.On("PUT", "https://files/log", {.status = one.file});
        Calls();
        *one.category ? Reporter::SaveAutoLogs(one.category) : Reporter::Instance()->SaveLogs();
        app.Run(0.2);
        EXPECT_EQ(Shown(), one.shown) << one.address << " " << one.file;
        EXPECT_TRUE(Calls().starts_with(fmt::format("GET /user/42/getLogsUploadUrl?auto={}&category={}&",
                                                    *one.category ? "true" : "false", one.category)));
    }
}

TEST_F(ReporterTest, SendsNoFileWithoutLinesAndNothingWhenTurnedOff) {
    Reporter::Instance()->SaveLogs();
    app.Run(0.2);
    // Without lines the upload is left out, yet the player who asked is thanked all the same.
    EXPECT_FALSE(Contains(Calls(), "PUT"));
    EXPECT_EQ(Shown(), "Error logs have been submitted. Thanks!");

    SetRemote("debug_log_enabled", "false");
    LogError("broken");
    Reporter::Instance()->SaveLogs();
    app.Run(0.2);
    // Turned off, a save doesn't even ask for an address, and it shows no message.
    EXPECT_EQ(Calls(), "");
    EXPECT_EQ(Shown(), "");
}

TEST(LogCapture, ForgetsTheOldestWhenItHoldsTooMuch) {
    core::LogCapture log;
    // Each text takes two fifths of the limit. Three make 6/5, which is too much, while two make
    // 4/5 and fit, so only the oldest has to go.
    for (char name : {'a', 'b', 'c'}) log.Add({.text = std::string(core::LogCapture::MostBytes * 2 / 5, name)});
    std::string kept;
    for (const LogEntry& entry : log.Entries()) kept += entry.text[0];
    EXPECT_EQ(kept, "bc");
}

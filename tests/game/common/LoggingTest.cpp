/*
 * Follows log lines from the loggers to where they end up, which is the app's log or a session
 * file. Lines for the app's log wait for the next frame, so the tests step the app before they
 * read them. Session files go into "logs" below the current directory, which InFolder moves to a
 * temporary folder for the length of a test.
 */
#include <filesystem>
#include <thread>

#include "game/common/logging/CustomLogger.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/logging/ServerLogging.h"
#include "tests/engine/storage/SmallDisk.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;

namespace {

// Leaves out the lines that PersistentObjectManager writes when it takes in an object, since they
// would upset the counts.
std::vector<std::string> Texts(const TestApp& app) {
    std::vector<std::string> texts;
    for (const LogEntry& entry : app.Lines())
        if (!entry.text.starts_with("Adding ")) texts.push_back(entry.text);
    return texts;
}

/// The match server writes its files into the folder it runs in.
struct InFolder {
    TestFolder folder;
    std::filesystem::path previous = std::filesystem::current_path();
    InFolder() { std::filesystem::current_path(folder.path); }
    // The old directory is restored before the members are destroyed, so the process has left the
    // folder by the time it goes.
    ~InFolder() { std::filesystem::current_path(previous); }

    // Takes the first entry it finds, so the folder must already hold a file.
    std::string OnlyLog() const {
        auto files = std::filesystem::directory_iterator("logs");
        return files->path().filename().string();
    }
    std::string Read() const {
        std::ifstream file("logs/" + OnlyLog());
        return {std::istreambuf_iterator<char>(file), {}};
    }
};

}

TEST(CustomLogger, WritesInTheNextFrame) {
    TestApp app;
    CustomLogger::Log("UserService", "Logging out user...");
    EXPECT_TRUE(Texts(app).empty());
    app.Step(0);
    EXPECT_EQ(Texts(app), (std::vector<std::string>{"[UserService] Logging out user... "}));
}

TEST(CustomLogger, LinesAboutExceptionsCarryAStackTrace) {
    TestApp app;
    // "Exceptional" contains "Exception", and that is enough to get a trace. The warning gets one
    // too, though its text says nothing of the kind.
    CustomLogger::Log("Api", "Exceptional weather");
    CustomLogger::LogWarning("Api", "slow");
    app.Step(0);
    for (const std::string& text : Texts(app)) EXPECT_NE(text.find('\n'), text.npos) << text;
    EXPECT_EQ(app.Lines().back().type, LogType::Warning);
}

TEST(CustomLogger, TheTagFilterDropsOtherTags) {
    TestApp app;
    *CustomLogger::FilterByTag = true;
    // With the filter on but no tag listed, every tag passes. Lines without a tag pass even after
    // one is listed, which makes three lines in all.
    CustomLogger::Log("Audio", "kept while no tag is listed");
    CustomLogger::AddTagFilter("Startup");
    CustomLogger::Log("Audio", "dropped");
    CustomLogger::Log("Startup", "kept");
    CustomLogger::Log("untagged is kept");
    app.Step(0);
    EXPECT_EQ(Texts(app).size(), 3u);
    EXPECT_FALSE(app.Logged("dropped"));
}

TEST(CustomLogger, AnyThreadMayWriteTheFirstLine) {
    TestApp app;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.push_back(app.StartThread([](std::stop_token) {
                for (int line = 0; line < 100; ++line) CustomLogger::Log("Thread", "line");
            }));
    }
    // Written after the threads have been joined, which makes 4 times 100 lines plus this one.
    CustomLogger::Log("Main", "line");
    app.Step(0);
    EXPECT_EQ(Texts(app).size(), 401u);
}

TEST(CustomLogger, ARoomWritesIntoItsSessionFileOnly) {
    InFolder folder;
    TestApp app;
    auto room = SceneObject::Make("room");
    CustomLogger* logger = CustomLogger::Logger()->CreateLoggerInstance(room);
    // From here on the room's lines go to the file and no longer reach the app's log.
    logger->SetServerLogging(std::make_shared<ServerLogging>("s1", "r7"));
    logger->GameLog("GamePlay", "serve");
    logger->GameLogError("Server", "lost");
    app.Step(0);
    EXPECT_FALSE(app.Logged("serve"));
    // The name is made of the time and the room, so the check depends on the fixed clock of the
    // test app.
    EXPECT_EQ(folder.OnlyLog(), "01-15-2026.120000_r7.log");
    std::string text = folder.Read();
    EXPECT_TRUE(
        text.starts_with("Starting server session log. Session: s1, room: r7\n[GamePlay] serve \n[ERROR]: "
                         "[Server] lost\n"))
        << text;
}

TEST(ServerLogging, ARoomNameFromOutsideChoosesNoPathAndAddsNoLine) {
    InFolder folder;
    TestApp app;
    ServerLogging("s", "../../etc/x\nfaked line").EndLogging();
    EXPECT_EQ(folder.OnlyLog().find('/'), std::string::npos);
    // The two line breaks belong to the opening and closing lines. The one inside the room name
    // has to vanish, or there would be more.
    EXPECT_EQ(std::ranges::count(folder.Read(), '\n'), 2);
}

TEST(ServerLogging, GoesOnWhenAFullDiskHasRoomAgain) {
    InFolder folder;
    TestApp app;
    ServerLogging log("s", "r");
    // Writes the opening line while there is still room for it.
    log.Flush();
    {
        SmallDisk full(0);
        log.Log("no room");
        log.Flush();
    }
    log.Log("match point");
    log.EndLogging();
    // Only the line logged after the disk has room again is required. Whether "no room" was kept
    // is left open.
    EXPECT_NE(folder.Read().find("match point\nEnding"), std::string::npos) << folder.Read();
}

TEST(LogUtil, SendsToEveryLogger) {
    TestApp app;
    CustomLogger::Logger()->CreateLoggerInstance({});
    LogUtil::Instance()->SendLog("BattleFlowCoordinator::ShowLaunchPad");
    app.Step(0);
    // The main logger and the one made above each write the line once.
    EXPECT_EQ(Texts(app).size(), 2u);
}

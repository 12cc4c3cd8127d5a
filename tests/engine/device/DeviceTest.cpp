/*
 * Runs whole apps on a test folder to check what outlives them and when it reaches the disk, and
 * that a web answer comes with the next frame instead of inside Send.
 */
#include "engine/device/Device.h"

#include "engine/storage/DataFolder.h"
#include "engine/storage/Preferences.h"
#include "engine/web/FakeWebClient.h"
#include "tests/support/Test.h"

using namespace engine;

TEST(Device, SettingsSurviveANormalExitAndAClearedDataFolder) {
    TestFolder home;
    {
        // This app ends with the block, which is the normal exit; the folder is declared outside
        // and stays for the second app.
        TestApp app(home);
        Prefs().SetInt("visits", 1);
        Data().Write("cache.json", "{}");
    }
    TestApp app(home);
    EXPECT_TRUE(Data().HasFile("cache.json"));
    Data().Clear();
    EXPECT_FALSE(Data().HasFile("cache.json"));
    EXPECT_EQ(Prefs().GetInt("visits"), 1);
}

TEST(Device, SettingsAreOnTheDiskWhileTheAppIsPaused) {
    TestFolder home;
    TestApp app(home);
    Prefs().SetInt("visits", 1);
    app.Pause(true);
    // A second Preferences on the same file sees what was written to disk, not what the app holds
    // in memory.
    EXPECT_EQ(Preferences(home.path + "/settings/preferences").GetInt("visits"), 1);
}

TEST(Device, RemembersSettingsForThisRunWhereNoFolderCanBeMade) {
    TestApp app;
    // No folder can be made under /proc, so saving must fail while the value stays in memory.
    Device::Current->home = "/proc/none";
    app.Expect("can't make the folder");
    Prefs().SetInt("visits", 1);
    EXPECT_FALSE(Prefs().Save());
    EXPECT_EQ(Prefs().GetInt("visits"), 1);
    EXPECT_FALSE(Data().HasFile("cache.json"));
}

TEST(Device, WebAnswersArriveInTheNextFrame) {
    TestApp app;
    app.web.On("GET", "/user", WebResponse{.status = 200, .body = "{}"});
    int status = -1;
    Web().Send({.url = "https://api.test/user"}, [&](const WebResponse& response) { status = response.status; });
    EXPECT_EQ(status, -1);
    app.Step(0);
    EXPECT_EQ(status, 200);
}

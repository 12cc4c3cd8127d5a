/*
 * Checks how GameData judges the app version, layers its settings and picks where its content is
 * loaded from. The fake device supplies the version, so a test can change it between calls.
 * Settings are looked up in the event's override, then the selected mode, then the game. The
 * choice of content is remembered in the GameData object, so its first use fixes it.
 */
#include "game/core/content/DynamicContent.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/gameContent/GameDownloadUtility.h"
#include "tests/support/Test.h"

using namespace gameContent;
using testing::ElementsAre;

namespace {

class GameDataTest : public testing::Test {
protected:
    TestApp app;
    std::shared_ptr<FakeNativeDevice> device = FakeNativeDevice::Use();
};

TEST_F(GameDataTest, HoldsForTheAppVersionsOfItsWindow) {
    struct Case {
        const char *app, *lowest, *highest;
        bool holds;
    };
    // Both ends of the window belong to it. "1.4" is not equal to "1.4.0", and a bound that is no
    // version closes the window instead of leaving it open.
    for (Case row : {Case{"1.4.0", "1.4.0", "1.6.0", true},
                     {"1.6.0", "1.4.0", "1.6.0", true},
                     {"1.6.1", "1.4.0", "1.6.0", false},
                     {"1.10.0", "1.4.0", "1.6.0", false},
                     {"1.4", "1.4.0", "1.6.0", false},
                     {"1.5.0", "1.4.0", "latest", false},
                     {"1.5.0", "", "1.6.0", false}}) {
        device->appVersion = row.app;
        GameData game{.platformData = {.minAppVersion = row.lowest, .maxAppVersion = row.highest}};
        EXPECT_EQ(game.HasValidAppVersion(), row.holds) << row.app << " in " << row.lowest << " to " << row.highest;
    }
}

TEST_F(GameDataTest, TheSelectedModeAndItsEventHoldOverTheGame) {
    auto game = FromJson<GameData>(R"({"supportedPlayerCounts": [2, 4], "botsEnabled": true,
        "botConfig": {"botLogic": "MULTI_PLAYER_AI"},
        "gameModeDataList": [{"gameMode": "BATTLE", "overridablePlatformGameModeData": {
            "duration": 90, "gameColor": "#ff0000", "playerCountPreferences": [2], "winQualificationJson": "own",
            "imageDataList": [{"type": "icon", "url": "a.png"}, {"type": "img_5x4", "url": "b.png"}]}}]})");
    // No mode is selected yet, so the mode's duration of 90, its colour and its pictures don't
    // show through.
    EXPECT_EQ(game.Duration(), -1);
    EXPECT_TRUE(game.IsNplayerGame());
    EXPECT_EQ(game.GameColor(), (Color{1, 1, 1}));
    EXPECT_THAT(game.BannerImage(), testing::EndsWith("default.png"));

    // From here the mode's [2] replaces the game's [2, 4]. It says nothing about bots, so the
    // game's own setting still holds.
    game.selectedGameModeData = game.gameModeDataList[0];
    EXPECT_TRUE(game.Is2PlayerGame());
    EXPECT_TRUE(game.IsBotEnabled());
    EXPECT_EQ(game.BannerImage(), "b.png");

    // The event's values win where given; the duration and colour it leaves out still come from
    // the mode.
    game.selectedGameModeData->PopulateEventOverride(
        {.roundCount = 3, .winQualificationJson = "other", .botsEnabled = false});
    EXPECT_FALSE(game.IsBotEnabled());
    EXPECT_EQ(game.RoundCount(), 3);
    EXPECT_EQ(game.Duration(), 90);
    EXPECT_EQ(game.GameColor(), (Color{1, 0, 0}));
    EXPECT_EQ(game.GetBotConfig()->botLogic, BotLogic::MULTI_PLAYER_AI);
    // The override must not be written into the mode's own data, which stays in the game's list
    // for later events.
    EXPECT_EQ(game.gameModeDataList[0]->overridablePlatformGameModeData->winQualificationJson, "own");
    EXPECT_THAT(game.GetBotLevelRange(), ElementsAre(1, 2, 3, 4));
}

TEST_F(GameDataTest, ChoosesThePlaceOfItsContentOnce) {
    constexpr const char* text = R"({"engineData": {"engineType": 1,
        "androidData": [{"url": "https://cdn.test/v2/new.json", "addressableName": "New", "minAppVersion": "2.0"}],
        "assetData": {"androidUrl": "https://cdn.test/v1/old.json", "addressableName": "Old"}}})";
    device->appVersion = "1.9";
    auto game = FromJson<GameData>(text);
    // At 1.9 the entry for 2.0 and up doesn't apply, so the choice falls on assetData and is kept.
    EXPECT_TRUE(GameDownloadUtility::IsEngineAssetDownloadPendingForGame(game));
    GameDownloadUtility::SetGameDownloaded(game);
    EXPECT_FALSE(GameDownloadUtility::IsEngineAssetDownloadPendingForGame(game));

    device->appVersion = "2.0";
    // The same object stays with its first choice after the app version rises; a freshly read one
    // chooses anew.
    EXPECT_EQ(game.MainSceneName(), "Old");
    EXPECT_EQ(FromJson<GameData>(text).MainSceneName(), "New");
    EXPECT_EQ(*DynamicContent::ContentRemoteLoadUrl, "https://cdn.test/v1");
    // The download is remembered under the file name alone, without its folder.
    EXPECT_EQ(GameDownloadUtility::GetUserPrefKey(game), "old.json");
    EXPECT_EQ(GameData().AssetDownloadLink(), "");
}

}

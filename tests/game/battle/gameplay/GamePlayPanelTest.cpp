/*
 * Checks the game-play screen by what the player sees and can touch. Input comes from the fake
 * game and from messages pushed on the scripted stream, and the texts are read back after the
 * fixture has let some time pass. The fixture's helpers run the clock themselves, so expected
 * times include the seconds spent in them.
 */
#include "game/battle/gameplay/screen/GamePlayPanel.h"

#include "engine/input/Screen.h"
#include "engine/ui/HitTest.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/game/battle/gameplay/RunningMatch.h"

namespace battle {
namespace {

using namespace testing;
using GamePlayScreen = RunningMatch;

TEST_F(GamePlayScreen, ShowsTwoPlayersWithTheirScoresAndTheTime) {
    Mode().duration = 60;
    Begin();
    game->Score("42", 9999);
    Push("SCORE_CHANGE", R"({"userId": "ann", "score": 12345678})");
    // Begin spends 1.1 seconds after the start and Push another 0.1, so 58.8 of the 60 seconds are
    // left and show as 59. The score 12345678 is shortened to 12.35M, while 9999 keeps all its
    // digits. The tag in front of ann's name must not show.
    EXPECT_THAT(ShownTexts(),
                UnorderedElementsAre("Me", "9,999", "ann the Unbeatable Champion of Courts", "12.35M", "59"));
    game->End();
    ExpectNoScreenFaults("game-play-two");
    EXPECT_TRUE(LabelReading("Waiting for your opponent to finish their game"));
}

TEST_F(GamePlayScreen, HasATileForEachOfMorePlayers) {
    Mode().roundCount = 3;
    Begin({"ann", "bob", "cy"});
    Push("OPPONENT_DC", R"({"userId": "bob"})");
    Push("SCORE_CHANGE", R"({"userId": "ann", "score": 5})");
    game->End();
    ExpectNoScreenFaults("game-play-four");
    EXPECT_THAT(ShownTexts(), UnorderedElementsAre("0", "5", "Left", "0", "2"));

    // Ends the first match so that the same panel can take a second one. The tile that read "Left"
    // and the score of 5 must not carry over.
    model->ShowResultPending();
    Begin({"ann", "bob"});
    EXPECT_THAT(ShownTexts(), UnorderedElementsAre("0", "0", "0", "3"));
}

TEST_F(GamePlayScreen, CountsEachLossOfTheInternetDownAndGoesWhenItIsBack) {
    data->gameControlParams.shouldHidePlayerInfoInNativeCode = true;
    Begin();
    EXPECT_THAT(ShownTexts(), IsEmpty());
    for (int loss = 0; loss < 2; ++loss) {
        SetOnline(false);
        app.Run(2.2);
        // The buffer is 15 seconds: after 2.2 of them 12.8 are left, shown as 13. The second pass
        // proves that the count starts afresh.
        EXPECT_THAT(ShownTexts(), ElementsAre("Abandoning in 13s"));
        ExpectNoScreenFaults("game-play-countdown");
        SetOnline(true);
        app.Run(0.7);
        EXPECT_THAT(ShownTexts(), ElementsAre("Reconnecting..."));
        app.Run(0.3);
        EXPECT_THAT(ShownTexts(), IsEmpty());
    }
}

TEST_F(GamePlayScreen, ACountdownThatRunsOutAfterTheOwnEndLeavesTheRestToTheWaitForTheResult) {
    app.Expect("Failed From on");
    Begin();
    SetOnline(false);
    stream->Lose();
    app.Run(1);
    game->End();
    // The buffer of 15 seconds has run out by now, but with the own game over that must not cause
    // an exit of its own. The one exit comes between 19.5 and 20.2 seconds after the end.
    app.Run(19.5);
    EXPECT_TRUE(LabelReading("Match Forfeited"));
    app.Run(0.7);
    EXPECT_THAT(flow->exits, ElementsAre("result"));
}

TEST_F(GamePlayScreen, LeavesAllTouchesToTheGameAndStaysWhenItsSceneOpens) {
    Begin();
    game->End();
    app.Run(0.2);
    for (int y = 50; y < Screen::Current->height; y += 100)
        EXPECT_FALSE(HitAt(Vec2(Screen::Current->width / 3, y))) << y;

    FakeEmbeddedGame::Register();
    Scenes::Load(FakeEmbeddedGame::Scene);
    app.Run(0.2);
    EXPECT_TRUE(LabelReading("Me"));
}

}
}

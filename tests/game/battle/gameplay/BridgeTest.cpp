/*
 * Runs a fake embedded game against the layers between it and the battle, and compares the news
 * that comes out with short lines of text. Reports enter through the GameMessageHandler singleton,
 * reach the embedded game handler and, in the later tests, a BattlePlayModule that adds rounds,
 * time and the end of the game; Step writes down what arrives. Commands go the other way and pile
 * up in the fake game's list. Reading the news empties it, so each expectation covers only what
 * happened since the last reading.
 */
#include "engine/text/Fill.h"
#include "game/battle/gameplay/BattlePlayModule.h"
#include "game/battle/gameplay/bridge/EmbeddedGameDownloadHandler.h"
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/battle/gameplay/bridge/GameMessageHandler.h"
#include "game/common/gameInteraction/PellmarGameState.h"
#include "game/core/utilities/Reporter.h"
#include "game/gameContent/data/GameData.h"
#include "tests/support/FakeEmbeddedGame.h"
#include "tests/support/SignedInPlayer.h"

namespace battle {
namespace {

using namespace testing;
using namespace gameInteraction;

/// Notes what it hears, of a handler or of a module.
struct Step : Object, IEmbeddedGameStateListener, IGameStateListener, IEmbeddedGameDownloadStatusListener {
    std::vector<std::string> heard;

    std::vector<std::string> News() { return std::exchange(heard, {}); }
    void OnGameStateUpdated(const GamePlayUpdate& update) override { UpdateGameState(update); }
    // Writes the kind of update, then the user and message if they have text, then one figure at
    // most. For example, a life over with a message and a score of 7 becomes "lifeOver That's All
    // Folks! 7".
    void UpdateGameState(const GamePlayUpdate& update) override {
        std::string line = EnumName(update.update);
        for (const Text& text : {update.userId, update.message})
            if (!text.IsEmpty()) line += " " + text.Str();
        // The score goes before the remaining round, and that before the time. What counts is
        // whether a figure is present, not its value, so a 0 is still written, as in "roundChanged
        // 0".
        auto figure = update.score            ? update.score
                      : update.remainingRound ? update.remainingRound
                                              : update.remainingTime;
        heard.push_back(figure ? line + " " + ToText(*figure) : line);
    }
    void OnGameRoundEnded(std::optional<int32_t> score, const PlayerStats& stats, const AdaptiveBotIds&) override {
        heard.push_back(Fill("round {0} {1}", WriteJson(score), WriteJson(stats)));
    }
    void OnDownloadProgress(const IPellmarGameState&) override {}
    void OnDownloadComplete(const IPellmarGameState&) override { heard.push_back("downloaded"); }
    void OnDownloadFail(const IPellmarGameState&) override { heard.push_back("download failed"); }
};

class Bridge : public SignedInPlayer {
protected:
    static MatchInfo Match() { return {.myInfo = UserInfo{.userId = "42"}, .roomName = "room"}; }
    // Speaks for the game directly, so a test can name another scene or report after the fake game
    // is destroyed.
    static void Report(GameState state, Text scene, StateData data = Text()) {
        GameMessageHandler::Instance()->OnGameStateUpdated(std::make_shared<PellmarGameState>(state, scene, data));
    }
    gameContent::OverridablePlatformGameModeData& Mode() {
        return *data->selectedGameModeData->overridablePlatformGameModeData;
    }
    // Creating the module already produces one update; it is checked and consumed here, so that
    // tests start with an empty log.
    std::shared_ptr<BattlePlayModule> Play() {
        auto module = std::make_shared<BattlePlayModule>(data, step, handler, Match());
        EXPECT_THAT(step->News(), ElementsAre("gameLoadedAndResetted"));
        return module;
    }

    engine::Ref<FakeEmbeddedGame> game = FakeEmbeddedGame::Make();
    std::shared_ptr<gameContent::GameData> data = FakeEmbeddedGame::Data();
    std::shared_ptr<Step> step = std::make_shared<Step>();
    // Must stay below data and step: members are initialized in the order of their declaration,
    // and the handler takes both.
    std::shared_ptr<IEmbeddedGameHandler> handler = std::make_shared<EmbeddedGameHandler>(data, step);
};

TEST_F(Bridge, DownloadsAndOpensTheGameWhichThenTakesCommands) {
    FakeEmbeddedGame::Register();
    auto download = std::make_shared<EmbeddedGameDownloadHandler>(data, step);
    download->StartDownload();
    app.Run(1);
    handler->LoadGame();
    app.Run(1);
    EXPECT_THAT(step->News(), ElementsAre("downloaded", "gameLoaded"));
    EXPECT_FALSE(GameMessageHandler::Instance()->gameDownloadHandler);
    // Loading has replaced the fixture's own fake game, which is why the commands are read from
    // Current() below.
    EXPECT_FALSE(game);
    handler->RestartGame(std::nullopt, nullptr);
    EXPECT_THAT(FakeEmbeddedGame::Current()->commands, ElementsAre("Restart", "Unmute"));
}

TEST_F(Bridge, OneRestartIsPendingUntilItsSceneAnswersOrTheMatchFails) {
    std::vector<std::string> logs;
    Subscription reporting = Reporter::OnAutoLogs->Add([&](const std::string& reason) { logs.push_back(reason); });
    // Keeps a restart open until the test answers it; otherwise there would be no pending restart
    // to refuse or to fail.
    game->restartsAtOnce = false;
    auto restart = [&](std::string name) { handler->RestartGame(Match(), [=, this] { step->heard.push_back(name); }); };
    restart("first");
    // This request reaches neither the game nor its callback: the list at the end has three
    // Restart commands for four calls.
    restart("refused");
    Report(GameState::reset, "Another");
    EXPECT_THAT(step->News(), IsEmpty());
    Report(GameState::reset, "");
    EXPECT_THAT(step->News(), ElementsAre("first"));

    restart("failed");
    // The failure drops the pending callback, so "failed" is never heard, but it also frees the
    // way for the next restart.
    game->OnMatchFailed();
    restart("last");
    game->OnRestartCompletion();
    EXPECT_THAT(step->News(), ElementsAre("embeddedGameMatchFailed", "last"));
    EXPECT_THAT(game->commands, ElementsAre("Restart", "Restart", "Restart", "Unmute"));
    EXPECT_THAT(logs, ElementsAre("_MatchInitFailed"));
}

TEST_F(Bridge, TranslatesWhatTheGameReports) {
    handler->RestartGame(Match(), nullptr);
    game->Score("42", 5);
    game->OnBotGamePlayEnded("bot", 3);
    game->End();
    data->gameControlParams.scoringType = gameContent::ScoringType::TIMER;
    game->End();
    // The player's own 5 gets no line when it is scored and appears only with the round, while the
    // bot's score is passed on at once. With TIMER scoring the round carries no score, written as
    // null.
    EXPECT_THAT(step->News(), ElementsAre("scoreUpdate bot 3", "playersState", "round 5 [1,2,3]", "playersState",
                                          "round null [1,2,3]"));
}

TEST_F(Bridge, AScoreOfMinusOneAnswersTheRequestForAText) {
    Destroy(&game->Owner());
    handler->FetchScore([&](int32_t score) { step->heard.push_back(ToText(score)); });
    handler->FetchScore([&](const std::string& text) { step->heard.push_back("text " + text); });
    // The first -1 answers the text request. The second finds only the numeric request, which -1
    // doesn't answer; the 0 does, and the 4 meets no request at all.
    for (int score : {-1, -1, 0, 4}) Report(GameState::scoreAsync, "", score);
    EXPECT_THAT(step->News(), ElementsAre("text -1", "0"));
}

TEST_F(Bridge, OnlyTheNewestHandlerHearsTheGameAndCleansItUp) {
    auto newer = std::make_shared<EmbeddedGameHandler>(data, nullptr);
    game->ShowResultScreen();
    EXPECT_THAT(step->News(), IsEmpty());
    // Dropping the older handler must not touch a game that the newer one has taken over. Only the
    // release of the newest one cleans up and pauses.
    handler = nullptr;
    EXPECT_THAT(game->commands, IsEmpty());
    newer = nullptr;
    EXPECT_THAT(game->commands, ElementsAre("CleanUp false", "Pause"));
}

using Module = Bridge;

TEST_F(Module, StopsTheGameAfterItsLastRoundAndHearsNoMore) {
    Mode().roundCount = 2;
    auto module = Play();
    auto playRound = [&](int score) {
        game->Score("42", score);
        // Throws away the news of the score itself, so that the returned lines come from the end
        // of the round alone.
        step->News();
        game->End();
        return step->News();
    };
    EXPECT_THAT(playRound(3), ElementsAre("playersState", "roundChanged 1", "scoreUpdate 3"));
    // The final score is 7, not 3 + 7: a new score replaces the one before it.
    EXPECT_THAT(playRound(7), ElementsAre("playersState", "roundChanged 0", "scoreUpdate 7",
                                          "lifeOver That's All Folks! 7", "gameEnded 7"));
    EXPECT_THAT(playRound(9), IsEmpty());
}

TEST_F(Module, CountsTheTimeDownWhileItIsNotPaused) {
    Mode().duration = 3;
    auto module = Play();
    module->OnPlayStart();
    // Slightly more than a second lets exactly one tick through, from 3 to 2. The five seconds
    // after the pause must add none.
    app.Run(1.1);
    module->PauseGame(true);
    app.Run(5);
    EXPECT_THAT(step->News(), ElementsAre("remainingTime 2"));
    module->ResumeGame();
    app.Run(5);
    EXPECT_THAT(step->News(), ElementsAre("remainingTime 1", "remainingTime 0", "scoreUpdate 0",
                                          "timeOver Time’s Up! 0", "gameEnded 0"));
}

TEST_F(Module, AGameThatIsNotLoadedEndsOnceAndWithoutPoints) {
    auto module = Play();
    game->Score("42", 4);
    Report(GameState::loadingFailed, FakeEmbeddedGame::Scene);
    // The failed load and both stops together yield a single end of the game, and the 4 points
    // already scored are set back to 0 before it.
    module->StopTheGame(true, false);
    module->StopTheGame(true, false);
    EXPECT_THAT(step->News(), ElementsAre("scoreUpdate 4", "scoreUpdate 0",
                                          "gameLoadFailed Sorry! Game couldn't load 0", "gameEnded 0"));
}

}
}

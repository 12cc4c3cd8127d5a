/*
 * Takes matches through their setup to readiness, failure or a following match, and checks what
 * the host is told along the way. A test first changes the match description, the scene or the
 * chosen characters, then calls Start or StartPlay and lets simulated time pass, because setup
 * runs over many frames. Much of that state is reached through static members, so several tests
 * run two matches in a row to see what one leaves to the other. Packed scores and the season's
 * high score are checked separately at the end.
 */
#include <set>

#include "engine/net/NetworkPeer.h"
#include "engine/web/FakeWebClient.h"
#include "game/api/NetworkManager.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/MatchScene.h"
#include "game/match/scene/SeasonHighscore.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;
using character::CharacterDataHandler;

TEST(Setup, FollowsTheHostsSettings) {
    struct Case {
        const char* json;
        int pointsToWin, court;
        GameMode mode;
    };
    const char* battle = R"({"battleMatchData": {"StartingHealth": 90, "BaseDamage": 10}})";
    // Settings that are not given keep their defaults of 7 points and court 5. An unknown court 99
    // falls back to 5 too, and broken JSON is logged without stopping the setup.
    for (auto [json, pointsToWin, court, mode] : {
             Case{"", 7, 5, GameMode::Normal},
             Case{R"({"PointsToWin": 3, "courtIndex": 2})", 3, 2, GameMode::Normal},
             Case{R"({"courtIndex": 99})", 7, 5, GameMode::Normal},
             Case{battle, 7, 5, GameMode::Battle},
             Case{"{broken", 7, 5, GameMode::Normal},
         }) {
        MatchHost test;
        test.app.Expect("Error while trying to deserialize game specific config");
        test.match.gameSpecificConfigJson = json;
        test.Start();
        test.app.Run(3);
        EXPECT_TRUE(test.host->isReady);
        const GameInstance& game = *test.Scene().game();
        EXPECT_EQ(game.pointsToWin, pointsToWin) << json;
        EXPECT_EQ(test.Scene().environmentManager->courtIndex, court) << json;
        // The simulation and the scenery must agree on the court.
        EXPECT_EQ(game.court, test.Scene().environmentManager->courtOption);
        EXPECT_EQ(game.gameMode, mode);
        // In a battle the points count health, so they begin at StartingHealth instead of 0.
        EXPECT_EQ(game.player->points(), mode == GameMode::Battle ? 90 : 0);
    }
}

TEST(Setup, OnlyTheLastOneIsReportedAndAFirstMatchIsShort) {
    MatchHost test;
    test.host->startsAtOnce = false;
    test.match.opponentArray->front().gameLevel = 0; // a person, whose server never answers
    test.Start();
    test.app.Run(1);
    test.match.opponentArray->front().gameLevel = 2;
    test.match.isFue = true;
    test.Start();
    // Runs past the 14 to 16 seconds after which an unanswered setup fails, as another test here
    // shows. The first setup would have reported its failure by now if the second had not replaced
    // it.
    test.app.Run(20);
    EXPECT_TRUE(test.host->isReady);
    EXPECT_FALSE(test.host->hasFailed);
    // isFue shortens the match from 7 points to 3.
    EXPECT_EQ(test.Scene().game()->pointsToWin, 3);
}

TEST(Setup, TheMatchWaitsForTheHostAndTheReveal) {
    MatchHost test;
    test.match.gameSpecificConfigJson = "{}";
    test.host->startsAtOnce = false;
    // Play needs both the host's go-ahead and this flag. The test gives them one after the other
    // to show that the first alone is not enough.
    PellmarRalvanto::MatchmakingRevealComplete = false;
    test.Start();
    test.app.Run(20);
    EXPECT_TRUE(test.host->isReady);
    EXPECT_FALSE(test.Scene().game()->matchInProgress);
    (*gameInteraction::PellmarGame::instance)->StartGamePlay({});
    test.app.Run(1);
    EXPECT_FALSE(test.Scene().game()->matchInProgress);
    PellmarRalvanto::MatchmakingRevealComplete = true;
    test.app.Run(13); // the champ's four abilities are new on this phone and presented first
    EXPECT_TRUE(test.Scene().game()->matchInProgress);
}

TEST(Setup, FailsWhenNoServerAnswers) {
    MatchHost test;
    test.match.opponentArray->front().gameLevel = 0; // a person
    test.match.gameServerAddress = "127.0.0.1";
    test.Start();
    test.app.Run(14);
    // The limit lies between 14 and 16 seconds: no failure yet here, but one two seconds later.
    EXPECT_FALSE(test.host->hasFailed);
    test.app.Run(2);
    EXPECT_TRUE(test.host->hasFailed);
    EXPECT_FALSE(test.host->isReady);
}

TEST(Setup, AnotherMatchCanFollow) {
    MatchHost test;
    test.StartPlay();
    test.Scene().OnGameCompleted(true, false);
    test.app.Run(10);
    ASSERT_TRUE(test.host->ended);
    (*gameInteraction::PellmarGame::instance)->CleanUp(false);
    test.app.Run(3);
    // The clean-up must remove both the game and the player before the next match makes its own.
    EXPECT_FALSE(test.Scene().game());
    EXPECT_FALSE(test.Scene().player);
    test.StartPlay();
}

TEST(Setup, TheEndOfAMatchLeavesTheNextOneItsNetwork) {
    // The next match may start with or without a clean-up in between, and either way must keep its
    // network.
    for (bool cleansUp : {false, true}) {
        MatchHost test;
        test.StartPlay();
        test.Scene().OnGameCompleted(true, false);
        // Stops on the very frame that ends the match instead of waiting longer, so anything the
        // old match still shuts down late would hit the new one.
        for (int frame = 0; frame < 900 && !test.host->ended; ++frame) test.app.Step(1.0 / 60);
        ASSERT_TRUE(test.host->ended);
        if (cleansUp) (*gameInteraction::PellmarGame::instance)->CleanUp(false);
        test.StartPlay();
        EXPECT_TRUE(Network().IsHost());
        EXPECT_TRUE(test.Scene().player);
    }
}

TEST(Setup, AChosenChampAndBotHoldForTheirMatch) {
    MatchHost test;
    int bot = (*CharacterDataHandler::BotConfig)->Config.back().id;
    // The choice lasts for one match: the second, started without setting it again, must get a
    // different bot.
    test.Scene().botID = bot;
    test.StartPlay();
    EXPECT_EQ(test.Scene().opponent->botConfig->id, bot);
    test.Scene().OnGameCompleted(true, false);
    test.app.Run(12);

    auto champ = (*CharacterDataHandler::CharactersInfo)->at(1);
    CharacterDataHandler::CharacterSelectionChanged(champ);
    test.StartPlay();
    EXPECT_NE(test.Scene().opponent->botConfig->id, bot);
    // Compared as sets, since the order of the buttons does not matter, just that they show the
    // gear of the newly chosen champ.
    std::set<std::string> worn, shown;
    for (const auto& gear : champ->GameplayGear()) worn.insert(gear.gearId);
    for (const auto& button : test.Scene().gearAbilityUi.As<GearAbilityUIManager>()->abilityButtons)
        shown.insert(button->GearId);
    EXPECT_EQ(shown, worn);
}

TEST(Setup, AnotherMatchEndsTheOneThatIsCelebrated) {
    MatchHost test;
    test.StartPlay();
    test.Scene().PointOver(true, false, true);
    test.Scene().OnGameCompleted(true, false);
    test.app.Run(1);
    test.StartPlay();
    test.app.Run(10);
    // Ten seconds are more than the interrupted celebration needed to finish, so its end would
    // have reached the host by now.
    EXPECT_FALSE(test.host->ended);

    test.Scene().CreateBall({0, 1, 0}, true);
    test.Start();
    test.app.Run(0.1);
    // A ball left from the running match must not survive the start of the next.
    EXPECT_FALSE(test.Scene().HasBall());
}

TEST(Setup, TheOpponentsChampMayComeLate) {
    MatchHost test;
    // Without the opponent's champ the setup waits instead of failing, and goes on once the
    // selection arrives.
    auto champ = std::exchange(*CharacterDataHandler::OpponentCharacter, nullptr);
    test.Start();
    test.app.Run(3);
    EXPECT_FALSE(test.host->isReady);
    CharacterDataHandler::OpponentCharacterSelected(champ);
    test.app.Run(3);
    EXPECT_TRUE(test.host->isReady);
}

TEST(Setup, ANewPlayersTutorialBegins) {
    MatchHost test;
    // An empty list stands for a player who owns no characters yet. The tutorial must get ready
    // without them and without a chosen opponent.
    test.app.web.On("GET", "*fetchUserCharactersMetadata*", {.body = "[]"});
    SceneObject::Make()->Add<core::GameConfigManager>();
    SceneObject::Make()->Add<api::NetworkManager>();
    CharacterDataHandler::OpponentCharacter = nullptr;
    (*gameInteraction::PellmarGame::instance)->LoadTutorial({});
    test.app.Run(10);
    EXPECT_TRUE(test.host->isReady);
}

TEST(Setup, TheSceneCanBeLeftAndOpenedAgain) {
    MatchHost test;
    test.StartPlay();
    Scenes::Register("Lobby", [] {});
    Scenes::Load("Lobby");
    test.app.Run(0.1);
    // MatchSetup outlives the scene, so its view has to be let go with the scene and found again
    // when it is reopened.
    EXPECT_FALSE(MatchSetup::Current->view);
    Scenes::Load(MatchScene::name);
    test.app.Run(0.1);
    EXPECT_TRUE(MatchSetup::Current->view);
    // The newcomer is already gone when Add returns, which is why its reference is false at once.
    auto second = SceneObject::Make("Second")->Add<GameManager>();
    EXPECT_FALSE(second) << "there is only one";
    test.app.Run(0.1);
    test.host = SceneObject::Make("Host")->Add<RecordingHost>();
    test.StartPlay();
}

TEST(PackedScores, AreReadAsTwo) {
    // A score of 0 reads as two zeros, while a missing score leaves both sides of the dash blank.
    for (auto [score, text] : {std::pair<std::optional<int>, const char*>{0, "0 - 0"},
                               {71, "8 - 6"},
                               {61, "6 - 8"},
                               {75, "7 - 4"},
                               {8, "0 - 1"},
                               {std::nullopt, " - "}})
        EXPECT_EQ(PellmarRalvanto::GetDecodedScore(score), text);
}

TEST(Setup, ATargetMatchNeedsNoOpponentAndEndsInItsOwnWay) {
    MatchHost test;
    struct Target : Component, IBullseyeTraining {
        std::function<void(bool)> complete;
        // Starts at -1 so that a shown high score of 0 differs from none being shown.
        int toBeat = -1;
        void Initialize(const BullseyeMatch& match, const std::function<void(bool)>& onComplete, bool solo) override {
            EXPECT_EQ(match.totalTime, 60);
            EXPECT_TRUE(solo);
            // Kept so that the test can finish the training itself; calling it takes the place of
            // OnGameCompleted.
            complete = onComplete;
        }
        void ShowHighscoreToBeat(int score) override { toBeat = score; }
    };
    auto target = SceneObject::Make()->Add<Target>();
    test.Scene().bullseyeTraining = Ref<IBullseyeTraining>(target);
    test.match.opponentArray.reset();
    test.match.gameplayMode = gameInteraction::GameplayMode::SinglePlayer;
    test.match.gameSpecificConfigJson =
        R"({"bullsEye": true, "bullsEyeMatchData": {"totalTime": 60, "courtIndex": 3}})";
    test.Start();
    test.app.Run(3);
    EXPECT_TRUE(test.host->isReady);
    EXPECT_EQ(test.Scene().environmentManager->courtIndex, 3);
    EXPECT_EQ(target->toBeat, 0);
    // Calling an empty std::function throws, so the test stops here if Initialize never came.
    ASSERT_TRUE(target->complete);
    target->complete(true);
    test.app.Run(8);
    EXPECT_TRUE(test.host->ended);
}

TEST(SeasonHighscore, CountsUntilTheNextSeasonBegins) {
    MatchHost test;
    auto& cloud = static_cast<core::FakeCloudPlatform&>(**core::CloudPlatform::Current);
    // Loads the new start into the remote settings, then forgets the remembered season so that the
    // next query reads it afresh.
    auto setSeason = [&](const char* start) {
        cloud.settings.fetched = {{"current_season_start", start}};
        core::GameServices::RemoteConfig().LoadRemoteConfig("", "");
        test.app.Run(0.1);
        SeasonHighscore::ForgetLastSeason();
    };
    EXPECT_TRUE(SeasonHighscore::Enter(120));
    // Equalling the best is not a new high score.
    EXPECT_FALSE(SeasonHighscore::Enter(120));
    // A start that cannot be read leaves the 120 standing, and so does the valid one in this list.
    // The later one below resets the score to 0.
    for (const char* start : {"", "soon", "01/01/2026 00:00:00"}) {
        setSeason(start);
        EXPECT_EQ(SeasonHighscore::Current(), 120) << start;
    }
    setSeason("02/01/2026 00:00:00");
    EXPECT_EQ(SeasonHighscore::Current(), 0);

    SeasonHighscore::Enter(90);
    // The game can supply the start of its season as well, and the 90 entered before no longer
    // counts then. The plus sign turns the lambda into a plain function pointer.
    SeasonHighscore::SeasonStart->Add(+[] { return DateTime(2026, 2, 1).UnixSeconds(); });
    setSeason("");
    EXPECT_EQ(SeasonHighscore::Current(), 0) << "the season that runs in the game";
}

// A match in which points are health.

#include "engine/script/Sight.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/hud/BattleMode.h"
#include "game/match/hud/FlyingDamageText.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

namespace {

// Starts a match with health in place of points. SetUp can be called again to begin another match
// on the same host, as one test does.
struct Battle : testing::Test, MatchHost {
    Ref<BattleMode> battle;
    Ref<GameInstance> game = nullptr;

    void SetUp() override {
        // Has to be set before StartPlay, which begins the match with it. The multipliers of 1
        // keep the damage easy to follow: the base of 8 is what the first round shows.
        match.gameSpecificConfigJson = R"({"battleMatchData": {"StartingHealth": 20, "BaseDamage": 8, "BonusDamage": 1,
            "CritMultiplier": 1, "AceMultiplier": 1, "SlamMultiplier": 1, "RoundPercent": 0}})";
        StartPlay();
        battle = Scene().battleMode.As<BattleMode>();
        game = Scene().game();
    }
    /// A rally that the opponent leads, and the damage that it puts at stake.
    void Threaten() {
        // The opponent made the last hit, so the threat goes against the player, whose health is
        // cut to 5, less than the 8 at stake.
        game->ball->playerHit = false;
        game->player->playerPoints = 5;
        battle->UpdateDamage(false, false);
    }
    bool ScreenIsOpen() const { return battle->PointScreen->Owner().ActiveSelf(); }
};

}

TEST_F(Battle, TheDamageAtStakeFliesToItsVictimAndIsNoMoreThanItsHealth) {
    EXPECT_EQ(battle->PlayerHud->name->text, "Me");
    EXPECT_EQ(battle->PlayerHud->score->text, "20");
    EXPECT_EQ(battle->PlayerHud->totalHealthText->text, "/20");
    EXPECT_EQ(battle->RoundScreen->damageIndicator->text, "8 DAMAGE");
    Threaten();
    EXPECT_EQ(battle->PlayerDamage, 8);
    auto flying = FindAll<FlyingDamageText>();
    ASSERT_EQ(flying.size(), 1u);
    EXPECT_EQ(flying[0]->damageText->text, "8 DMG");
    // An unchanged threat must not send a second text after the first.
    Threaten(); // the same again
    EXPECT_EQ(FindAll<FlyingDamageText>().size(), 1u);
    app.Run(2.2);
    // The stake itself stays 8, but the HUD shows only the 5 that the player can still lose.
    EXPECT_EQ(battle->PlayerHud->damageText->text, "5");
    EXPECT_EQ(battle->PlayerHud->animator->TriggerCalls().back().name, "RevealDamage");
    EXPECT_EQ(battle->OpponentDamage, 0);
}

TEST_F(Battle, TheNextRoundWaitsUntilTheLossWasShown) {
    Threaten();
    game->player->playerPoints = 0;
    battle->PlayerDamage = 25;
    game->player->playerPoints = 12;
    Scene().PointOver(false, false, false);
    app.Run(3);
    ASSERT_TRUE(ScreenIsOpen());
    const BattleResultsPlayer& mine = *battle->PointScreen->battleResultPlayer;
    EXPECT_EQ(battle->PointScreen->bannerRibbonText->text, "ROUND SCORE");
    EXPECT_EQ(mine.playerHealth->text, "20");
    // The damage of 25 is shown as 20, no more than the health beside it.
    EXPECT_EQ(mine.roundDamage->text, "20");
    // Single frames, so that the loop stops right when the screen closes. The round must still be
    // resetting then, which longer steps could miss. The limit of 600 frames keeps a screen that
    // stays open from hanging the test.
    for (int frame = 0; ScreenIsOpen() && frame < 600; ++frame) app.Step(1.0 / 60);
    EXPECT_FALSE(ScreenIsOpen());
    // The health on the screen has counted down from 20 to the player's real 12 by the time it
    // closes.
    EXPECT_EQ(mine.playerHealth->text, "12");
    EXPECT_TRUE(Scene().resetting);
    app.Run(10);
    // Rounds counts from 0, the text from 1.
    EXPECT_EQ(battle->RoundScreen->roundIndicator->text, Fill("ROUND {0}", game->Rounds + 1));
    EXPECT_FALSE(Scene().resetting);
}

TEST_F(Battle, EndsWithTheFinalScoreWheneverTheOpponentLeaves) {
    for (double later : {0.5, 4.0}) { // before and while a round's score is shown
        Scene().PointOver(true, false, false);
        app.Run(later);
        // The final score has to come either way, whether it opens the screen or takes the place
        // of the round score that is already open.
        Scene().onPlayerAbandoned();
        app.Run(8);
        EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"FINAL SCORE", "WINNER"})) << later;
        app.Run(8);
        SetUp();
    }
}

TEST_F(Battle, IsPlayedToItsEnd) {
    SceneObject::Make("AutoPlayer")->Add<AutoPlayer>();
    // At most 600 simulated seconds, and it stops as soon as the host has ended the match.
    for (int second = 0; second < 600 && !host->ended; ++second) app.Run(1);
    ASSERT_TRUE(host->ended);
    const BattlePointScreen& screen = *battle->PointScreen;
    EXPECT_EQ(screen.bannerRibbonText->text, "FINAL SCORE");
    // The score is the health that is left, so whoever has more than 0 at the end has won, and
    // exactly one side carries the sign of the winner.
    bool won = host->summary->myInfo->score > 0;
    EXPECT_EQ(screen.battleResultPlayer->winner->ActiveSelf(), won);
    EXPECT_EQ(screen.battleResultOpponent->winner->ActiveSelf(), !won);

    // The same host then plays a match without battle data, in which the score screen must not
    // open.
    match.gameSpecificConfigJson = {};
    Start();
    app.Run(3);
    EXPECT_FALSE(ScreenIsOpen());
}

TEST(HealthBar, MarksTheMiddleBetweenWhatIsLostAndWhatIsAtStake) {
    TestApp app;
    GameInstance game;
    DarizePlayer player(game, true);
    // Set before Initialize, because the bar takes the player's points at that time as full
    // health.
    player.playerPoints = 100;
    auto marker = [] { return SceneObject::Make()->Add<UI_Container_Positioner_Horizontal>(); };
    auto bar = SceneObject::Make()->Add<UI_BattleMode_Controller_StaminaBar>([&](auto& made) {
        // The bar moves both the marker and its arrow, so both need a positioner even where only
        // one is looked at.
        made.positionerContainer = marker();
        made.positionerContainerArrow = marker();
    });
    bar->UpdateBarData(50, 50, false); // has no full health yet
    bar->Initialize(player);
    struct Case {
        int points, damage;
        float marker, arrow;
    };
    // The two positions have different scales. With full health both are at 0, and with all of it
    // lost the marker is at 100 and the arrow at 0.96. With 50 left and all of that at stake they
    // lie at 86.5 and 0.5.
    for (auto [points, damage, place, arrow] :
         {Case{100, 0, 0, 0}, Case{50, 50, 86.5f, 0.5f}, Case{0, 0, 100, 0.96f}}) {
        bar->UpdateBarData(points, damage, false);
        EXPECT_NEAR(bar->positionerContainer->locationVal, place, 0.001f);
        EXPECT_NEAR(bar->positionerContainerArrow->locationVal, arrow, 0.001f);
    }
}

/*
 * Plays a match far enough to have both champs on court and checks what is seen and heard of them:
 * gear, running, strokes, dives, abilities, celebrations and the tips above their heads. The
 * fixture finds the characters and the simulation behind them. Tests change the simulated side or
 * ball, or call the character directly, let the app run, and then compare places, animator
 * triggers and sounds. Two tests at the end of the sound and gear part need no match and build
 * their component by hand.
 */
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/sound/AudioSource.h"
#include "game/character/model/CharacterModel.h"
#include "game/match/hud/EncouragingText.h"
#include "game/match/players/OpponentCharacter.h"
#include "game/match/players/PlayerCharacter.h"
#include "game/match/players/SkinnedMeshReassign.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Screens.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

struct ChampOnCourt : testing::Test, MatchHost {
    Ref<PlayerCharacter> player;
    Ref<OpponentCharacter> opponent;
    Ref<GameInstance> game = nullptr;
    size_t alreadyPlayed = 0;

    void SetUp() override {
        StartPlay();
        // The characters are looked up only after two seconds of play, since at() fails when none
        // is there yet.
        app.Run(2);
        player = FindAll<PlayerCharacter>().at(0);
        opponent = FindAll<OpponentCharacter>().at(0);
        game = Scene().game();
        // Drops the sounds of the start, so that each test hears only its own.
        Heard();
    }
    /// Since the last call.
    std::vector<std::string> Heard() {
        // PlayedNames keeps the whole history, so alreadyPlayed remembers where the last call
        // ended and only the names after it are returned.
        auto all = AudioSource::PlayedNames();
        std::vector<std::string> latest(all.begin() + static_cast<ptrdiff_t>(alreadyPlayed), all.end());
        alreadyPlayed = all.size();
        return latest;
    }
    static std::string LastTrigger(const CourtCharacter& champ) { return champ.anim->TriggerCalls().back().name; }
};

}

TEST_F(ChampOnCourt, WearsItsGear) {
    for (Ref<CourtCharacter> side : {Ref<CourtCharacter>(player), Ref<CourtCharacter>(opponent)}) {
        ASSERT_TRUE(side->characterModel);
        const auto& model = *side->characterModel;
        EXPECT_TRUE(model.rightHandPropAttach->Find(side->IsPlayer() ? "sun_racket" : "owl_racket"));
        EXPECT_TRUE(model.characterBase->meshes->Find(side->IsPlayer() ? "sun_shirt" : "owl_coat"));
        EXPECT_EQ(model.animator->controller->name, "Gameplay");
    }
}

TEST_F(ChampOnCourt, RunsWithItsSide) {
    DarizePlayer& side = *game->opponent;
    side.allowMovement = true;
    // The new target is about 3.2 units away, so the champ is still running after 0.2 seconds and
    // has arrived after three more.
    side.targetPosition = side.position + Vec3(3, 0, 1);
    app.Run(0.2);
    EXPECT_EQ(opponent->Place().Position(), side.position);
    EXPECT_TRUE(opponent->anim->GetBool("Moving"));
    EXPECT_FALSE(opponent->anim->GetBool("Move left"));
    EXPECT_THAT(Heard(), ElementsAre("footsteps"));
    app.Run(3);
    EXPECT_FALSE(opponent->anim->GetBool("Moving"));
}

// A stroke sets the side there at once.
TEST_F(ChampOnCourt, IsSeenOnTheWayToItsBall) {
    Vec3 before = opponent->Place().Position();
    // Place and target are set together. With the old target the side would walk back while the
    // figure catches up.
    game->opponent->position = game->opponent->targetPosition = before + Vec3(2, 0, 0);
    app.Step(1 / 60.0);
    // The side is 2 units further at once, but after one frame the figure may have covered less
    // than 0.5 of them. It has caught up within the next 0.1 seconds.
    EXPECT_LT(opponent->Place().Position().x, before.x + 0.5f);
    app.Run(0.1);
    EXPECT_EQ(opponent->Place().Position(), game->opponent->position);
}

TEST_F(ChampOnCourt, HitsAsTheShotWasPlayed) {
    struct Case {
        float speed;
        bool bounced, lob, slam, crit, missed;
        const char *trigger, *sound;
    };
    // The cases fix how the sound is chosen. A plain stroke is soft at 25 and medium at 26, a ball
    // that has not bounced makes a volley, and lob, slam and crit have sounds of their own, with
    // crit before slam. A miss swings without a hit sound, though the voice is still heard.
    BallStatus& ball = *game->ball;
    for (auto [speed, bounced, lob, slam, crit, missed, trigger, sound] :
         {Case{26, true, false, false, false, false, "Release Hit", "hit_medium"},
          Case{25, true, false, false, false, false, "Release Hit", "hit_soft"},
          Case{26, false, false, false, false, false, "Release Hit", "hit_volley"},
          Case{10, true, true, false, false, false, "Release Hit", "hit_lob"},
          Case{30, true, false, true, false, false, "Overhead slam", "hit_slam"},
          Case{30, true, false, true, true, false, "Overhead slam", "hit_crit"},
          Case{0, true, false, false, false, true, "Release Hit", "swing_miss"}}) {
        ball.bouncedInBounds = bounced;
        ball.lobShot = lob;
        // HitAnimation clears overheadShot, as checked at the end of the loop, so it has to be set
        // anew for each case.
        ball.slamShot = game->opponent->overheadShot = slam;
        ball.critShot = crit;
        opponent->HitAnimation({0, 0, speed}, false, ball.position, missed);
        EXPECT_EQ(LastTrigger(*opponent), trigger) << sound;
        EXPECT_THAT(Heard(), ElementsAre(sound, StartsWith("female_hit")));
        EXPECT_FALSE(game->opponent->overheadShot); // what follows is no smash before it is played as one
    }
}

TEST_F(ChampOnCourt, IsHeardToHitHarder) {
    auto loudness = [&](float speed) {
        opponent->HitAnimation({0, 0, speed}, false, game->ball->position, false);
        return opponent->playerSfx->hitSource->volume;
    };
    // Each step in speed must raise the volume by more than a fifth, so a difference too small to
    // notice does not pass.
    float gentle = loudness(10), firm = loudness(18), hard = loudness(25);
    EXPECT_LT(gentle * 1.2f, firm);
    EXPECT_LT(firm * 1.2f, hard);
}

TEST_F(ChampOnCourt, IsHeardWhenItsServeMeetsTheBall) {
    opponent->HitAnimation({0, 0, 30}, true, {0, 2, -12}, false);
    // The serve animation starts at once, but its sounds wait for the racket to meet the ball. At
    // 0.6 seconds nothing has been heard, and at 0.65 both hit and voice have.
    app.Run(0.6);
    EXPECT_EQ(LastTrigger(*opponent), "Serve");
    EXPECT_THAT(Heard(), IsEmpty());
    app.Run(0.05);
    EXPECT_THAT(Heard(), ElementsAre("hit_medium", StartsWith("female_hit")));
}

TEST_F(ChampOnCourt, DivesTowardsTheBallAndTakesItsSideAlong) {
    DarizePlayer& side = *game->opponent;
    side.diveShot = true;
    // With walking switched off, only the dive itself can move the side.
    side.allowMovement = false;
    // The larger part of the way decides the trigger: 3 ahead against 1 aside is a forward dive, 2
    // aside against 0.5 ahead a sideways one. The balls are about 3.2 and 2.1 units away, so both
    // leave room for the 1.9 units expected below.
    for (auto [away, trigger] : {std::pair{Vec3(1, 0, 3), "Dive forward"}, {Vec3(2, 0, 0.5f), "Dive left"}}) {
        // Read again in each round, because the first dive has already moved the side.
        Vec3 from = side.position;
        game->ball->position = from + away;
        opponent->HitAnimation({0, 0, 20}, false, game->ball->position, false);
        EXPECT_EQ(LastTrigger(*opponent), trigger);
        app.Run(0.4);
        EXPECT_GE(glm::distance(side.position, from), 1.9f);
        EXPECT_EQ(opponent->Place().Position(), side.position);
    }
}

TEST_F(ChampOnCourt, StandsInACircleWhenAnAbilityBeginsToWork) {
    // Puts simple effects in place of both circles, switched off and with a known lifetime of 0.5
    // seconds, so that the test can tell when one starts and ends.
    for (auto* circle : {&player->buffCircleVfx, &player->curseCircleVfx}) {
        *circle = SceneObject::Make("Circle", &player->Owner());
        (*circle)->Add<ParticleSystem>([](ParticleSystem& effect) { effect.lifetime = 0.5f; });
        (*circle)->SetActive(false);
    }
    player->ShowAbility("Heavy Legs", true, 60);
    EXPECT_FALSE(player->buffCircleVfx->ActiveSelf());
    app.Run(2.4);
    // The circle is still there at 2.4 seconds and gone at 2.6. With its lifetime of half a
    // second, that fits a start about two seconds after the call.
    EXPECT_TRUE(player->curseCircleVfx->ActiveSelf());
    app.Run(0.2);
    EXPECT_FALSE(player->curseCircleVfx->ActiveSelf());
}

TEST_F(ChampOnCourt, HoldsTheLastPoseOfItsCelebrationOnTheFarSide) {
    game->matchInProgress = false;
    for (Ref<CourtCharacter> side : {Ref<CourtCharacter>(player), Ref<CourtCharacter>(opponent)}) {
        EXPECT_EQ(side->PlayNFTAnimation(), 2.5f);
        EXPECT_EQ(LastTrigger(*side), "Spin");
        app.Run(2.1);
        EXPECT_EQ(side->anim->speed, 1);
        app.Run(0.1);
        // The animation is 2.5 seconds long, but the opponent's is halted between 2.1 and 2.2
        // seconds by setting its speed to 0, so it never leaves its last pose. The player's runs
        // on.
        EXPECT_EQ(side->anim->speed, side->IsPlayer() ? 1 : 0);
    }
}

TEST(PlayerSFX, ACritIsHeardWithItsChargeAndAVoice) {
    TestApp app;
    // Each list holds a single clip, so whichever way one is picked, the name heard is certain.
    auto clips = [](const char* name) { return PlayerSFX::Clips{std::make_shared<AudioClip>(name)}; };
    auto object = SceneObject::Make();
    auto sfx = object->Add<PlayerSFX>();
    for (auto* source : {&sfx->hitSource, &sfx->gruntSource, &sfx->chargeSource}) *source = object->Add<AudioSource>();
    sfx->crit = clips("crit");
    sfx->critCharge = clips("charge");
    sfx->maleGrunts = clips("he");
    sfx->femaleGrunts = clips("she");
    sfx->Hit(PlayerSFX::HitType::Crit, PlayerSFX::HitStrength::Soft, false);
    // No clips are set for a plain hit, so this call adds only its voice. The last argument
    // chooses the voice: true gives the male one, false the female one.
    sfx->Hit(PlayerSFX::HitType::Hit, PlayerSFX::HitStrength::Medium, true);
    EXPECT_THAT(AudioSource::PlayedNames(), ElementsAre("crit", "charge", "she", "he"));
}

TEST(SkinnedMeshReassign, PlacesEachPieceOnce) {
    TestApp app;
    auto piece = [] {
        auto object = SceneObject::Make();
        object->Add<SkinnedMeshRenderer>();
        return object->Add<character::CharacterPiece>();
    };
    auto base = SceneObject::Make();
    auto figure = SceneObject::Make()->Add<SkinnedMeshReassign>([&](SkinnedMeshReassign& added) {
        added.meshes = SceneObject::Make("Meshes", SceneObject::Make());
        // The empty entry in the middle must be skipped without stopping the pieces after it.
        added.characterPieces = {piece(), {}, piece()};
        added.baseParts = {base};
    });
    EXPECT_FALSE(base->ActiveSelf());
    // Asks for the parts to be placed again. The two pieces must still make two children, not
    // four.
    figure->updateParts = true;
    app.Run(0.1);
    EXPECT_EQ(figure->meshes->ChildCount(), 2);
}

TEST_F(ChampOnCourt, ATipStaysOnEveryScreenWhereverTheChampStandsAndLooks) {
    for (int width : {1080, 720})
        for (float x : {-4.0f, 4.0f}) {
            Screen::Current->width = width;
            // Sets place and target alike, so that the player stays at the edge instead of walking
            // off while the tip is shown.
            game->player->position.x = game->player->targetPosition.x = x;
            Scene().ShowEncouragingText("Aim your swipes to stay inbounds", 3.5f);
            app.Run(1);
            // Turns the champ after the tip has appeared and gives it one frame, so the tip has to
            // make up for the turn within that frame.
            player->Place().Rotate({0, 70, 0});
            app.Step(1.0 / 60);
            SavePictureIfAsked(fmt::format("tip-{}-{}", width, x));
            Ref<Label> tip = player->encouragingText.As<EncouragingText>()->Label;
            // Each corner of each visible glyph is taken through the label's place to the screen,
            // which catches text that sticks out although its middle is inside.
            for (const auto& glyph : tip->Glyphs())
                for (Vec3 corner : glyph.corners)
                    EXPECT_TRUE(!glyph.visible || Screen::Current->SafeArea().Contains(Vec2(
                                                      Camera::Main()->WorldToScreen(tip->Place().ToWorld(corner)))))
                        << width << " " << x;
            // Together with the second above this outlasts the tip's 3.5 seconds, so the next case
            // starts without it.
            app.Run(3);
        }
}

// What surrounds the players: the crowd, the referees, the sounds and confetti, and free practice.

#include "engine/animation/MeshAnimator.h"
#include "engine/render/MeshRenderer.h"
#include "engine/sound/AudioSource.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/device/PerformanceManager.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/scene/Ball.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/match/stage/Confetti.h"
#include "game/match/stage/EnvironmentSFX.h"
#include "game/match/stage/Practice.h"
#include "game/match/stage/VisitorSpawner.h"
#include "game/match/stage/aiFrog.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace match;
using character::CharacterDataHandler;

namespace {

// Reaches the concrete component behind one of the scene's parts, so that a test can use fields
// and calls which the part's own type doesn't offer. The result of the cast is dereferenced
// unchecked, so the part must be set and really be a T.
template <class T>
T& Real(const auto& part) {
    return *part.template As<T>();
}

/// The numbers of the animations that the crowd plays.
std::set<int> Moods(const VisitorSpawner& crowd) {
    // A set drops duplicates: a single entry means that the whole crowd plays the same animation.
    std::set<int> moods;
    for (const auto& visitor : crowd.Visitors()) moods.insert(visitor->GetInChildren<MeshAnimator>()->Animation());
    return moods;
}

}

TEST(Stage, TheCrowdCheersForAWhileAndStaysAwayFromWeakDevices) {
    MatchHost match;
    auto& crowd = Real<VisitorSpawner>(match.Scene().visitors);
    using core::DevicePerformanceLevel;
    // The level is set before the crowd is enabled, because the expectations below depend on the
    // level in force at that moment.
    auto device = SceneObject::Make("Device")->Add<core::PerformanceManager>();
    device->SetPerformanceLevel(DevicePerformanceLevel::Low);
    crowd.SetEnabled(true);
    EXPECT_TRUE(crowd.Visitors().empty());
    crowd.SetEnabled(false);

    // The crowd went off before the level changes and comes on again after it, so that it is
    // filled anew under the new level.
    device->SetPerformanceLevel(DevicePerformanceLevel::Medium);
    crowd.SetEnabled(true);
    // A stand of 3 rows and 10 columns counts as 30 seats. The crowd must fill more than half of
    // the total and still leave some seats empty.
    size_t seats = 0;
    for (const auto& stand : crowd.visitorSections) seats += static_cast<size_t>(stand.rows * stand.columns);
    EXPECT_GT(crowd.Visitors().size(), seats / 2);
    EXPECT_LT(crowd.Visitors().size(), seats);
    EXPECT_EQ(Moods(crowd), std::set{4});

    // Disbelief comes 0.2 s into the cheer. One second later nobody may be left in animation 4,
    // and after 2.5 s more, 3.7 s after the cheer began, everybody must be back in it.
    crowd.Cheer(true, 15);
    match.app.Run(0.2);
    crowd.Disbelief();
    match.app.Run(1);
    EXPECT_EQ(Moods(crowd), (std::set{0, 5, 6}));
    match.app.Run(2.5);
    EXPECT_EQ(Moods(crowd), std::set{4});
    crowd.SetEnabled(false);
    EXPECT_TRUE(crowd.Visitors().empty());
}

// Counts the children of the confetti's owner: the first call adds one for each position, and a
// second call of the same kind must add none but reuse those.
TEST(Stage, ConfettiIsMadeOnceForEachKindAndCleansUp) {
    MatchHost match;
    match.app.Run(0.1);
    auto& confetti = Real<Confetti>(match.Scene().confetti);
    size_t before = confetti.Owner().ChildCount();
    confetti.PlayConfetti(ConfettiType::Gold);
    size_t after = confetti.Owner().ChildCount();
    EXPECT_EQ(after, before + confetti.confettiPositions.size());
    // Children are counted from zero, so after - 1 is the last one. It is still inactive right
    // after the call, active a second later and inactive again by the fifth second.
    auto last = confetti.Owner().Child(after - 1);
    EXPECT_FALSE(last->ActiveSelf());
    match.app.Run(1);
    EXPECT_TRUE(last->ActiveSelf());
    match.app.Run(4);
    EXPECT_FALSE(last->ActiveSelf());
    confetti.PlayConfetti(ConfettiType::Gold);
    EXPECT_EQ(confetti.Owner().ChildCount(), after);
}

TEST(Stage, ConfettiIsHeard) {
    MatchHost match;
    auto audio = core::AudioManager::Instance();
    audio->PreloadAllClips(nullptr);
    // The manager gets a speaker of the test's own, so that the clip and the pitch can be read
    // from it after the blast.
    auto speaker = audio->sfxPlayer = SceneObject::Make("Sounds")->Add<AudioSource>();
    match.app.Run(0.1);
    match.Scene().confetti->PlayConfetti(ConfettiType::Standard);
    ASSERT_TRUE(speaker->clip);
    EXPECT_EQ(speaker->clip->name, "Confetti_Blast_v1");
    EXPECT_NEAR(speaker->pitch, 1, 0.2);
}

// The fade is bracketed from both sides: the source still plays 2 s after it was told to stop, and
// is silent by 4.1 s.
TEST(Stage, TheAmbianceFadesAway) {
    MatchHost match;
    auto& sounds = Real<EnvironmentSFX>(match.Scene().environmentSfx);
    sounds.PlayAmbiance(true);
    match.app.Run(1);
    EXPECT_TRUE(sounds.stadiumAmbiance->Playing());
    sounds.PlayAmbiance(false);
    match.app.Run(2);
    EXPECT_TRUE(sounds.stadiumAmbiance->Playing());
    match.app.Run(2.1);
    EXPECT_FALSE(sounds.stadiumAmbiance->Playing());
}

TEST(Stage, TheCrowdHoldsItsBreathAtMatchPointAndRisesWithARally) {
    MatchHost match;
    match.StartPlay();
    auto& sounds = Real<EnvironmentSFX>(match.Scene().environmentSfx);
    // The hum of normal play is the measure for the later checks, so it has to be read before the
    // match point changes the volume.
    float hum = sounds.stadiumAmbiance->volume;
    sounds.MatchPoint();
    match.app.Run(3);
    EXPECT_LT(sounds.stadiumAmbiance->volume, hum / 2);
    sounds.PointScored(true);
    match.app.Run(3);
    EXPECT_NEAR(sounds.stadiumAmbiance->volume, hum, hum / 10);
    BallStatus& ball = *match.Scene().game()->ball;
    // The rally is set by hand instead of being played: a ball in play with 12 hits must raise the
    // hum by more than a fifth within half a second.
    ball.ballState = BallState::INPLAY;
    ball.rallyLength = 12;
    match.app.Run(0.5);
    EXPECT_GT(sounds.stadiumAmbiance->volume, hum * 1.2f);
}

TEST(Stage, AFrogHopsTowardsItsVictim) {
    TestApp app;
    auto effect = SceneObject::Make("Effect"), spot = SceneObject::Make("Spot", effect);
    // The target hangs beside the frog's parent, not below the frog, and is there before the frog
    // is added.
    SceneObject::Make("vfxTarget", effect)->transform.SetPosition({10, 0, 0});
    auto frog = SceneObject::Make("Frog", spot)->Add<aiFrog>();
    app.Run(3.1);
    // Of the 10 units to the victim the frog has covered between 0.5 and 1 after 3.1 s. By 5.2 s
    // it is gone, and the reference to it turns false.
    float distance = frog->Place().Position().x;
    EXPECT_GE(distance, 0.5f);
    EXPECT_LE(distance, 1);
    app.Run(2.1);
    EXPECT_FALSE(frog);
}

TEST(Stage, PracticeFeedsBallsToAPlayerWhoStandsStill) {
    MatchHost match;
    MatchSetup::Current->selectedChamp = (*CharacterDataHandler::CharactersInfo)->front();
    MatchSetup::Current->opponentChamp = (*CharacterDataHandler::CharactersInfo)->back();
    bool left = false;
    match.Scene().StartPractice({.onComplete = [&] { left = true; }});
    // Counts how often a ball appears during the given time. The step of 0.02 s catches the change
    // from no ball to a ball, so one that stays for 100 steps counts once; a ball that is there at
    // the first step counts too.
    auto feeds = [&](double seconds) {
        int count = 0;
        for (bool flew = false; seconds > 0; seconds -= 0.02) {
            match.app.Step(0.02);
            bool flies = static_cast<bool>(*Ball::Instance);
            if (flies && !std::exchange(flew, flies)) ++count;
            flew = flies;
        }
        return count;
    };
    EXPECT_GE(feeds(30), 3);
    EXPECT_EQ(match.Scene().game()->clientScore(), 0);
    auto& practice = Real<Practice>(match.Scene().practice);
    Tap(practice.exitButton);
    EXPECT_TRUE(left);
    // The result is dropped on purpose: a ball that was under way at the exit has these 5 s to
    // vanish, and the next 10 s must bring none.
    feeds(5);
    EXPECT_EQ(feeds(10), 0);

    match.Scene().StartPractice({});
    EXPECT_GE(feeds(15), 1);
    // Starting a match has to end a practice that still runs, without a tap on its exit button.
    match.Scene().StartBotMatch("Bot", GameMode::Normal, {});
    match.app.Run(5);
    EXPECT_FALSE(practice.Owner().ActiveSelf());
}

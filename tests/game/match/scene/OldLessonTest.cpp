/*
 * Runs the older lesson on the court and checks the words it shows and the callbacks it makes. The
 * fixture takes the current tutorial out of the scene, starts the court and puts the old lesson in
 * its place, which then reports its steps, its judgements and its end through three callbacks. One
 * test plays it through with a simulated finger, the other gives it results of rallies directly.
 */
#include "engine/input/Screen.h"
#include "game/character/CharacterDataHandler.h"
#include "game/match/devtools/Finger.h"
#include "game/match/lesson/spare/FTUE.h"
#include "game/match/lesson/spare/OldLesson.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Screens.h"
#include "tests/support/Test.h"

using namespace engine;
using fue::FTUE;
using match::BallState;

namespace {

/// A player who swipes at each ball.
class Hitter : public Component {
public:
    void OnFrame() override {
        Ref<match::GameInstance> match = match::GameManager::CurrentGame();
        bool receives = match && match->ball && match->ball->InPlay() && !match->ball->playerHit;
        // One swipe for each ball: the flag is set with the first frame in which the ball is his
        // to hit, and cleared when it no longer is.
        if (receives && !std::exchange(hasSwiped_, true)) StartRoutine(Swipe());
        if (!receives) hasSwiped_ = false;
    }

private:
    Routine Swipe() {
        // Waits for the ball to come nearer before swiping.
        co_await Seconds(0.4);
        // The length goes by dpi, so the finger travels the same way on any screen: 0.8 inch,
        // which is 320 pixels at 400 dpi.
        Vec2 middle = Screen::Current->Size() * Vec2(0.5f, 0.3f), way(0, 0.8f * Screen::Current->dpi);
        co_await match::Finger::Swipe(middle, middle + way, 0.25f);
    }
    bool hasSwiped_ = false;
};

struct OldLesson : testing::Test, MatchHost {
    Ref<FTUE> lesson;
    std::vector<int> steps;
    std::vector<bool> actions;
    bool isComplete = false;

    OldLesson() {
        match::GameManager& scene = Scene();
        // Emptied before StartFTUE, so that the scene has no other lesson to run beside the old
        // one.
        scene.tutorial = {};
        match::MatchSetup::Current->selectedChamp = (*character::CharacterDataHandler::CharactersInfo)->front();
        match::MatchSetup::Current->opponentChamp = (*character::CharacterDataHandler::CharactersInfo)->back();
        scene.StartFTUE({});
        app.Run(3);
        lesson = fue::MakeOldLesson();
        lesson->Initialize({.onComplete = [this] { isComplete = true; },
                            .onNextStep = [this](int view) { steps.push_back(view); },
                            .onAction = [this](bool isGood, int) { actions.push_back(isGood); }});
    }
    void WaitFor(std::string_view text) {
        // Gives a text 60 seconds of game time; if it doesn't come, the failure lists what was on
        // the screen instead.
        for (double left = 60; left > 0 && !LabelReading(text); left -= 0.1) app.Run(0.1);
        EXPECT_TRUE(LabelReading(text)) << text << testing::PrintToString(ShownTexts());
    }
};

}

TEST_F(OldLesson, TeachesToHitAndToRunAndEndsInAPractice) {
    WaitFor("Playing darize is simple. Swipe to hit the ball.");
    ExpectNoScreenFaults("old-lesson");
    app.Run(5.2);
    ExpectNoScreenFaults("old-lesson-swipe");
    // Joins only after the pictures of the swiping hint have been checked, so no swipe of his can
    // end that step too early.
    SceneObject::Make()->Add<Hitter>();
    WaitFor("Good job!");
    EXPECT_EQ(steps, (std::vector{0, 1}));
    EXPECT_EQ(lesson->ballsReturned, 1);
    WaitFor("Tap on the court to move in between rallies.");
    app.Run(1.5);
    ExpectNoScreenFaults("old-lesson-tap");
    Vec3 before = Scene().game()->player->position;
    auto done = match::Finger::Tap({400, 700});
    // A test can't await a routine, so the lesson carries the tap while WaitFor lets time pass.
    lesson->StartRoutine(std::move(done));
    WaitFor("Swiping faster or slower also hits the ball harder or higher. Try it.");
    EXPECT_NE(Scene().game()->player->position, before);
    WaitFor("You can practice here. Let me know when you're ready to try a match!");
    EXPECT_EQ(steps, (std::vector{0, 1, 2, 3, 4}));
    WaitFor("I'm ready");
    app.Run(1);
    ExpectNoScreenFaults("old-lesson-practice");
    int returned = lesson->ballsReturned;
    app.Run(10);
    // Practice has no end of its own: balls must keep coming until he says that he is ready.
    EXPECT_GT(lesson->ballsReturned, returned) << "balls still come";
    TapButton("I'm ready");
    app.Run(1);
    EXPECT_TRUE(isComplete);
    // With the lesson over, no game with a player may remain on the court.
    EXPECT_FALSE(Scene().game() && Scene().game()->player);
}

TEST_F(OldLesson, TellsOfEachRallyAndAfterItsEndOnlyOfLostOnes) {
    lesson->Officiate(true, BallState::OOB);
    lesson->Officiate(false, BallState::NET);
    lesson->Officiate(true, BallState::DOUBLE);
    lesson->Officiate(false, BallState::DOUBLE);
    // One entry for each call, in order; only the player's ball that bounced twice is a good one,
    // and it alone raises ballsReturned.
    EXPECT_EQ(actions, (std::vector{false, false, true, false}));
    EXPECT_EQ(lesson->ballsReturned, 1);
    lesson->PlayerPositionTapped();
    lesson->PlayerPositionTapped();
    // Two taps add just one action to the four before.
    EXPECT_EQ(actions.size(), 5u);
    lesson->tutorialActive = false;
    actions.clear();
    lesson->Officiate(true, BallState::OOB);
    lesson->Officiate(true, BallState::DOUBLE);
    lesson->Officiate(false, BallState::DOUBLE);
    // Once tutorialActive is off, three results give a single entry, and it is a lost one; the
    // good rally goes unreported.
    EXPECT_EQ(actions, std::vector{false});
}

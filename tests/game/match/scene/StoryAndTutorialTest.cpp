// Matches that the story or the tutorial leads.

#include "engine/net/NetworkPeer.h"
#include "engine/web/FakeWebClient.h"
#include "game/api/NetworkManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;
using gameInteraction::PellmarGame;

namespace {

// Shows nothing and keeps the callback, so that the test decides when the dialog is closed.
struct Dialog : Component, IStoryDialog {
    Done closed;
    void Show(bool, const Done& onClosed) override { closed = onClosed; }
};

// Holds back the news that the content was added and keeps the scene's callbacks, so that the test
// can play the part of the lesson step by step.
struct Lesson : Component, ITutorial {
    Callbacks callbacks;
    Done added;
    bool isRemoved = false;
    void AddFtue(const Done& onAdded) override { added = onAdded; }
    void RemoveFtue() override { isRemoved = true; }
    void Init(const Callbacks& given) override { callbacks = given; }
};

struct TutorialHost : RecordingHost {
    bool isCompleted = false;
    int step = 0;
    void OnTutorialCompleted() override { isCompleted = true; }
    void OnTutorialNextStep(int view) override { step = view; }
};

}

TEST(StoryMatch, HasItsStagesGoalAndIsReportedAfterItsDialog) {
    MatchHost test;
    test.host->startsAtOnce = false; // a stage waits neither for the host nor for the reveal
    PellmarRalvanto::MatchmakingRevealComplete = false;
    // Gives the stage's goal of 3 points when the scene asks for it. The subscription has to stay
    // in scope while the match is set up.
    Subscription stage =
        (*PellmarRalvanto::CurrentStoryStage).Add([] { return RalvantoGameSpecificData{.PointsToWin = 3}; });
    auto dialog = SceneObject::Make()->Add<Dialog>();
    test.Scene().storyDialog = Ref<IStoryDialog>(dialog);
    test.match.IsStoryMode = true;
    test.Start();
    test.app.Run(25);
    ASSERT_TRUE(test.Scene().game());
    EXPECT_TRUE(test.Scene().game()->matchInProgress);
    EXPECT_EQ(test.Scene().game()->pointsToWin, 3);
    // The end is announced directly, without playing. Even 20 s later the host knows nothing of
    // it, because the report hangs on the closing of the dialog.
    test.Scene().OnGameCompleted(true, false);
    test.app.Run(20);
    EXPECT_FALSE(test.host->ended);
    ASSERT_TRUE(dialog->closed);
    dialog->closed();
    test.app.Run(1);
    EXPECT_TRUE(test.host->ended);
}

TEST(Tutorial, IsLedByItsContentAndLeavesAPhoneThatCanPlay) {
    MatchHost test;
    test.app.web.On("GET", "*fetchUserCharactersMetadata*", {.body = "[]"});
    SceneObject::Make()->Add<core::GameConfigManager>();
    SceneObject::Make()->Add<api::NetworkManager>();
    auto host = SceneObject::Make()->Add<TutorialHost>();
    auto lesson = SceneObject::Make()->Add<Lesson>();
    test.Scene().tutorial = Ref<ITutorial>(lesson);
    (*PellmarGame::instance)->LoadTutorial({});
    // Ten seconds would be ample for the start, so it is the missing call of added that holds the
    // host back.
    test.app.Run(10);
    EXPECT_FALSE(host->isReady) << "its content isn't there";
    ASSERT_TRUE(lesson->added);
    lesson->added();
    test.app.Run(1);
    EXPECT_TRUE(host->isReady);
    lesson->callbacks.onNextStep(3);
    EXPECT_EQ(host->step, 3);
    lesson->callbacks.onComplete();
    EXPECT_TRUE(lesson->isRemoved && host->isCompleted);
    test.app.Run(3);
    // The phone must have given up its role as network host, or the ordinary match that follows in
    // the same scene would meet the remains of the tutorial.
    EXPECT_FALSE(Network().IsHost());
    test.host = host;
    test.StartPlay();
}

// The lesson's steps on the court, without the app around it.

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/web/FakeWebClient.h"
#include "game/api/NetworkManager.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/lesson/FueDrillPractice.h"
#include "game/match/lesson/GameplayFtueLoader.h"
#include "game/match/lesson/PointingHand.h"
#include "game/match/lesson/ShotDrill.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/SharedViews.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Screens.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace match;
using fue::FueManager;

namespace {

// A count instead of a flag, so that a lesson which reports its end twice fails the checks for
// exactly 1.
struct LessonHost : RecordingHost {
    int completed = 0;
    void OnTutorialCompleted() override { ++completed; }
};

/// A new player on the court, who has only this step before him, with the words and figures that ship.
struct Lesson : MatchHost {
    // Hides MatchHost's own host and takes its place as the game's MessageHandler, since
    // RecordingHost::OnCreated hands that role to whichever host was made last.
    Ref<LessonHost> host = SceneObject::Make("LessonHost")->Add<LessonHost>();

    // The step becomes a JSON list under the name in `list`: "FueDrill1" gives ftue_gameplay =
    // ["FueDrill1"]. With a single step in the list, the end of that step is also the end of the
    // lesson.
    explicit Lesson(const std::string& step, const char* list = "ftue_gameplay") {
        // The answer is registered before the api's NetworkManager is made, so it is there for the
        // earliest request.
        app.web.On("GET", "*fetchUserCharactersMetadata*", {.body = "[]"});
        SceneObject::Make()->Add<core::GameConfigManager>();
        SceneObject::Make()->Add<api::NetworkManager>();
        ui::MakeSharedViews();
        core::ReaderWriter::SetBool(Constant::SHOULD_SHOW_FUE, true);
        gameContent::KeyValuePairData tables;
        tables.KeyValuePairs = {{list, "[\"" + step + "\"]"}};
        // Just the list that holds the step goes to its own setter; the step table and
        // InitStepData follow in both cases, with InitStepData last, when all tables have been
        // handed over.
        if (tables.FindExact("ftue_gameplay")) FueManager::Instance()->SetFueGamePlayData(tables);
        if (tables.FindExact("ftue_contextual")) FueManager::Instance()->SetFueContextualData(tables);
        FueManager::Instance()->SetFueStepData(tables);
        FueManager::Instance()->InitStepData();
    }

    void Begin() {
        (*gameInteraction::PellmarGame::instance)->LoadTutorial({});
        // Up to 600 turns of 0.02, so a step has 12 seconds of game time to begin; the loop stops
        // at the first turn in which one runs.
        for (int frame = 0; frame < 60 * 10 && !FueManager::Instance()->IsAnyFueStepRunning(); ++frame) app.Run(0.02);
        ASSERT_TRUE(FueManager::Instance()->IsAnyFueStepRunning());
    }
    GameInstance& Game() const { return *Scene().game(); }
    template <class T>
    T& Step() const {
        // The cast is to a reference, so asking for the wrong kind of step throws instead of
        // handing out a null pointer. There must be a current step, hence Begin comes first.
        return dynamic_cast<T&>(*FueManager::Instance()->GetCurrentStep());
    }
};

}

// Each step gets a Lesson of its own, so nothing that one step leaves behind can help or disturb
// the next.
TEST(Lesson, EachStepFitsOnAnyScreenAndCanBeSkipped) {
    for (const char* step : {"FueIntro",
                             "FueIntroDialog",
                             "FueHowToHit",
                             "FueDrill1",
                             "FueDrill2",
                             "FueHintLongSwipe",
                             "FueDrillLongSwipe",
                             "FueHintLobShot",
                             "FueDrill3",
                             "FueDinkShot",
                             "FueHintTapToMove1",
                             "FueDrill4",
                             "FueHintTapToMove2",
                             "FueHintIntroduceGear",
                             "FueHintGearInfo",
                             "FuePowerplayDialog1",
                             "FueHintActivateGear",
                             "FueDrill5",
                             "FuePowerplayDialog2",
                             "FueHintGoodLuck"}) {
        SCOPED_TRACE(step);
        Lesson test(step);
        test.Begin();
        // Lets the step's pictures and texts settle before the screen is judged.
        test.app.Run(2.5);
        ExpectNoScreenFaults(std::string("step-") + step);
        TapButton("Skip");
        test.app.Run(0.5);
        TapButton("Skip"); // the question's
        test.app.Run(1.5);
        // Skipping has to end the lesson just as finishing it does: reported once, with time
        // running at its normal speed and the bot's gear switched off for the champ.
        EXPECT_EQ(test.host->completed, 1);
        EXPECT_EQ(Time().timeScale, 1);
        EXPECT_FALSE(MatchSetup::Current->selectedChamp->useBotGear);
    }
}

TEST(Lesson, AShotCountsWhereTheDrillWantsIt) {
    // A landing place on the opponent's half, where z is negative and a larger distance from 0 is
    // a longer shot.
    struct Bounce {
        float z;
        bool isLob;
        /// What the player reads; nothing after a good shot.
        std::string says;
    };
    // The rows stand on both sides of each limit. In FueDrill2 a bounce at -6.5 still counts and
    // one at -7 is too long; in FueDrillLongSwipe -6.5 counts and -5 is too short. The last two
    // drills also want a lob: a flat shot at the right depth gets the advice to swipe down, a lob
    // at the wrong depth gets advice on its length.
    const std::pair<const char*, std::vector<Bounce>> drills[] = {
        {"FueDrill1", {{-0.5f, false, ""}, {-11, false, ""}}},
        {"FueDrill2", {{-3, false, ""}, {-6.5f, false, ""}, {-7, false, "TRY A SHORTER SWIPE"}}},
        {"FueDrillLongSwipe", {{-11, false, ""}, {-6.5f, false, ""}, {-5, false, "TRY A LONGER SWIPE"}}},
        {"FueDrill3", {{-9, true, ""}, {-9, false, "Swipe down to lob"}, {-4, true, "Longer down-swipes"}}},
        {"FueDinkShot", {{-3, true, ""}, {-3, false, "Swipe down to lob"}, {-9, true, "Shorter down-swipes"}}}};
    for (const auto& [name, bounces] : drills) {
        Lesson test(name);
        test.Begin();
        auto& drill = test.Step<fue::ShotDrill>();
        int good = 0;
        for (const Bounce& bounce : bounces) {
            // Emptied before each bounce, so that advice left from the one before can't pass for a
            // new one.
            drill.FueReferences->userFeedbackMessage->text = "";
            // The bounce itself carries no kind of shot, so it is set on the player before the
            // collision is reported.
            test.Game().player->lobShot = bounce.isLob;
            test.Game().ball->onCollision(BallState::INPLAY, true, Vec3(1, 0, bounce.z));
            // The same spot again, but not hit by the player: it may neither raise the count nor
            // change the text.
            test.Game().ball->onCollision(BallState::INPLAY, false, Vec3(1, 0, bounce.z)); // the bot's
            // The expected count grows just where no advice is due: for FueDrill2 it goes 1, 2 and
            // stays 2.
            if (bounce.says.empty()) ++good;
            EXPECT_EQ(drill.ballsReturned, good) << name << " " << bounce.z;
            EXPECT_EQ(drill.FueReferences->userFeedbackMessage->text, bounce.says) << name << " " << bounce.z;
        }
    }
}

TEST(Lesson, ADrillEndsAfterItsAttemptsAndNoRallyScores) {
    Lesson test("FueDrill2");
    test.Begin();
    test.app.Run(3);
    auto& drill = test.Step<fue::ShotDrill>();
    // The loop below is written for five attempts, so another figure in the shipped data should
    // stop the test here.
    ASSERT_EQ(drill.numReqAttempts, 5);
    // The results are given to Officiate directly, without playing the rallies. As the check comes
    // first in each turn, the lesson must still be open after four turns, which is after eight
    // calls.
    for (int attempt = 0; attempt < 5; ++attempt) {
        EXPECT_EQ(test.host->completed, 0);
        drill.Officiate(false, BallState::DOUBLE, false, true, true); // he let one pass
        drill.Officiate(true, BallState::NET, false, true, true);
        test.app.Run(0.5);
        EXPECT_TRUE(LabelReading("TRY A SLIGHTLY LONGER SWIPE"));
    }
    // Time for the last advice to be read and to fade before the lesson reports its end.
    test.app.Run(4);
    EXPECT_EQ(test.host->completed, 1);
    EXPECT_EQ(drill.FueReferences->userFeedbackCG->alpha, 0) << "its last word stays";
}

TEST(Lesson, NeedsNoNetwork) {
    Lesson test("FueDrill1");
    test.Begin();
    // The connection goes only when the step already runs, so this is about playing the drill and
    // not about loading it.
    Device::Current->reachability = Reachability::NotReachable;
    test.app.Run(3);
    ASSERT_TRUE(test.Game().ball->InPlay());
    // At most 80 turns of 0.1: the ball has 8 seconds to land and leave play.
    for (int i = 0; i < 80 && test.Game().ball->InPlay(); ++i) test.app.Run(0.1);
    EXPECT_FALSE(test.Game().ball->InPlay()) << "it hangs in the air";
}

TEST(Lesson, TheQuestionBeforeSkippingStopsAllUntilItIsAnswered) {
    Lesson test("FueHintLobShot");
    test.Begin();
    // The place is taken before the question opens, because the question has a Skip button of its
    // own and a later search by label could find that one.
    Vec2 skip = MiddleOf(ButtonReading("Skip"));
    // Twice, because the question must also open again after it has been answered with "Go on".
    for (int time = 0; time < 2; ++time) {
        Tap(skip);
        test.app.Run(0.5);
        EXPECT_TRUE(test.Game().paused && test.Game().ball->motionPaused);
        ExpectNoScreenFaults("step-question");
        // Neither Escape, nor 20 seconds of waiting, nor a tap in the corner may count as an
        // answer. If one did, "Go on" would no longer be there for TapButton.
        Input::Current->Press(Key::Escape);
        test.app.Run(20);
        Tap({10, 10});
        TapButton("Go on");
        test.app.Run(0.5);
        EXPECT_FALSE(test.Game().paused || test.Game().ball->motionPaused);
        EXPECT_TRUE(FueManager::Instance()->IsStepRunning("FueHintLobShot"));
    }
    // The step must still take touches after two pauses: a tap on its dialog finishes it, and with
    // it the lesson.
    Tap(MiddleOf(Ref(test.Step<fue::FueDrillCommon>().FueReferences->dialogBox)));
    test.app.Run(2);
    EXPECT_EQ(test.host->completed, 1);
}

TEST(Lesson, TheFirstMatchBeginsWithAWordAndRemindsOfTheAbilities) {
    // This step belongs to the contextual list and comes up within a real match, so the test calls
    // Start and not Begin.
    Lesson test("FueDrillPractice", "ftue_contextual");
    FueManager::Instance()->Init({});
    test.match.isFue = true;
    test.Start();
    // Looks every 0.1 seconds, so texts that show only briefly are caught too. It returns as soon
    // as the text is there, and false when the time is used up.
    auto readsWithin = [&](const char* text, double seconds) {
        for (; seconds > 0 && !LabelReading(text); seconds -= 0.1) test.app.Run(0.1);
        return LabelReading(text) != nullptr;
    };
    EXPECT_TRUE(readsWithin("Three points win, if you are two ahead!", 30));
    ExpectNoScreenFaults("first-match");
    SceneObject::Make()->Add<AutoPlayer>([](AutoPlayer& player) {
        // He must leave his abilities alone, or there would be nothing to remind him of; missing
        // each ball makes the points go by quickly.
        player.chanceToUseAbility = 0;
        player.chanceToMiss = 1; // nor does he tap his way back to the middle
    });
    const char* nudge = "Your powers are down here!";
    ASSERT_TRUE(readsWithin(nudge, 200));
    // The reminder may not come before two points have been played, whoever won them.
    EXPECT_GE(test.Game().player->points() + test.Game().opponent->points(), 2);
    ExpectNoScreenFaults("first-match-nudge");
    // The hand has to stand within 1 unit, sideways, of some button that really holds gear; an
    // empty button doesn't count.
    const float hand = test.Step<fue::FueDrillPractice>().handIcon->Place().Position().x;
    EXPECT_TRUE(std::ranges::any_of(FindAll<GearAbilityUIButton>(), [&](const auto& button) {
        return button->ActivatableGear && std::abs(button->Place().Position().x - hand) < 1;
    })) << "it points beside the buttons";
    // Using an ability is what the reminder asks for, so this must both take the text away and
    // complete the step.
    test.Scene().gearAbilityUi.As<GearAbilityUIManager>()->OnActiveAbilityButtonClicked({}, "PLAYER");
    test.app.Run(0.5);
    EXPECT_FALSE(LabelReading(nudge));
    EXPECT_TRUE(FueManager::Instance()->IsFueStepCompleted("FueDrillPractice"));
}

TEST(Lesson, IsOverWhenItCantBeLoaded) {
    Lesson test("FueDrill1");
    test.app.Expect("Lesson");
    // Set before LoadTutorial, which then looks for a lesson that doesn't exist. The host must
    // hear of the end all the same, or it would wait forever. Begin can't be used here, as it
    // insists on a running step.
    test.Scene().tutorial.As<fue::GameplayFtueLoader>()->gameplayFtue = std::string("match/NoLesson");
    (*gameInteraction::PellmarGame::instance)->LoadTutorial({});
    test.app.Run(10);
    EXPECT_EQ(test.host->completed, 1);
}

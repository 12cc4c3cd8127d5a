// A new player's way from the sign-in to his second visit. With PICTURES=folder all that he sees is saved.

#include "game/bi/FakeStrellBi.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/fue/FueManager.h"
#include "game/match/devtools/Pupil.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using fue::FueManager;
using ui::PanelManager;
using ui::PanelType;

namespace {

// Each test begins with the app launched, the player signed in and the FueIntro step running,
// since the constructor does all of that.
class Lesson : public testing::Test {
protected:
    Lesson() {
        phone.Guide();
        phone.Launch();
        phone.WaitForButton("Continue with phone number");
        phone.SignIn();
        WaitForStep("FueIntro");
    }

    /// Empty between two steps.
    static std::string RunningStep() {
        // A step that is current but not yet running counts as none, so waiting for a name also
        // means waiting for its start.
        auto step = FueManager::Instance()->GetCurrentStep();
        return step && step->IsRunning ? step->Name : "";
    }
    void WaitForStep(const std::string& name) {
        phone.WaitFor(name, [&] { return RunningStep() == name; }, 60);
    }
    // It is called from conditions that are polled, so it lets at most one picture through per 1.4
    // of game time. The first call passes because nextPicture_ starts at 0.
    void SavePicture(const std::string& name) {
        if (Time().GameTime() < nextPicture_) return;
        nextPicture_ = Time().GameTime() + 1.4;
        SavePictureIfAsked(fmt::format("{:03}-{}", ++pictures_, name));
    }

    TestPhone phone{TestPhone::Wire::Memory};

private:
    int pictures_ = 0;
    double nextPicture_ = 0;
};

}

TEST_F(Lesson, LeadsToTheFirstMatchAndIsGivenOnce) {
    EXPECT_FALSE(ui::LoadingScreen::IsActive());
    SceneObject::Make()->Add<match::Pupil>();
    std::vector<std::string> steps;
    // Polled until matchmaking is on top, it notes a step when the name changes. Gaps are skipped,
    // so FueIntro, FueIntro, empty, FueIntro gives a single entry.
    auto hasEnded = [&] {
        std::string step = RunningStep();
        if (!step.empty() && (steps.empty() || steps.back() != step)) steps.push_back(step);
        SavePicture(step);
        return PanelManager::TopPanel() == PanelType::MatchMakingPanel;
    };
    phone.WaitFor("the first search", hasEnded, 200);
    // The list must match the configured string exactly, so a missing, additional or misplaced
    // step fails here.
    EXPECT_EQ(Join(steps, ", "), core::GameServices::RemoteConfig().GetString("fue_gameplay"));

    auto analytics = bi::FakeStrellBi::Use();
    WaitForCourt(phone);
    WaitForStep("FueDrillPractice");
    // The comma saves a picture at each poll and then yields whether the serve has begun.
    auto isPlayed = [&] { return SavePicture("match"), match::GameManager::CurrentGame()->serving; };
    phone.WaitFor("the first serve", isPlayed, 60);
    EXPECT_EQ(match::GameManager::CurrentGame()->pointsToWin, 3);
    PlayUntilResult(phone);
    EXPECT_THAT(analytics->Sent(),
                testing::Contains(
                    testing::AllOf(testing::StartsWith("fue_actions str_field0=tooltip str_field1=fue_game_start"),
                                   testing::HasSubstr("str_field6=FueDrillPractice str_field8=101 str_field9=prod-"))));
    LeaveResult(phone);
    phone.Restart();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(Lesson, GoesOnWhereTheAppWasKilled) {
    SceneObject::Make()->Add<match::Pupil>();
    WaitForStep("FueDrill2");
    // The files are read before the app ends and handed to Kill, so the next launch starts from
    // what was saved at that moment.
    phone.Kill(phone.ReadFiles());
    phone.Launch();
    phone.WaitFor("the lesson", [] { return !RunningStep().empty(); });
    phone.Tap("Skip");
    // The first Skip just asks. Back closes the question and has to leave the step as it was;
    // further down, the second Skip confirms.
    phone.WaitForButton("Go on");
    phone.PressBack();
    phone.Run(1);
    EXPECT_EQ(RunningStep(), "FueDrill2");
    phone.Tap("Skip");
    phone.Tap("Skip");
    WaitForCourt(phone);
    // He is killed on the court with the match unplayed, yet a skipped lesson counts as given.
    phone.Kill(phone.ReadFiles());
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(Lesson, IsShownThreeTimesAtMostAlsoWhenTheAppEndsInIt) {
    // The fixture's launch is the first showing. Rounds 0 and 1 launch into the second and third,
    // and round 2 launches a fourth time, which must lead to the lobby.
    for (int start = 0; start < 3; ++start) {
        phone.WaitFor("the lesson", [] { return !RunningStep().empty(); });
        phone.Kill(phone.ReadFiles());
        phone.Launch();
    }
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

// It needs a phone of its own, as the Lesson fixture would already be past the sign-in.
TEST(BeforeTheLesson, ALostNetworkOnlyTakesTime) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.Guide();
    phone.Launch();
    phone.SignIn();
    phone.SetOffline(true);
    phone.Run(4);
    phone.SetOffline(false);
    phone.WaitForText("WELCOME TO");
}

/*
 * Tests the classic result screen from its first animation to its way out. Open joins the local
 * result lines, a view model and the panel, and the phone then advances time and reads the screen.
 * The exits noted by flow tell whether the player left or a new match began. The last two tests
 * check the challenge bar and a single player row directly.
 */
#include "game/challenges/spare/results/LosserPlayerView.h"
#include "game/challenges/spare/results/ResultsScreenPanel.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/game/battle/results/ShownResult.h"

namespace battle {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ClassicResult : public ShownResult {
protected:
    // After this time the points and experience have been shown, the buttons are there and a
    // countdown starts.
    static constexpr double SecondsOfProgress = 6.1;

    // Call it after Play and after any change to session, lines or event, since the model is built
    // from them here. Model lets a test choose a variant that counts down, and a past result gets
    // no session.
    template <class Model = MultiPlayerGameResultViewModel>
    void Open(bool isPast = false) {
        session->SetLocalResultList(lines);
        model = std::make_shared<Model>(session->gameData, isPast ? nullptr : session, lines, nullptr, nullptr, nullptr,
                                        flow);
        screen->SetViewModel(model);
        PanelManager::ShowPanel(PanelType::ResultsScreenPanel, false);
    }

    Ref<scripts::ResultsScreenPanel> screen = scripts::MakeResultsScreen();
    std::shared_ptr<MultiPlayerGameResultViewModel> model;
};

TEST_F(ClassicResult, ItTellsOfPointsAndXpAndThenOffersARematch) {
    Play(GameResult::WIN);
    Open();
    phone.Run(0.5);
    EXPECT_TRUE(phone.Shows("You Won"));
    phone.Run(3.5);
    EXPECT_TRUE(phone.Shows("+ 30 XP"));
    // Four seconds in, the experience is still being told, so the buttons must wait.
    EXPECT_FALSE(phone.Shows("HOME"));
    phone.Run(1.5);
    SavePictureIfAsked("classic-progress");
    EXPECT_FLOAT_EQ(screen->resultProgressView->sizeSlider->Value(), 0.5f);
    phone.Tap("RE-MATCH");
    phone.WaitForText("REMATCH REQUESTED");
    EXPECT_EQ(screen->battle2PlayerResultView->player1View->crown->transform.LocalPosition().y, 550);
    ExpectNoScreenFaults("classic");
    // Longer than the ten seconds that CountingDown takes in the next test, so a running countdown
    // would have left an exit.
    phone.Run(15);
    EXPECT_THAT(flow->exits, IsEmpty()) << "no countdown outside the test";
    Leave();
    EXPECT_THAT(flow->exits, ElementsAre("close"));
}

TEST_F(ClassicResult, TheCountdownResumesWhereItWasPausedAndEndsWithTheScreen) {
    for (bool stays : {true, false}) {
        Play(GameResult::LOSE);
        Open<CountingDown>();
        // Four of the ten seconds pass before the pause. That leaves 6, and the slider stands at 4
        // / 10 = 0.4, however long the pause lasts.
        phone.Run(SecondsOfProgress + 4);
        screen->PauseNewGameTimer();
        phone.Run(20);
        screen->CheckAndStartAutoProceedTimer(true);
        EXPECT_NEAR(model->autoCompleteTimeLeft, 6, 0.2);
        EXPECT_NEAR(screen->newMatchView.buttonFillSlider->Value(), 0.4, 0.02);
        // Slightly more than the six seconds left. The search is announced first and the exit
        // follows within the next two seconds, which gives Back a moment to prevent it.
        phone.Run(6.4);
        EXPECT_TRUE(phone.Shows("Finding Match"));
        if (!stays) phone.PressBack();
        phone.Run(2);
        EXPECT_THAT(flow->exits, ElementsAre(stays ? "match without ann" : "close"));
    }
}

TEST_F(ClassicResult, EachOutcomePlacesItsPlayersAndButtons) {
    const struct {
        GameResult result;
        // Runs between Play and Open. The lambdas capture by reference, so they alter what Play
        // has just prepared for that case.
        std::function<void()> change;
        bool isPast, isMeFirst;
        const char* shown;
        bool offersRematch;
    } cases[] = {
        {GameResult::LOSE, [] {}, false, false, "NEW MATCH", true},
        {GameResult::TIE, [&] { session->isAsyncSession = true; }, false, true, "NEW MATCH", false},
        {GameResult::LOSE, [&] { lines.pop_back(); }, true, true, "Opponent Not Found", false},
        {GameResult::ASYNC_AWAITING, [&] { lines.pop_back(); }, false, true, "Searching for \nopponent...", false},
        {GameResult::WIN, [&] { event->entryFeeList[0].virtualAmountList[0].Amount = 1'000'000; }, false, true,
         "Insufficient balance", false},
    };
    for (const auto& one : cases) {
        // The distance from the start of the array is the case's index, which then appears in
        // failure messages.
        SCOPED_TRACE(&one - cases);
        Play(one.result);
        one.change();
        Open(one.isPast);
        phone.Run(SecondsOfProgress + 0.2);
        // The first place goes to the opponent after an ordinary defeat; it is the player's own in
        // a tie, a win or when no opponent's line exists.
        EXPECT_EQ(screen->battle2PlayerResultView->player1View->nameLabel->text == Me().UserName.Str(), one.isMeFirst);
        EXPECT_TRUE(phone.Shows(one.shown) && phone.Shows("HOME"));
        EXPECT_EQ(phone.Shows("RE-MATCH"), one.offersRematch);
        Leave();
    }
}

TEST_F(ClassicResult, AChallengeAsksForTheNextOneUnlessItIsComplete) {
    Play(GameResult::WIN);
    Open(true);
    phone.Web().On("GET", "getUserChallengeData", {.status = 200, .body = R"({"seasonChallengeList": []})"});
    challenges::UserChallengeUseCase::Instance()->GetUserChallengeData();
    phone.Run(0.5);
    results::ChallengeProgressView& view = *screen->challengeProgressView;
    std::vector<bool> wantsNext;
    auto listening = view.challengeDone.Add([&](bool next) { wantsNext.push_back(next); });
    for (float done : {3.0f, 6.0f}) {
        view.UpdateChallengeProgress(
            {.parameterProgressValue = done, .challengeName = "Aces", .parameter = 5, .progressed = 1}, false);
        // The bar starts from the value before this result: (3 - 1) / 5 = 0.4 and (6 - 1) / 5 = 1.
        // The text then shows the new value, capped at the goal, so 6 reads 5/5.
        EXPECT_FLOAT_EQ(view.sizeSlider->Value(), done == 3 ? 0.4f : 1);
        phone.Run(1.5);
        EXPECT_TRUE(phone.Shows(done == 3 ? "3/5" : "5/5"));
        phone.Run(1);
        EXPECT_EQ(phone.Shows("COLLECT REWARD"), done == 6);
    }
    // The unfinished challenge asks for the next one with true; the completed one offers its
    // reward and passes false.
    EXPECT_THAT(wantsNext, ElementsAre(true, false));
}

TEST(LosserPlayerView, ItsControllerKeepsTheScoreOfAPlayerWhoHasLeft) {
    TestApp app;
    for (bool hasController : {false, true}) {
        SceneObject& row = Row(MakeLayer("Layer", 0));
        // Added before the view, so it is already on the row when the view is created and updated.
        if (hasController) row.Add<LosserPlayerViewController>();
        // The labels are assigned while the view is being made, before UpdatePlayerView writes to
        // them.
        auto view = row.Add<LosserPlayerView>(
            [&](LosserPlayerView& made) { made.nameText = Write(row, ""), made.scoreLabel = Write(row, ""); });
        view->UpdatePlayerView({"ann", 2, 3, true, GameResult::LOSE, std::nullopt});
        EXPECT_EQ(view->scoreLabel->text, hasController ? "3" : "Abandoned");
    }
}

}
}

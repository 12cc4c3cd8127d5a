/*
 * Checks the toasts that tell of quest progress, from the choice and order of quests to the cards
 * on screen and the touches they take. The fixture registers the manager and pushes an empty
 * record, against which later pushes count as progress. Nothing shows until Allow fires the hook
 * that lets toasts appear; after that, simulated time moves the cards on one by one.
 */
#include "engine/paint/ScreenFaults.h"
#include "engine/ui/Widgets.h"
#include "game/bi/FakeStrellBi.h"
#include "game/challenges/toast/QuestToast.h"
#include "game/challenges/toast/QuestToastDataHandler.h"
#include "game/challenges/toast/ToastCardView.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/ui/lobby/HomeHooks.h"
#include "tests/game/challenges/RunningSeason.h"
#include "tests/support/Screens.h"
#include "tests/support/Touch.h"

namespace challenges {
namespace {

using namespace testing;

class QuestToasts : public RunningSeason {
protected:
    QuestToasts() {
        ToastManager::Register();
        Push({});
    }

    static ToastManager& Toasts() { return *ToastManager::Instance(); }
    static void Allow() { (*launchpad::HomeHooks::OnQuestToastsAllowed)(); }
    // Gives an empty reference while no card is active, so a test must let enough time pass before
    // it reads a field through it.
    static engine::Ref<ToastCardView> Card() {
        for (const auto& card : FindAll<ToastCardView>())
            if (card->Owner().ActiveSelf()) return card;
        return {};
    }
    void ShowTwo() {
        Push({.seasonChallengeList = {At("a", 10), At("b", 3)}});
        Allow();
        app.Run(1.5);
    }

    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
};

TEST_F(QuestToasts, FinishedQuestsComeFirstThenEachKindByProgress) {
    season->seasonChallengeList.push_back(QuestNamed("unpaid"));
    season->seasonChallengeList.back().challengeLevelsList[0].rewardsList.clear();
    season->dailyChallengeList[0].push_back(QuestNamed("other"));
    // c is finished and comes first, then the daily quest, then b before a by progress. d has no
    // progress and unpaid no reward, so neither gets a toast; B still finds quest b.
    Push({.dailyChallengeList = {{At("day0", 1), At("OTHER", 2)}},
          .seasonChallengeList = {At("a", 3), At("B", 7), At("c", 10), At("d", 0), At("unpaid", 5)}});
    std::vector<std::string> order;
    for (const auto& toast : QuestToastDataHandler().GetFilteredData()) order.push_back(toast.challengeList.eventName);
    EXPECT_THAT(order, ElementsAre("c", "day0", "b", "a"));
    // A new handler finds nothing either, so what has been told is remembered outside the handler.
    EXPECT_THAT(QuestToastDataHandler().GetFilteredData(), IsEmpty());
}

TEST_F(QuestToasts, TheyWaitForTheScreenAndFollowEachOther) {
    auto& first = season->seasonChallengeList[0];
    first.challengeType = "premium";
    first.challengeDescription = "Win {0} matches in a row on Centre Court";
    Push({.seasonChallengeList = {At("a", 10), At("b", 0.5)}});
    app.Run(2);
    EXPECT_FALSE(Card());

    Allow();
    app.Run(1.5);
    EXPECT_EQ(Card()->challengeTitleLabel->text, "SEASON QUEST <color=purple>COMPLETED</color>");
    EXPECT_EQ(Card()->pointsLabel->text, "COMPLETE");
    EXPECT_EQ(Card()->progressSlider->Value(), 0);
    app.Run(1.6);
    EXPECT_THAT(FindScreenFaults(), IsEmpty());
    SavePictureIfAsked("toast-complete");

    while (Card()->pointsLabel->text != "0.5/10") app.Run(0.1);
    // This push comes while b's card is in view. The toasts still have to run out within the 11
    // seconds that follow.
    Push({.seasonChallengeList = {At("a", 10), At("b", 4)}});
    app.Run(3);
    EXPECT_FLOAT_EQ(Card()->progressSlider->Value(), 0.1f);
    app.Run(6);
    SavePictureIfAsked("toast-progress");
    app.Run(2);
    EXPECT_FALSE(Card() || Toasts().isShowing);
    EXPECT_THAT(analytics->Sent(), ElementsAre(AllOf(HasSubstr("quest_completion"), HasSubstr("str_field4=season"),
                                                     HasSubstr("str_field15=True"), HasSubstr("int_field4=3")),
                                               HasSubstr("str_field1=b 10"), HasSubstr("quest_partial_progression")));
}

TEST_F(QuestToasts, ASwipeUpwardEndsThemAllAndATapReachesTheScreenBelow) {
    auto below = MakeButton("Below", MakeCanvas("Screen")->Owner(), "");
    below->GetRect().FillParent();
    int taps = 0;
    auto clicks = below->onClick.Add([&] { ++taps; });
    ShowTwo();
    Vec2 middle = MiddleOf(Card());
    Tap(middle);
    EXPECT_EQ(taps, 1);
    // Minus y is downward: this drag leaves the card, while the same distance upward also ends the
    // toast of b that was still waiting.
    Drag(middle, middle - Vec2(0, 60));
    EXPECT_TRUE(Card());
    Drag(middle, middle + Vec2(0, 60));
    app.Run(2);
    EXPECT_FALSE(Card() || Toasts().isShowing || Toasts().uiTrigger);
}

TEST_F(QuestToasts, TheBackKeySkipsTheOneInViewAndNoneThatIsStillToCome) {
    auto back = [] { return Card()->Owner().Get<QuestToast>()->OnDeviceBack(); };
    ShowTwo();
    EXPECT_TRUE(back());
    // The first press has already dismissed this card, so the second isn't taken. Later the next
    // card holds its text but is still coming in, and the key is refused again.
    EXPECT_FALSE(back());
    app.Run(0.5);
    EXPECT_EQ(Card()->challengeDescLabel->text, "b 10");
    EXPECT_FALSE(back());
}

TEST_F(QuestToasts, TheRemoteSettingsMayAllowNone) {
    // Set after the fixture registered the manager and still effective, so the limit is read later
    // than that.
    SetRemote("toast_display_config", R"({"ToastDisplayConfig": [{"displayParamName": "numberoftoast", "value": 0}]})");
    ShowTwo();
    EXPECT_FALSE(Card() || Toasts().isShowing);
}

}
}

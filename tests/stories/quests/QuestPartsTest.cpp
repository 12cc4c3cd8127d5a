// The pieces for screens that the app doesn't have.

#include "engine/scene/Clone.h"
#include "engine/text/Fill.h"
#include "game/challenges/screens/cards/ChallengeCardCompletedView.h"
#include "game/challenges/screens/cards/QuestLists.h"
#include "game/challenges/screens/popups/ChallengeProgressData.h"
#include "game/challenges/spare/flip/ChallengeCardFlipController.h"
#include "game/challenges/spare/flip/ChallengeFlipCard.h"
#include "game/challenges/spare/flip/FlipChallengeCardView.h"
#include "game/challenges/spare/overview/ChallengeUIHander.h"
#include "game/ui/build/Build.h"
#include "tests/stories/quests/QuestScreen.h"

using namespace challenges;
using namespace engine;
using gameContent::GiftBoxType;
using testing::ElementsAre;

namespace {

class QuestParts : public QuestScreen {
protected:
    // The page is laid over the launched app, so a test can build a piece by itself with no quests
    // screen open.
    static ui::Page MakeSheet() { return MakePage("Sheet", {.title = "Quests", .order = SortingOrder::Overlay}); }
};

TEST_F(QuestParts, ARewardCountsDownAndSaysSoOnce) {
    LaunchAsRegular(phone);
    auto view = ChallengeRewardView::Make(Row(MakeSheet().body));
    view->Initialize(Reward(RewardType::AbsoluteXP, 1));
    EXPECT_FALSE(view->rewardAmountLabel->Owner().ActiveInHierarchy());
    view->ShowGiftIcon(GiftBoxType::gold);
    view->Initialize(Reward(RewardType::AbsoluteXP, 12.7f));
    EXPECT_TRUE(phone.Shows("12.7"));
    int ends = 0;
    view->OnRewardCollectAnimFinished = [&] { ++ends; };
    view->CollectReward();
    phone.Run(1.5);
    EXPECT_EQ(view->rewardAmountLabel->text, "0");
    EXPECT_EQ(ends, 1);
}

// Boosters are totalled by how many rewards there are, not by their amounts. The quest pays
// PercentXP 50 on each of two levels and milestone 2 pays one multiplier of 2, which makes 3
// pieces, and the one claimed level makes it 1/3. Coins do add up: 40 for the claimed level out of
// 2 x 40. The empty reward beside the tickets adds no total of its own.
TEST_F(QuestParts, TheSeasonsTotalsCountBoostersByThePiece) {
    LaunchWithEmptySeason();
    Season().dailyChallengeList.clear();
    Season().rewardsDashboard = {
        {.milestone = 1, .rewardsList = {Reward(RewardType::VirtualCurrency, 3, "TICKETS"), {}}},
        {.milestone = 2, .rewardsList = {Reward(RewardType::XPMultiplier, 2)}}};
    Record().ClaimedMilestoneData = {{.RegularMilestoneData = {1}}};
    AddQuest("Two levels", 2, 1, 1,
             {Reward(RewardType::PercentXP, 50), Reward(RewardType::VirtualCurrency, 40, "COINS")});
    std::vector<std::string> totals;
    for (const auto& total : ChallengeProgressData::OfSeason(Season(), Record()))
        totals.push_back(Fill("{0} {1}/{2}", EnumName(total.rewardType), total.currentValue, total.maxValue));
    EXPECT_THAT(totals, ElementsAre("Boosters 1/3", "Coin 40/80", "Ticket 3/3"));
}

// The daily list holds a single day that pays 10 coins, and the season lasts 4 x 86400 seconds, so
// four days can pay 40. With the premium milestone's 200 that makes a maximum of 240. Of the three
// recorded days one was missed and two were claimed, hence 20 collected.
TEST_F(QuestParts, TheSeasonsTotalsCountWhatWasReallyCollected) {
    LaunchWithEmptySeason();
    auto pays = [](float amount, const char* currency) {
        return Rewards{Reward(RewardType::VirtualCurrency, amount, currency)};
    };
    Season().duration = 4 * 86400;
    Season().dailyChallengeList = {{{.challengeLevelsList = {{1, gameContent::GiftBoxType::none, pays(10, "COINS")}}}}};
    const QuestProgressList missed{{.eventName = "quest"}}, claimed{{.eventName = "quest", .lastRedeemedLevel = 1}};
    Record().dailyChallengeList = {missed, claimed, claimed};
    Season().rewardsDashboard = {{.milestone = 1, .rewardsTier = "regular", .rewardsList = pays(1, "TICKETS")},
                                 {.milestone = 1, .rewardsTier = "premium", .rewardsList = pays(200, "COINS")},
                                 {.milestone = 2, .rewardsTier = "regular", .rewardsList = pays(2, "TICKETS")}};
    Record().lastRedeemedMilestone = 2;
    // Only the regular rewards are listed as claimed. The premium 200 coins of milestone 1
    // therefore stay out of the collected sum, although the last redeemed milestone is 2, while
    // the tickets reach 1 + 2 = 3.
    Record().ClaimedMilestoneData = {{.RegularMilestoneData = {1, 2}}};
    std::vector<std::string> totals;
    for (const auto& total : ChallengeProgressData::OfSeason(Season(), Record()))
        totals.push_back(Fill("{0} {1}/{2}", EnumName(total.rewardType), total.currentValue, total.maxValue));
    EXPECT_THAT(totals, ElementsAre("Coin 20/240", "Ticket 3/3"));
}

TEST_F(QuestParts, SmallCardsTakeTurnsAndFlip) {
    LaunchWithEmptySeason();
    Rewards rewards{Reward(RewardType::CPPoints, 30), Reward(RewardType::XPMultiplier, 2, {}, 1800)};
    // This is a copy, not the reference that AddQuest returns, so the cards below don't depend on
    // where the season's list keeps its elements.
    gameContent::ChallengeList quest = AddQuest("Winner", 3, 6, 2, rewards);
    UserChallengeDetailsDto daily{.parameterProgressValue = 1,
                                  .IsDailyChallenge = true,
                                  .challengeName = "Point Hunter",
                                  .parameter = 20,
                                  .GiftBox = GiftBoxType::none,
                                  .RewardsList = rewards};
    ui::Page page = MakeSheet();
    auto cycle = ChallengeCardFlipController::Make(page.body, 2),
         resting = ChallengeCardFlipController::Make(page.body, 1);
    cycle->Initialize({daily});
    resting->Initialize({daily});
    // This controller never starts its cycle. Setting the index and calling the handler by hand
    // brings up one face without waiting for a turn.
    resting->currentFlipIndex = 1;
    resting->OnFlipIndexChanged();
    // The expected fill is 0.1 although 1 of 20 is 0.05, so the card doesn't draw the plain
    // quotient.
    EXPECT_FLOAT_EQ(resting->dailyChallengeCards[0]->progressSlider->Value(), 0.1f);

    std::vector<bool> flipped;
    // Both flip cards report to the same callback. The season card passes false and the quest card
    // true, so the list shows that each flipped once, and in which order.
    auto note = [&](bool isQuest) { flipped.push_back(isQuest); };
    ChallengeFlipCard::Make(page.body)->InitializeSeasonCard(note);
    ChallengeFlipCard::Make(page.body)->InitializeChallengeCard(
        {.userChallengeDetails = Record().seasonChallengeList[0], .challengeList = quest, .dailyChallenge = 1}, note);
    // The third level has the target 25, which fits the texts given here: 6/25 = 0.24.
    FlipChallengeCardView::Make(page.body)->SetData("Winner", "Win 25 matches", "3/3", "6/25", 0.24f,
                                                    quest.challengeLevelsList[2], true);
    auto completed = ChallengeCardCompletedView::Make(FixSize(Row(page.body), {-1, 240}));
    completed->Show();
    phone.Run(5);
    EXPECT_THAT(flipped, ElementsAre(false, true));
    EXPECT_TRUE(phone.Shows("Win 25 matches") && phone.Shows("6/25"));
    EXPECT_FLOAT_EQ(completed->giftIcon->color.a, 1);
    ExpectNoScreenFaults("quests-small-cards");

    // Each turn starts the flipping, lets it run for two seconds and notes the index in between,
    // then starts it again for the next card. The indices 0, 1, 2, 0 show three faces and the step
    // back to the first one.
    std::vector<size_t> visited;
    cycle->StartFlipThroughCards();
    for (int turn = 0; turn < 4; ++turn) {
        phone.Run(2);
        visited.push_back(cycle->currentFlipIndex);
        cycle->StartFlipThroughCards();
        phone.Run(2);
    }
    EXPECT_THAT(visited, ElementsAre(0, 1, 2, 0));
    // After the stop, five more seconds must leave the season card fully opaque, not caught
    // halfway through a fade.
    cycle->StopFlip();
    phone.Run(5);
    EXPECT_EQ(cycle->seasonProgressCard->CanvasGroup->alpha, 1);
}

TEST_F(QuestParts, TheOneListScreenAnswersAClaimAndTellsBothEnds) {
    LaunchWithEmptySeason();
    // Only the last quest has reached its target of 1 without being claimed, so just one card has
    // a reward waiting.
    for (int i = 0; i < 5; ++i) AddQuest("Quest " + ToText(i), 1, i == 4 ? 1 : 0);
    // The time since the season's start plus 12 puts the end twelve seconds from now. The cast is
    // needed because the server time has 64 bits.
    Season().duration = static_cast<int>(ServerTime() - Season().nextStartAt + 12);
    Season().rewardsCollectionBuffer = 3;
    Season().ticketExpiryBuffer = 100;
    int ends = 0;
    Subscription listening = ChallengeUIHander::onTimeEnd->Add([&] { ++ends; });
    ui::Page page = MakeSheet();
    auto screen = ChallengeUIHander::Make(page);
    screen->Initialize();
    // The test fills the screen's card list itself: each card is a clone of the screen's template,
    // placed in the holder of its tab. The index is taken before the card is pushed, so it equals
    // the card's own place in the list, starting at 0.
    for (QuestTab tab : {QuestTab::DailyQuest, QuestTab::SeasonalQuest})
        for (const Quest& quest : QuestsOf(tab)) {
            auto holder =
                tab == QuestTab::DailyQuest ? screen->m_dailyChallengeCardHolder : screen->m_seasonChallengeCardHolder;
            Card card = Clone(screen->m_challengeCard, holder);
            card->Initialize(quest, tab, false);
            card->cardIndexInUI = static_cast<int>(screen->challengeCardViewList.size());
            screen->challengeCardViewList.push_back(card);
        }
    SceneObject& track = Row(page.footer);
    // The tiles take the season's first four free milestones, so the launched season must have at
    // least that many.
    for (size_t i = 0; i < 4; ++i)
        screen->seasonRewards.emplace_back(SeasonReward::Make(track))
            ->Initialize(Seasons().FreeMilestoneData[i], false, false, false, false, i == 0, i == 3, nullptr, nullptr);
    // This has to be read before the phone runs on, or the twelve seconds would already have
    // become fewer.
    EXPECT_THAT(screen->dailyChallengeTimeLabel->text, testing::EndsWith(" 00m 12s"));
    ExpectNoScreenFaults("quests-one-list");

    // Two milestones are redeemed and four completed. The first two tiles get their tick and the
    // third can be claimed; the fourth has to wait, although it is completed, because the third
    // comes first.
    Record().lastRedeemedMilestone = 2, Record().lastCompletedMilestone = 4;
    screen->onClaimedRewardEvent();
    phone.Run(3.5);
    std::string tiles;
    for (const auto& tile : screen->seasonRewards)
        tiles += tile->tickIcon->ActiveSelf() ? '+' : tile->IsClaimable() ? '!' : '.';
    EXPECT_EQ(tiles, "++!.");
    EXPECT_LT(screen->m_challengeScrollRect->VerticalPosition(), 0.1f);
    // The first call comes when the season's twelve seconds are up. The collection buffer was set
    // to 3 seconds, so a further six are enough for the second call, and would also show a third.
    phone.WaitFor("the season's end", [&] { return ends == 1; });
    phone.Run(6);
    EXPECT_EQ(ends, 2);
}

}

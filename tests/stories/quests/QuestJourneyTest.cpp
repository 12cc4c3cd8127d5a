#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/stories/quests/QuestScreen.h"

using namespace challenges;
using namespace engine;

namespace {

class QuestJourney : public QuestScreen {
protected:
    QuestJourney() : QuestScreen(TestPhone::Wire::Memory) {}

    static int64_t Coins() { return wallet_and_xp::Wallet::Instance()->virtualWalletsData["COINS"].Amount; }
};

TEST_F(QuestJourney, AQuestIsFinishedByPlayingAndPaysOnce) {
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    Open();
    EXPECT_EQ(CardOf("Step on Court")->pointsLabel->text, "0/1");
    TapOn(CardOf("Step on Court")->goButton);
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.PressBack();
    phone.WaitForPanel(PanelType::ChallengeLobbyPanel);
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Quests);
    TapOn(CardOf("Step on Court")->goButton);
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.Run(1);
    phone.Tap("PLAY");
    WaitForCourt(phone);
    PlayBadly();
    phone.WaitFor("the result", [] { return ButtonReading("HOME") != nullptr; }, 300);
    phone.Tap("HOME");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.Tap("‹");

    Open();
    phone.Run(1.2);
    ExpectNoScreenFaults("quests-after-a-match");
    int64_t coins = Coins();
    int points = Seasons().GetCurrentCpPoints();
    Vec2 claim = MiddleOf(CardOf("Step on Court")->collectButton);
    phone.TapWithTwoFingers(claim, claim + Vec2(20, 0));
    phone.WaitForButton("Collect");
    ExpectNoScreenFaults("quests-reward");
    phone.Tap("Collect");
    phone.Run(4);
    EXPECT_EQ(phone.CountCalls("/redeemRewards"), 1u);
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_EQ(CardOf("Step on Court")->pointsLabel->text, "ALL MILESTONES COMPLETE");

    phone.PressBack();
    phone.WaitForButton("Contests");
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Playground);
    phone.Run(2);
    ExpectNoScreenFaults("quests-home");
    std::string bar = FindAll<QuestSeasonProgressBar>().at(0)->challengePointsLabel->text;
    EXPECT_THAT(bar, testing::StartsWith(ToText(points + 30) + "/"));

    phone.Restart();
    phone.WaitForButton("Quests");
    launchpad::DeeplinkManager::Instance()->HandleDeeplink({"/Quests/KickOffQuest", {}, "test"});
    phone.WaitForPanel(PanelType::ChallengeLobbyPanel);
    EXPECT_TRUE(CardOf("Step on Court")->allMilestoneCompleted);
    EXPECT_EQ(Coins(), coins + 50);
    phone.Tap("‹");
    phone.WaitForButton("Contests");
}

}

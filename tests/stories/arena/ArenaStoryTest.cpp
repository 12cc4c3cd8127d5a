/*
 * Plays the arena through the whole app: paging through its cards, entering matches, winning
 * levels and claiming their rewards. Progress is made either in real matches or by noting wins
 * directly at the server, whose news then reaches the phone and leads to the claim. The helpers
 * read the gallery of the running app, so the arena has to be open before a card is used. Coins
 * are counted before and after to show that a reward is paid once.
 */
#include "game/authentication/UserService.h"
#include "game/backend/games/Arena.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/launchpad/arena/ArenaFlowCordinator.h"
#include "game/launchpad/arena/ArenaItemView.h"
#include "game/launchpad/arena/ArenaUIHandler.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace launchpad;
using backend::Backend;

namespace {

// The id under which wins are noted at the server; they show up on card 0.
constexpr int HarbourOpen = 131;
constexpr const char* ArenaButton = "Arena";

int Coins() { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); }
// Looked up on every call, as a restart or another phone brings a different gallery.
ArenaUIHandler& Gallery() { return *ArenaFlowCordinator::Instance->arenaUIHandler; }
ArenaItemView& Card(int index) { return *Gallery().items.at(index); }

// The text has to be on the card, as the search result is used directly.
Ref<Label> ButtonIn(ArenaItemView& card, const std::string& text) {
    auto labels = card.Owner().GetAllInChildren<Label>();
    return *std::ranges::find_if(labels, [&](const auto& label) { return label->text == text; });
}

class ArenaStory : public testing::Test {
protected:
    // Leaves the phone signed in, with the arena open and its first card at rest in the middle.
    void Open() {
        phone.LaunchSignedIn();
        phone.Tap("Contests");
        phone.Tap(ArenaButton);
        RestOn(0);
    }
    // The short run lets a swipe or tap made just before take effect, after which the wait lasts
    // until the wanted card is in the middle.
    void RestOn(int card) {
        phone.Run(0.1);
        phone.WaitFor(Fill("card {0}", card), [=] { return Gallery().GetCenterFixedItemIndex() == card; });
    }
    // Negative pixels drag to the left, which brings the next card.
    void Swipe(Vec2 from, float pixels, int frames = 10) { Drag(from, from + Vec2(pixels, 0), frames); }
    /// Without playing them.
    void Win(int matches) {
        std::string user = authentication::UserService::GetUserId();
        // One win at a time with a second in between, so that its news and a claim can be dealt
        // with before the next win is noted.
        for (; matches > 0; --matches) {
            phone.Server()([&](Backend& backend) {
                backend.Get<backend::Arena>().NoteMatch(user, HarbourOpen, backend::MatchOutcome::Won);
            });
            phone.Run(1);
        }
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(ArenaStory, ALevelIsPlayedFinishedAndCollected) {
    Open();
    EXPECT_EQ(Card(0).progressCount->text, "0/1");
    int coins = Coins();
    // A match may be lost, so it is repeated until one is won. An entry costs 20; a win pays 35
    // and also completes the level for 100, so it adds 115 in all. The assertion stops the test
    // before an entry can no longer be paid.
    for (bool hasWon = false; !hasWon;) {
        ASSERT_GE(coins, 20);
        phone.Run(2);
        Tap(Card(0).entryButtonParent);
        PlayUntilResult(phone);
        hasWon = battle::BattleFlowCoordinator::Instance()->battleSession->GetMyResult() == battle::GameResult::WIN;
        coins += hasWon ? 35 + 100 - 20 : -20;
        LeaveResult(phone);
        phone.WaitForText("Harbour Open");
    }
    EXPECT_EQ(Coins(), coins);
    EXPECT_EQ(Card(0).progressCount->text, "0/2");
    phone.Run(2);
    ExpectNoScreenFaults("arena-second-level");

    phone.Restart();
    phone.Tap("Contests");
    phone.Tap(ArenaButton);
    phone.WaitForText("0/2");
    EXPECT_EQ(Coins(), coins);
}

TEST_F(ArenaStory, ThePlayerPagesThroughTheCards) {
    Open();
    ExpectNoScreenFaults("arena-first");
    EXPECT_FALSE(ButtonReading("←"));

    // Starts on the entry button on purpose: the drag must move the card without being taken for a
    // press.
    Swipe(MiddleOf(Card(0).entryButtonParent), -420);
    RestOn(1);
    EXPECT_EQ(ui::PanelManager::TopPanel(), ui::PanelType::LaunchpadPanel) << "a swipe presses no button";
    ExpectNoScreenFaults("arena-middle");
    Swipe(MiddleOf(Card(1).entryButtonParent), 420, 0);
    RestOn(0);
    phone.Tap("→");
    RestOn(1);
    Tap(Card(1).rewardBox);
    phone.WaitForText("400");
    SavePictureIfAsked("arena-tooltip");
    // The tooltip has to close by itself within about three seconds.
    phone.Run(3.1);
    EXPECT_FALSE(Card(1).rewardTooltip->Owner().ActiveSelf());

    phone.Tap("→");
    RestOn(2);
    EXPECT_FALSE(Card(2).entryButtonParent->interactable);
    ExpectNoScreenFaults("arena-last");
    // There is no card after the last one, so the swipe must spring back to it.
    Swipe({700, 1300}, -600);
    RestOn(2);
    // Near the left edge lies a part of the card before. Touching it at the height of its entry
    // button may bring it to the middle but must not enter a match.
    phone.TapAt({70, MiddleOf(Card(1).entryButtonParent).y});
    RestOn(1);
    EXPECT_EQ(ui::PanelManager::TopPanel(), ui::PanelType::LaunchpadPanel) << "a card at the side is only fetched";
    Tap(ButtonIn(Card(1), "?"));
    phone.Run(1);
    EXPECT_THAT(ShownTexts(), testing::Contains(testing::HasSubstr("2. A full bar")));
    ExpectNoScreenFaults("arena-rules");
    phone.PressBack();
    phone.Run(1);

    // Taps the same spot twice, as an impatient player does. The second tap must not lead further
    // back than the page with the arena's button, and the gallery must still stand at card 1 on
    // return.
    Vec2 back = phone.WaitForButton("‹");
    for (int taps = 0; taps < 2; ++taps) phone.TapAt(back), phone.Run(0.2);
    phone.Tap(ArenaButton);
    RestOn(1);
    phone.PressBack();
    phone.WaitFor("home", [] { return *ui::UiManager::CurrentUiPage == ui::UiPage::Playground; });
}

TEST_F(ArenaStory, TheTooltipMakesRoomForABoostAndDoesNotDrift) {
    using gameContent::RewardType;
    Open();
    ArenaRewardsTooltip& tooltip = *Card(0).rewardTooltip;
    float width = tooltip.rewardLayout->Width(), left = tooltip.rewardLayout->anchoredPosition.x;
    // Fills the tooltip twice with the same rewards. Sizes taken from the current layout instead
    // of the original one would add up to 250 and -100 the second time.
    for (int fill = 0; fill < 2; ++fill) {
        tooltip.Populate({{.dailyRewardType = RewardType::VirtualCurrency, .amount = 2500000},
                          {.dailyRewardType = RewardType::XPMultiplier, .amount = 2, .duration = 5400}});
        EXPECT_EQ(tooltip.rewardLayout->Width(), width + 125);
        EXPECT_EQ(tooltip.rewardLayout->anchoredPosition.x, left - 50);
    }
    tooltip.Show();
    // 5400 seconds are one hour and a half.
    phone.WaitForText("01h:30m");
    ExpectNoScreenFaults("arena-tooltip-boost");
}

TEST_F(ArenaStory, WithoutASeasonThereIsNoWayIn) {
    // Empties the arena at the server before the launch, so the app starts without a season and
    // must not offer a button.
    phone.Server()([](Backend& backend) { backend.Get<backend::Arena>().Replace(Json::Object()); });
    phone.LaunchSignedIn();
    phone.Tap("Contests");
    phone.Run(1);
    EXPECT_FALSE(ButtonReading(ArenaButton));
}

TEST_F(ArenaStory, AClaimThatFailsIsMadeAgainAtTheNextNewsAndTheLastLevelEndsTheCard) {
    Open();
    int coins = Coins();
    // Claims now fail, so the win completes the level but the card stays at 0/1 until a claim gets
    // through.
    phone.Web().On("POST", "*/redeemRewards*", {.status = 404});
    Win(1);
    EXPECT_EQ(Card(0).progressCount->text, "0/1");
    // Hands claims to the real handler again. The next win makes the open claim succeed and counts
    // for the second level itself, hence 1/2.
    phone.Web().On("POST", "*/redeemRewards*", [this](const WebRequest& claim) { return phone.PassOn(claim); });
    Win(1);
    EXPECT_EQ(Card(0).progressCount->text, "1/2");
    Win(1);
    EXPECT_EQ(Card(0).rewardAmount->text, "30m");
    ExpectNoScreenFaults("arena-boost");
    // Three wins finish the level with the boost and five the last one. The coins come from the
    // other levels, 100 + 150 + 500, as the third pays 30 minutes and no coins.
    Win(3 + 5);
    EXPECT_EQ(Coins(), coins + 100 + 150 + 500);
    EXPECT_TRUE(Card(0).progressCompletedPanel->ActiveSelf());
    ExpectNoScreenFaults("arena-completed");
}

TEST_F(ArenaStory, OfTwoPhonesOfAPlayerOneClaimsHisLevelAndTheOtherOneDoesNotComplain) {
    Open();
    // A second phone of the same player at the same server. Both hear of the win and may claim the
    // level, but the reward must be paid once and the phone that comes too late must show no
    // popup.
    TestPhone other(TestPhone::Beside{phone});
    other.LaunchSignedIn();
    other.Tap("Contests");
    other.Tap(ArenaButton);
    RestOn(0);
    int coins = Coins();
    Win(1);
    auto expectClaimed = [&] {
        EXPECT_FALSE(ui::PopUp::IsPopUpShowing());
        EXPECT_EQ(Card(0).progressCount->text, "0/2");
        EXPECT_EQ(Coins(), coins + 100);
    };
    expectClaimed();
    // The same check inside the first phone's app, since the helpers read whichever app is
    // current.
    phone.App()(expectClaimed);
}

TEST_F(ArenaStory, AClaimThatFailedIsMadeAgainAtTheNextVisit) {
    Open();
    int coins = Coins();
    phone.Web().On("POST", "*/redeemRewards*", {.status = 404});
    Win(1);
    phone.Tap("‹");
    phone.Web().On("POST", "*/redeemRewards*", [this](const WebRequest& claim) { return phone.PassOn(claim); });
    // No further win is noted here, so opening the arena must itself repeat the claim that failed.
    phone.Tap(ArenaButton);
    phone.WaitForText("0/2");
    EXPECT_EQ(Coins(), coins + 100);
}

}

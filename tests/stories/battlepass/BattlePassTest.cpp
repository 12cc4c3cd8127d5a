/*
 * Plays the battle pass through on a simulated phone with its own backend: claiming milestones,
 * paying for skips, buying the pass and living through the end of a season. A test usually
 * launches with a number of points, opens the pass, taps what a player would tap and then compares
 * coins, milestone states, requests and analytics lines. The helpers reach into the registered
 * panel for its track, so they need the pass to have been opened. Slow, lost or failing answers
 * are made by holding or replacing single web requests, and the transition lock shows whether the
 * screen is free again.
 */
#include "engine/device/Device.h"
#include "game/battlepass/BattlePassPanel.h"
#include "game/battlepass/purchase/PassSale.h"
#include "game/battlepass/track/MilestoneHandler.h"
#include "game/bi/FakeStrellBi.h"
#include "game/challenges/screens/QuestHooks.h"
#include "game/challenges/screens/rewards/SeasonReward.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/launchpad/events/select/EventModeSelectCard.h"
#include "game/launchpad/events/select/EventModeSelectInfo.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/stories/battlepass/PassTest.h"

using namespace battlepass;
using namespace testing;
using enum MilestoneStates;
using shop::PurchaseFailureReason;

namespace {

class BattlePass : public PassTest {
protected:
    static MilestoneHandler& Track() {
        return *PanelManager::GetRegisteredPanel<BattlePassPanel>(PanelType::BattlePassPanel)->milestoneHandler;
    }
    // Milestones are numbered from 1 and grid items from 0, so Stop(1) reads item 0. The item must
    // be in view, because the result of ShownItem is used unchecked; scroll there with MoveTo
    // first.
    static MilestoneContainer& Stop(int number) {
        return *Track().loopGridView->ShownItem(number - 1)->Get<MilestoneContainer>();
    }
    // The free state comes first and the premium state second, the order in which the expected
    // pairs are written.
    static auto States(int number) {
        return std::pair(Stop(number).freeMilestoneUI->MilestoneState(),
                         Stop(number).premiumMilestoneUI->MilestoneState());
    }
    static Vec2 ClaimButton(const engine::Ref<MilestoneUIBase>& cell) { return MiddleOf(cell->claimButtonParent); }
    static bool IsLocked() { return !*BattlePassPanel::IsTransitionAllowed; }

    // Starts from the content file at each call, so changes do not add up over several calls. The
    // season is put back into the plan after change has run; a "season" set on the plan itself
    // would be overwritten.
    void ChangeSeason(const std::function<void(Json& plan, Json& season)>& change) {
        phone.Server()([&](backend::Backend& backend) {
            Json plan = backend::Backend::ReadContent("backend/Seasons.json"), season = plan["season"];
            change(plan, season);
            backend.Get<backend::Seasons>().Replace(plan.Set("season", season));
        });
    }
    // The lock opens before the screen has settled, hence the extra half second after the wait.
    void Collect() {
        phone.Tap("Collect");
        phone.WaitFor("the claim's end", [] { return !IsLocked(); });
        phone.Run(0.5);
    }
    /// The battle pass's analytics that have this in them.
    std::vector<std::string> Sent(const std::string& part) {
        auto lines = analytics->Sent();
        std::erase_if(lines, [&](auto& line) {
            return !engine::Contains(line, "str_field5=season_milestone_view") || !engine::Contains(line, part);
        });
        return lines;
    }

    // Set up with the fixture, before the test body launches the app, so that lines sent during
    // the launch are caught too.
    decltype(FakeStrellBi::Use()) analytics = FakeStrellBi::Use();
};

}

TEST_F(BattlePass, AMilestoneIsClaimedOnceAndItsRewardArrives) {
    Launch(120);
    // Taken before the claim, as the base for the 50 coins expected after it.
    int coins = Coins();
    OpenPass();
    EXPECT_FALSE(challenges::ToastManager::Instance()->uiTrigger);
    // The space after "int_field2=2" keeps longer numbers such as 20 from matching.
    EXPECT_THAT(Sent("=view_open"), ElementsAre(AllOf(HasSubstr("str_field6=True"), HasSubstr("int_field1=-1"),
                                                      HasSubstr("int_field2=2 "), HasSubstr("int_field3=20"))));
    Vec2 claim = ClaimButton(Stop(1).freeMilestoneUI);
    // Both fingers land on the same button, eight units apart; the single redeemRewards call below
    // proves that the second one is ignored.
    phone.TapWithTwoFingers(claim, claim + Vec2(8, 0));
    phone.WaitForButton("Collect");
    // The lock outlasts the server's answer and is held until the reward has been collected.
    EXPECT_TRUE(IsLocked());
    ExpectNoScreenFaults("pass-reward");
    Collect();
    EXPECT_EQ(phone.CountCalls("redeemRewards"), 1);
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_THAT(Sent("=claim_milestone_reward"), ElementsAre(HasSubstr("str_field15=False")));

    Leave();
    phone.WaitForText(ToText(coins + 50));
    // The claim must outlive the app. With 120 points the milestones at 50 and 100 are both
    // reached, so the second still waits to be claimed.
    phone.Restart();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    OpenPass();
    EXPECT_EQ(States(1), std::pair(Claimed, UnlockedButPremiumLocked));
    EXPECT_EQ(States(2), std::pair(UnlockedReadyToClaim, UnlockedButPremiumLocked));
}

TEST_F(BattlePass, AClaimedBoostRunsOnTheProfile) {
    Launch(300);
    OpenPass();
    phone.TapAt(ClaimButton(Stop(4).freeMilestoneUI));
    phone.Run(1);
    Leave();
    phone.Tap("Profile");
    phone.Run(1);
    // Only the minutes are compared, as the seconds depend on how long the way to the profile
    // took.
    EXPECT_THAT(ShownTexts(), Contains(AllOf(StartsWith("Boost Ends In"), HasSubstr("29m"))));
}

TEST_F(BattlePass, TheTrackOpensWhereThePlayerStands) {
    // A null progress stands for a finished track, where no SKIP is offered and no price is read.
    // inView is a milestone number counted from 1.
    struct Case {
        const char* name;
        int points;
        bool hasPass;
        const char *progress, *price;
        int inView;
    };
    Launch();
    // At 730 points the bar reads 30/150: the last milestone lies at 700, the next at 850, and the
    // 120 missing points cost 360 coins, three apiece. At 2799 one point is missing, so the price
    // is 3; at 2800 the track is complete.
    for (Case c : {Case{"start", 0, false, "0/50", "150", 1},
                   {"middle", 730, false, "30/150", "360", 7},
                   {"end", 9000, false, nullptr, nullptr, 20},
                   {"middle-premium", 730, true, "30/150", "360", 9},
                   {"last", 2799, true, "199/200", "3", 20},
                   {"end-premium", 2800, true, nullptr, nullptr, 20}}) {
        SCOPED_TRACE(c.name);
        Push([&](Record& record) {
            record.totalCp = c.points;
            record.BattlePassStatus = c.hasPass;
            // The claims have gaps and differ between the free and the premium row, which is why
            // the same 730 points lead to milestone 7 without the pass and to 9 with it.
            if (c.points > 0) record.ClaimedMilestoneData = {{1, 2, 3, 4, 5, 6, 7, 17, 18}, {7, 17}};
        });
        OpenPass();
        EXPECT_TRUE(Track().loopGridView->ShownItem(c.inView - 1));
        EXPECT_EQ(phone.Shows("GET PASS"), !c.hasPass);
        EXPECT_EQ(phone.Shows("SKIP"), c.progress != nullptr);
        if (c.progress) {
            EXPECT_TRUE(phone.Shows(c.progress) && CanBeReached(ButtonReading("SKIP")));
            EXPECT_EQ(Track().horizontalProgressionBar->nextMilestoneCostText->text, c.price);
        }
        ExpectNoScreenFaults(std::string("pass-") + c.name);
        Leave();
    }
}

// The pass is opened at full length first, so the second opening has to shorten a track that was
// already built. The premium list alone is cut, and the track follows it down to 3.
TEST_F(BattlePass, ASeasonWithFewerRewardsHasAShorterTrack) {
    Launch(9000);
    OpenPass();
    Leave();
    Flow().PremiumMilestoneData.resize(3);
    OpenPass();
    EXPECT_EQ(Track().loopGridView->Count(), 3);
    ExpectNoScreenFaults("pass-short");
}

TEST_F(BattlePass, LongNamesMillionsAndMissingRewardsFit) {
    ChangeSeason([](Json& plan, Json& season) {
        plan.Set("names", Json::Array{"The Grand Midsummer Championship of the Seven Harbours"});
        // Milestone n needs n million points. The doubled braces are fmt's way of writing a
        // literal brace; the single pairs take the four arguments in order.
        auto stop = [](int number, const char* tier, const char* type) {
            return Json::Parse(
                fmt::format(R"({{"milestone": {}, "requiredCPPoints": {}, "rewardsTier": "{}", "rewardsList":
                [{{"dailyRewardType": "{}", "Amount": 2500000, "currencyType": "COINS"}}]}})",
                            number, number * 1'000'000, tier, type));
        };
        // Milestone 1 has no regular entry and milestone 2 has a premium entry of type NoReward;
        // both ways of lacking a reward must end in the same state.
        season.Set("rewardsDashboard",
                   Json::Array{stop(1, "premium", "VirtualCurrency"), stop(2, "regular", "VirtualCurrency"),
                               stop(2, "premium", "NoReward"), stop(3, "regular", "DepositCurrency"),
                               stop(3, "premium", "VirtualCurrency")});
    });
    auto cloud = FakeCloudPlatform::Use();
    Launch(2'250'000);
    OpenPass();
    // With 2,250,000 points the milestones at one and two million are reached and the one at three
    // million is not, so its two rewards are plainly Locked.
    EXPECT_EQ(States(1), std::pair(NoReward, UnlockedButPremiumLocked));
    EXPECT_EQ(States(2), std::pair(UnlockedReadyToClaim, NoReward));
    EXPECT_EQ(States(3), std::pair(Locked, Locked));
    EXPECT_FALSE(Stop(2).premiumMilestoneUI->lockParent->ActiveSelf());
    ExpectNoScreenFaults("pass-millions");
    // With the flow switched off, an unaffordable skip shows a disabled CONFIRM. Switched on,
    // CONFIRM can be tapped and leads to a popup, and in neither case does a skip request go out.
    cloud->settings.active["enable_insufficiency_flow"] = "false";
    phone.Tap("SKIP");
    ExpectNoScreenFaults("pass-skip-too-dear");
    EXPECT_FALSE(ButtonReading("CONFIRM")->interactable);

    phone.PressBack();
    cloud->settings.active["enable_insufficiency_flow"] = "true";
    phone.Tap("SKIP");
    phone.Tap("CONFIRM");
    phone.Run(1);
    EXPECT_TRUE(PopUp::IsPopUpShowing());
    EXPECT_THAT(Sent("=insufficient_balance"), SizeIs(1));
    EXPECT_EQ(phone.CountCalls("skipMilestoneLevel"), 0);
}

TEST_F(BattlePass, AClaimThatFailsCanBeMadeAgain) {
    Launch(60);
    OpenPass();
    // Without a connection the claim stops before a request is sent, hence the count of 0.
    Device::Current->reachability = Reachability::NotReachable;
    phone.Tap("CLAIM");
    phone.WaitForText("No Connection");
    EXPECT_EQ(phone.CountCalls("redeemRewards"), 0);
    Device::Current->reachability = Reachability::LocalNetwork;
    phone.Tap("Retry");

    // Here the request does go out and fails. The milestone must return to its claimable state and
    // the lock must open, or the claim could not be repeated.
    phone.Web().On("POST", "redeemRewards", {.status = 500, .body = "rubbish"});
    phone.Tap("CLAIM");
    phone.Run(1);
    EXPECT_EQ(States(1).first, UnlockedReadyToClaim);
    EXPECT_FALSE(IsLocked());
    Leave();
}

TEST_F(BattlePass, ASlowClaimStaysWithItsMilestoneWhileTheTrackScrolls) {
    Launch(2000, true);
    OpenPass();
    Track().loopGridView->MoveTo(0);
    phone.Run(0.1);
    // Holding the answer keeps the claim pending while the track scrolls to item 12 and back. The
    // milestone already reads Claimed during that time.
    phone.Web().Hold();
    phone.TapAt(ClaimButton(Stop(1).premiumMilestoneUI));
    for (int index : {12, 0}) Track().loopGridView->MoveTo(index);
    EXPECT_EQ(States(1), std::pair(UnlockedReadyToClaim, Claimed));
    Track().loopGridView->MoveTo(13);
    // While the claim is pending neither the skip nor the back button may do anything: no CONFIRM
    // appears and the pass stays on top.
    phone.Tap("SKIP");
    phone.PressBack();
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("CONFIRM"));
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::BattlePassPanel);

    phone.Web().Release();
    phone.WaitForButton("Collect");
    phone.WaitForText("200");
    Collect();
    EXPECT_THAT(Flow().currentUserChallengeData->ClaimedMilestoneData->PremiumMilestoneData, ElementsAre(1));
    // The claim was answered while the track stood elsewhere, so a milestone now in view must have
    // kept its own state.
    EXPECT_EQ(States(15), std::pair(UnlockedReadyToClaim, UnlockedReadyToClaim));

    // A chest switches the screen off and on again.
    for (bool active : {false, true}) PanelManager::LastShownPanel()->Owner().SetActive(active);
    phone.Run(0.1);
    EXPECT_TRUE(phone.Shows("CLAIM"));
}

TEST_F(BattlePass, ASlowClaimDoesNotCoverTheMatchToWhichHeHasGone) {
    Launch(120);
    OpenPass();
    // Only this request is held, so those the match needs still get through.
    phone.Web().Hold("redeemRewards");
    phone.TapAt(ClaimButton(Stop(1).freeMilestoneUI));
    phone.Tap("‹");
    phone.Tap("QUICK PLAY");
    WaitForCourt(phone);
    phone.Web().Release();
    // The lock opens when the late answer has been dealt with. The second after it gives a reward
    // screen time to appear, which it must not do over the match.
    phone.WaitFor("the claim's end", [] { return !IsLocked(); });
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("Collect"));
}

TEST_F(BattlePass, WhoHasPaidForASkipNeedNotWaitForItsAnswer) {
    Launch(60);
    OpenPass();
    // Only the skip itself is held. The dialog must close and SKIP return before the answer is
    // there; the bar moves once it has come.
    phone.Web().Hold("skipMilestoneLevel");
    phone.Tap("SKIP");
    phone.Tap("CONFIRM");
    phone.WaitForButton("SKIP");
    phone.Web().Release();
    phone.WaitForText("0/100");
}

TEST_F(BattlePass, ASkipIsPaidOnceAndMovesTheBar) {
    Launch(60);
    int coins = Coins();
    OpenPass();
    phone.Tap("SKIP");
    ExpectNoScreenFaults("pass-skip");
    // Here every request is held, and the dialog stays open and locked: neither the second finger
    // nor the back button gets through.
    phone.Web().Hold();
    Vec2 confirm = phone.WaitForButton("CONFIRM");
    phone.TapWithTwoFingers(confirm, confirm + Vec2(8, 0));
    phone.PressBack();
    phone.Run(1);
    EXPECT_TRUE(phone.Shows("CONFIRM") && IsLocked());
    SavePictureIfAsked("pass-skip-waiting");
    phone.Web().Release();
    phone.WaitForText("0/100");
    // Taps once more where CONFIRM was. The bar has already moved, so this must not buy another
    // skip; the call count of 1 and the single payment check it.
    phone.TapAt(confirm);
    phone.WaitForButton("SKIP");
    EXPECT_EQ(phone.CountCalls("skipMilestoneLevel"), 1);
    // From 60 points to the milestone at 100 there are 40 missing, at three coins each 120.
    // Analytics carries the same 40 and 120.
    EXPECT_EQ(Coins(), coins - 120);
    EXPECT_EQ(States(2).first, UnlockedReadyToClaim);
    EXPECT_THAT(Sent("str_field0=CONFIRM"),
                ElementsAre(AllOf(HasSubstr("int_field1=2 "), HasSubstr("int_field4=40"), HasSubstr("float_field0=120"),
                                  HasSubstr("str_field10=COINS"), Not(HasSubstr("int_field15")))));

    // An error status, an empty object and a body that is no JSON: only the first brings up a
    // message to confirm and only one failure is reported, but none of them may move the points
    // from 100.
    for (WebResponse answer :
         {WebResponse{.status = 500}, {.status = 200, .body = "{}"}, {.status = 200, .body = "<"}}) {
        phone.Web().On("POST", "skipMilestoneLevel", answer);
        phone.Tap("SKIP");
        phone.Tap("CONFIRM");
        if (answer.status == 500) phone.Tap("Ok");
        phone.WaitForButton("SKIP");
        EXPECT_EQ(Flow().GetCurrentCpPoints(), 100);
    }
    EXPECT_THAT(Sent("str_field1=failed"), SizeIs(1));
}

TEST_F(BattlePass, ASkipWhoseAnswerIsLostCountsAtTheNextLook) {
    Launch(60);
    int coins = Coins();
    OpenPass();
    // The server carries out the skip, but its reply is dropped and the phone is told 504. The
    // coins are therefore spent while the screen knows nothing of the new points until the pass is
    // opened again.
    phone.Web().On("POST", "skipMilestoneLevel", [this](const WebRequest& request) {
        phone.PassOn(request);
        return WebResponse{.status = 504};
    });
    phone.Tap("SKIP");
    phone.Tap("CONFIRM");
    phone.Run(1);
    EXPECT_FALSE(PopUp::IsPopUpShowing()) << "its news has come";
    ASSERT_EQ(Coins(), coins - 120);
    phone.PressBack();
    phone.Run(2);
    OpenPass();
    phone.WaitForText("0/100");
}

TEST_F(BattlePass, ThePassIsBoughtFromALockedRewardAndOpensIt) {
    auto store = UseStore();
    store->catalogue["season_pass"] = {Decimal::Parse("5.50"), "EUR", "5.50 EUR"};
    Launch(60);
    OpenPass();
    phone.TapAt(MiddleOf(Stop(1).premiumMilestoneUI));
    ExpectNoScreenFaults("pass-buy");
    phone.Tap("?");
    ExpectNoScreenFaults("pass-buy-info");
    phone.Tap("GOT IT");
    // The first attempt is cancelled and must leave the offer open, so that the same button can be
    // tapped again. That is why two purchases are started but just one success is reported.
    store->purchaseFailure = PurchaseFailureReason::UserCancelled;
    phone.Tap("Unlock for 5.50 EUR");
    store->purchaseFailure.reset();
    phone.Tap("Unlock for 5.50 EUR");
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    ExpectNoScreenFaults("pass-bought");
    EXPECT_THAT(store->started, ElementsAre("season_pass", "season_pass"));
    EXPECT_THAT(store->pending, IsEmpty());
    EXPECT_THAT(sources, ElementsAre("season_milestone_view_user_initiation"));
    phone.Tap("OK");
    phone.WaitForButton("SKIP");
    EXPECT_FALSE(phone.Shows("GET PASS"));
    EXPECT_THAT(Sent("str_field1=info"), ElementsAre(Not(HasSubstr("str_field7"))));
    // The source milestone_reward_card comes from opening the offer by tapping a locked reward
    // rather than GET PASS.
    EXPECT_THAT(Sent("str_field1=success"),
                ElementsAre(AllOf(HasSubstr("str_field3=milestone_reward_card"), HasSubstr("str_field7=shop-"),
                                  HasSubstr("str_field10=EUR"), HasSubstr("int_field1=1 "))));
    // Read after the purchase, so the 200 coins are the premium reward alone.
    int coins = Coins();
    phone.TapAt(ClaimButton(Stop(1).premiumMilestoneUI));
    Collect();
    EXPECT_EQ(Coins(), coins + 200);
}

TEST_F(BattlePass, WithoutAStoreThePurchaseFailsAndEveryWayOutFreesTheScreen) {
    // Without a store the price on the button is looked for as plain 4.99, with no currency sign.
    UseStore()->initializationFailure = shop::InitializationFailureReason::AppNotKnown;
    Launch();
    OpenPass();
    phone.Tap("GET PASS");
    phone.WaitForButton("?");
    // Three ways out are tried in turn: the back button, the cross and a failed purchase. Finding
    // GET PASS again each time shows that the one before released the screen.
    phone.PressBack();
    phone.Tap("GET PASS");
    phone.Tap("×");
    phone.Tap("GET PASS");
    phone.Tap("Unlock for 4.99");
    phone.WaitForText("TRANSACTION\nFAILED");
    ExpectNoScreenFaults("pass-not-bought");
    phone.PressBack();
    phone.WaitForButton("GET PASS");
    EXPECT_FALSE(Flow().IsPremiumMember() || IsLocked() || LoadingScreen::IsLoadingActive());

    // With no shop items left there is nothing to sell, so GET PASS must neither open the offer
    // nor leave the lock behind.
    gameContent::StaticDataUseCase::Instance()->shopItems.clear();
    gameContent::StaticDataUseCase::Instance()->GetValidIapShopItem(true);
    phone.Tap("GET PASS");
    EXPECT_FALSE(phone.Shows("?") || IsLocked());
}

TEST_F(BattlePass, AQuestOrALiveOfferOpensThePassesOfferToo) {
    auto store = UseStore();
    Launch();
    // Asked for twice, the offer may open only once: after a single OK the home page must be in
    // reach again.
    for (int taps = 0; taps < 2; ++taps) (*challenges::QuestHooks::OnBattlePassBuyPopupWanted)("challenge_card", -1);
    store->purchaseFailure = PurchaseFailureReason::PaymentDeclined;
    phone.Tap("Unlock for $4.99");
    phone.Tap("OK");
    phone.WaitForButton("Events");
    phone.Run(0.5);

    // Works on a copy, so that the message id does not end up on the shared shop item.
    auto item = std::make_shared<gameContent::ShopItemDto>(*gameContent::StaticDataUseCase::Instance()->shopItems[0]);
    item->KinoaMessageId = "m1";
    Subscription offer = PassSale::LiveOfferItem->Add([&] { return item; });
    std::vector<bool> answers;
    // Every call of the callback is recorded, so the check for a lone true also rules out a second
    // answer.
    PassSale::ShowBattlePassBuyPopup("kinoaPopup", -1, nullptr, [&](bool accepted) { answers.push_back(accepted); });
    phone.Tap("Unlock for $4.99");
    (*PassSale::OnShopItemPurchaseResponseEvent)(200);
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    EXPECT_THAT(answers, ElementsAre(true));
    // The only purchase the store has seen is the declined one; the live offer was settled by the
    // response event.
    EXPECT_THAT(store->started, SizeIs(1));
}

TEST_F(BattlePass, AnotherOffersPurchaseIsNotTakenForThePass) {
    auto store = UseStore();
    Launch();
    (*challenges::QuestHooks::OnBattlePassBuyPopupWanted)("challenge_card", -1);
    // The offer is open but nothing has been bought from it, so a successful response arriving now
    // belongs to someone else and must not be shown as a success.
    phone.WaitForButton("Unlock for $4.99");
    (*PassSale::OnShopItemPurchaseResponseEvent)(200);
    phone.Run(0.5);
    EXPECT_FALSE(phone.Shows("PURCHASE\nSUCCESSFUL"));
    phone.Tap("×");
    phone.WaitForButton("Events");
}

TEST_F(BattlePass, ItLeadsToEventsAndQuestsAndComesBack) {
    Launch(60);
    OpenPass();
    for (auto [button, panel] :
         {std::pair("Events", PanelType::EventModeSelectPanel), {"Quests", PanelType::ChallengeLobbyPanel}}) {
        phone.Tap(button);
        phone.WaitForPanel(panel);
        phone.Run(1);
        EXPECT_FALSE(phone.Shows("SKIP"));
        EXPECT_THAT(Sent(std::string("str_field1=") + button), SizeIs(1));
        phone.PressBack();
        phone.WaitForButton("SKIP");
    }
    phone.Tap("‹");
    phone.Tap("News");
    phone.Tap("See the season");
    // The pass can also be reached through the news, and Leave must get home from there as well.
    // uiTrigger, false while the pass was open, is then true again.
    phone.WaitForButton("SKIP");
    ExpectNoScreenFaults("pass-from-news");
    Leave();
    EXPECT_TRUE(challenges::ToastManager::Instance()->uiTrigger);

    // Left before it has said that it is ready.
    phone.WaitForButton("News");
    phone.TapAt(MiddleOf(LabelReading(Flow().GetSeasonTitle())));
    phone.Tap("‹");
    phone.Run(1);
    // The hasty exit must not leave anything behind that would hinder the next opening.
    OpenPass();
    Leave();
    phone.WaitForButton("News");
}

TEST_F(BattlePass, AMatchChosenFromItMovesTheBar) {
    ShortenMatches(phone);
    // 48 points are two short of the first milestone at 50. The final 2/50 means 52 points, so the
    // match brought 4 and made the reward claimable.
    Launch(48);
    OpenPass();
    phone.Tap("Events");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.Run(1);
    auto list = PanelManager::GetRegisteredPanel<launchpad::EventModeSelectPanel>(PanelType::EventModeSelectPanel);
    phone.TapAt(
        MiddleOf(list->eventInfo->loopGridView->ShownItem(0)->Get<launchpad::EventModeSelectCard>()->playButton));
    WaitForCourt(phone);
    PlayBadly();
    phone.WaitFor("the result", [&] { return phone.Shows("HOME"); }, 300);
    phone.Tap("HOME");
    phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
    phone.WaitForButton("‹");
    Leave();
    OpenPass();
    EXPECT_TRUE(phone.Shows("2/50") && phone.Shows("CLAIM"));
}

TEST_F(BattlePass, TheSeasonsEndSendsThePlayerHomeWithoutAnOfferOfItsPass) {
    int64_t now = TimeUtility::GetServerTime();
    ChangeSeason([&](Json& plan, Json& season) {
        // The season began 1000 seconds ago and lasts 1040, so it ends about 40 seconds from now,
        // within the 45 allowed for the wait below. The purchase offer is open when that happens
        // and has to give way.
        plan.Set("firstStart", now - 1000);
        season.Set("duration", 1040);
    });
    Launch(60);
    OpenPass();
    phone.Tap("GET PASS");
    phone.WaitFor("the end", [&] { return phone.Shows("Season Has Ended"); }, 45);
    ExpectNoScreenFaults("pass-season-ends");
    phone.Tap("Go to Home");
    phone.WaitForButton("News");
    // The season is over, but rewards already earned can still be claimed.
    phone.TapAt(MiddleOf(LabelReading("Collect your rewards")));
    phone.WaitForButton("CLAIM");
    ExpectNoScreenFaults("pass-season-over");
    phone.Tap("CLAIM");
    Collect();
}

TEST_F(BattlePass, WhatWasLeftUnclaimedIsPaidWhenTheNextSeasonBegins) {
    Launch(200);
    // Marks the first milestone as claimed, so that only the remaining ones are paid out.
    Push([](Record& record) { record.ClaimedMilestoneData->RegularMilestoneData = {1}; });
    int coins = Coins();
    ChangeSeason([](Json& plan, Json&) {
        // Moving the start back by one whole period puts the present moment in the next season
        // without touching a clock.
        plan.Set("firstStart", FromJson<int64_t>(plan["firstStart"]) - FromJson<int64_t>(plan["period"]));
    });
    // Two looks follow the change, yet the coins must rise by 100 just once.
    for (int looks = 0; looks < 2; ++looks) Push([](Record&) {});
    EXPECT_EQ(Coins(), coins + 100);
}

TEST_F(BattlePass, ASkipIsNotPaidAtTheNextSeasonsPrice) {
    int64_t now = TimeUtility::GetServerTime();
    ChangeSeason([&](Json& plan, Json& season) {
        // The season ended 100 seconds ago, and the next starts at now - 1000 + 87400, which is
        // 86400 seconds or exactly one day ahead. The jump of one day below therefore lands in it
        // while the old CONFIRM is still open.
        plan.Set("firstStart", now - 1000).Set("period", 87400);
        season.Set("duration", 900);
    });
    Launch(60);
    phone.TapAt(MiddleOf(LabelReading("Collect your rewards")));
    phone.Tap("SKIP");
    Vec2 confirm = phone.WaitForButton("CONFIRM");

    phone.App().Focus(false), phone.App().Pause(true);
    // Phone and server each have their own clock, and both must move or they would disagree about
    // the season. The cast gives the two list elements one common type.
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()}) app->clock.utc += std::chrono::days(1);
    phone.App().Pause(false), phone.App().Focus(true);
    phone.WaitForText("0/50");
    // Read after the change of season, so that a payout made at the turn is not mistaken for the
    // price of a skip.
    int coins = Coins();
    phone.TapAt(confirm);
    phone.Tap("Ok");
    EXPECT_EQ(Coins(), coins);
}

TEST_F(BattlePass, ATileClaimsOnceAndTakesAFailureBack) {
    Launch(120);
    Page page = MakePage("Tiles", {.order = SortingOrder::Overlay + 1});
    SceneObject& row = Row(page.body);
    int answers = 0;
    auto tile = [&](int index, bool isRedeemed, bool isClaimable, gameContent::GiftBoxType box) {
        auto data = Flow().FreeMilestoneData[index];
        data.giftbox = box;
        // The data is a copy, so adding a second reward leaves the season as it is. The finished
        // tile then shows two views, while the gift box of the last one reduces its two rewards to
        // one.
        if (!isClaimable) data.rewardsList.push_back(Flow().PremiumMilestoneData[0].rewardsList[0]);
        auto made = challenges::SeasonReward::Make(row);
        // Set before Initialize; it is what makes the claimed tile fade to half opacity at the
        // end.
        made->useAlphaOnMilestoneComplete = true;
        made->Initialize(
            data, isRedeemed, isClaimable, isClaimable, isClaimable, index == 0, index == 2, [&] { ++answers; },
            nullptr);
        return made;
    };
    using enum gameContent::GiftBoxType;
    auto done = tile(0, true, false, none), open = tile(1, false, true, none), last = tile(2, false, false, gold);
    ExpectNoScreenFaults("season-tiles");
    EXPECT_EQ(done->rewardViews.size(), 2);
    EXPECT_EQ(last->rewardViews.size(), 1);
    EXPECT_FALSE(last->slider->Owner().ActiveSelf());

    bool broken = true;
    phone.Web().On("POST", "redeemRewards", [&](const WebRequest& request) {
        // Only the first request fails; from the second on the server answers.
        return std::exchange(broken, false) ? WebResponse{.status = 500} : phone.PassOn(request);
    });
    phone.Tap("CLAIM");
    // The callback also runs after a failure, so the count reaches 1 here and 2 after the
    // successful claim.
    phone.WaitFor("the failure", [&] { return answers == 1; });
    EXPECT_EQ(Flow().currentUserChallengeData->lastRedeemedMilestone, 0);
    Vec2 claim = phone.WaitForButton("CLAIM");
    phone.TapWithTwoFingers(claim, claim + Vec2(8, 0));
    phone.Tap("Collect");
    phone.WaitFor("the collection", [&] { return answers == 2; });
    // One failed call and one successful one; the second finger has added none.
    EXPECT_EQ(phone.CountCalls("redeemRewards"), 2);
    EXPECT_FALSE(open->IsClaimable());
    EXPECT_EQ(open->canvasGroup->alpha, 0.5f);
}

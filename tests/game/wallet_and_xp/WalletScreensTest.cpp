/*
 * Drives the booster cards, the ticket bar and its tooltip, the fee breakup and the ticket info by
 * taps on their texts or by direct calls, and checks labels, requests and stored state. Remote
 * settings and held amounts go in before the widget that reads them is made or shown, and server
 * answers before the tap or wait that needs them. Time passes through app.Run, which lets answers
 * arrive and countdowns run down.
 */
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/boosters/Booster.h"
#include "game/wallet_and_xp/energy/EnergyService.h"
#include "game/wallet_and_xp/energy/EnergyTicketTooltip.h"
#include "game/wallet_and_xp/fees/RealCurrencyHandler.h"
#include "game/wallet_and_xp/fees/VirtualCurrencyHandler.h"
#include "game/wallet_and_xp/screens/DeductionBreakupPopup.h"
#include "game/wallet_and_xp/screens/TicketInfoPopUp.h"
#include "tests/game/wallet_and_xp/WalletFixture.h"

namespace wallet_and_xp {
namespace {

using gameContent::RewardType;

class Boosters : public WalletFixture {
protected:
    // The coins held match their price exactly while the tickets are one short of theirs, 2
    // against 3, so one card can be bought and the other is refused. The settings come before Make
    // so that the cards find their prices.
    Boosters() {
        SetRemote("BOOSTER_DURATION", "20");
        SetRemote("BOOSTER_MULTIPLIER", "2");
        SetRemote("XP_MULTIPLIER_PRICE", R"({"currencyType": "COINS", "amount": 1500000})");
        SetRemote("COIN_MULTIPLIER_PRICE", R"({"currencyType": "TICKETS", "amount": 3})");
        xp = Booster::Make(page.body, RewardType::XPMultiplier);
        coins = Booster::Make(page.body, RewardType::VirtualCurrencyMultiplier);
        Hold("COINS", 1500000), Hold("TICKETS", 2);
        Serve("/wallet/users/42/apps/*/purchaseReward?platform=Android", "{}");
    }

    // Seconds until the saved XP boost ends, below zero when none is running.
    static int64_t Left() { return StoredBoost::Of(RewardType::XPMultiplier).End() - Now(); }
    // Takes the card through being hidden and shown again, as leaving and reopening its screen
    // would.
    void ShowAgain() { xp->Owner().SetActive(false), xp->Owner().SetActive(true); }

    Page page = MakePage("Boosters", {.title = "Boosters"});
    engine::Ref<Booster> xp, coins;
};

TEST_F(Boosters, ABoostRunsForItsTimeAndCanThenBeBoughtAgain) {
    for (int purchase = 0; purchase < 2; ++purchase) {
        Tap("1500000");
        EXPECT_NEAR(Left(), 20, 1);
        ExpectNoScreenFaults("boosters");
        EXPECT_FALSE(xp->m_buttonLoading->IsInteractable());
        // One second more than the 20 of BOOSTER_DURATION, so the second round meets a card that
        // is for sale again and no boost is left after the last.
        app.Run(21);
    }
    Json request = Json::Parse(app.web.requests.front().body);
    EXPECT_EQ(request["rewardToPurchase"]["dailyRewardType"].AsText(), "XPMultiplier");
    EXPECT_EQ(request["rewardToSpend"]["amount"].AsInt(), 1500000);
    EXPECT_EQ(ReaderWriter::GetInt("XPMultiReady"), 0);
}

TEST_F(Boosters, WhatWasPaidIsKeptWhenTheCardWasPutAwayMeanwhile) {
    // Keeps the answer back, so the card is hidden and shown while the purchase is still under
    // way. The button has to stay locked then, or the same boost could be ordered twice.
    app.web.Hold();
    Tap("1500000");
    ShowAgain();
    EXPECT_FALSE(xp->m_buttonLoading->IsInteractable());
    // The answer now reaches an inactive card; the boost must still be found when the card is
    // shown next.
    xp->Owner().SetActive(false);
    app.web.Release();
    app.Run(0.1);
    xp->Owner().SetActive(true);
    EXPECT_THAT(xp->m_price->text, StartsWith("Boost Ends In"));
}

TEST_F(Boosters, TooLittleAndARefusalAreExplainedAndBuyNothing) {
    EXPECT_THAT(xp->m_price->text, HasSubstr(Booster::VIRTUALCOIN));
    EXPECT_THAT(coins->m_price->text, HasSubstr(Booster::TICKET));
    // With 2 tickets against a price of 3 the purchase ends on the phone: an event and a message,
    // but no request.
    Tap("3");
    EXPECT_THAT(app.web.requests, IsEmpty());
    EXPECT_THAT(analytics->Sent().back(), HasSubstr("str_field1=low_balance"));
    EXPECT_TRUE(LabelReading("Not Enough Tickets"));
    Tap("Okay");

    // From here the server refuses. The popup joins its detail and the status code, no boost is
    // saved and the button is free for another try.
    Serve("/purchaseReward", R"({"detail": "Sold out."})", 400);
    Tap("1500000");
    EXPECT_TRUE(LabelReading("Sold out. 400"));
    EXPECT_LT(Left(), 0);
    EXPECT_TRUE(xp->m_buttonLoading->IsInteractable());
}

TEST_F(Boosters, TheDailyWindowAddsItsRestOnce) {
    Tap("1500000");
    int64_t bought = Left();
    // Began 40 seconds ago and lasts 100, so 60 remain and are added to the bought time. The card
    // is shown twice because a second showing must not add them again, which would make 120.
    SetRemote("DAILY_XP_ACTIVE_BOOSTER", Fill(R"({{"startTime": {0}, "duration": 100}})", Now() - 40));
    ShowAgain(), ShowAgain();
    EXPECT_EQ(Left(), bought + 60);
    // Saving a wallet with empty boosts must not wipe the time that came from the daily window.
    UserWalletUseCase::Instance()->SaveToWallet({.boosts = Boosts()});
    EXPECT_EQ(Left(), bought + 60) << "of this one the server knows nothing";
}

using WalletScreens = WalletFixture;

TEST_F(WalletScreens, TheTicketBarIsFullWhenTheTicketComesAndThenAsksForIt) {
    SetRemote("energy_regen_tip_data", R"({"generalInfo": "<bold>Tickets</bold> let you enter events.",
        "capacityInfo": "They refill up to {0}.", "toolTips": ["One every {0}.", "Win more."], "timeInfo": "Next in {0}"})");
    Held().SetVirtualWallet({3, 5, "TICKETS"}, true);
    // The next ticket is due in 12 seconds at one per 30, so 18 of 30 have passed and the bar
    // starts at 18 / 30 = 0.6.
    EnergyService::Instance()->SetRegenInfo(EnergyRegenInfo{Now() + 12, 30});
    Page page = MakePage("Header");
    SceneObject& counter = FixSize(Column(page.header), {260, -1});
    SceneObject& pill = *Pill(counter, "<sprite=ticket> 3/5")->Owner().Parent();
    auto bar = EnergyTicketProgress::Make(counter);
    auto tooltip = EnergyTicketTooltip::Make(pill, bar, 0);
    bar->BeginRecharge();
    EXPECT_FLOAT_EQ(bar->energyProgressSlider->Value(), 0.6f);
    tooltip->Show(30, 5);
    ExpectNoScreenFaults("ticket-tooltip");
    EXPECT_EQ(tooltip->DescriptionText->text, "<b>Tickets</b> let you enter events.\n\nThey refill up to 5.");
    EXPECT_EQ(tooltip->TipsText->text, "One every 30 sec.\nWin more.");
    EXPECT_THAT(ShownTexts(), testing::Contains(StartsWith("Next in 00m")));
    EXPECT_THAT(app.web.requests, IsEmpty());

    // Asked anew, as time may have passed since the 12 was set. The answer dates the next ticket
    // one interval after the due time, so 3 seconds past it the bar stands near 3 / 30 = 0.1.
    int64_t left = EnergyService::Instance()->GetTimeLeftInSeconds();
    Serve("/refreshTickets", Fill(R"({{"nextRegenTime": {0}, "currentRegenRate": 30, "amount": 4, "capacity": 5,
                                       "currencyType": "TICKETS"}})",
                                  Now() + left + 30));
    app.Run(double(left) + 3);
    EXPECT_EQ(app.web.requests.size(), 1u);
    EXPECT_EQ(Held().AmountOf("TICKETS"), 4);
    EXPECT_NEAR(bar->energyProgressSlider->Value(), 0.1, 0.06);

    tooltip->Hide();
    app.Run(0.3);
    // Five of five is full, so there is no next ticket to count down to and its line must be
    // hidden.
    Hold("TICKETS", 5);
    tooltip->Show(30, 5);
    EXPECT_FALSE(tooltip->RegenInfoText->Owner().ActiveInHierarchy());
}

TEST_F(WalletScreens, ATicketThatIsDueIsAskedForMoreAndMoreSeldomUntilTheServerBringsIt) {
    Held().SetVirtualWallet({3, 5, "TICKETS"}, true);
    // Due at once, while the server answers 500. Asking every second would make about 60 requests
    // in this minute; fewer than ten means that the attempts are spread out.
    EnergyService::Instance()->SetRegenInfo(EnergyRegenInfo{Now(), 600});
    Serve("/refreshTickets", "", 500);
    EnergyTicketProgress::Make(MakePage("Header").header)->BeginRecharge();
    app.Run(60);
    EXPECT_LT(app.web.requests.size(), 10u);

    // A whole minute without an answer must not end the asking: once the server works again, the
    // ticket has to arrive within the next 65 seconds.
    app.web.Hold();
    app.Run(60);
    app.web.Release();
    Serve("/refreshTickets",
          Fill(R"({{"nextRegenTime": {0}, "amount": 4, "capacity": 5, "currencyType": "TICKETS"}})", Now() + 600));
    app.Run(65);
    EXPECT_EQ(Held().AmountOf("TICKETS"), 4);
}

TEST_F(WalletScreens, ATicketsCountdownIsRightAsSoonAsTheServerHasToldItsTime) {
    Serve("/refreshTickets", Fill(R"({{"nextRegenTime": {0}, "currentRegenRate": 600}})", Now() + 590));
    auto bar = EnergyTicketProgress::Make(MakePage("Header").header);
    bar->BeginRecharge();
    // One second later about 589 remain, which is 9 minutes 49 and reads as 10m.
    app.Run(1);
    EXPECT_EQ(bar->energyTimerText->text, "10m");
}

TEST_F(WalletScreens, TheBreakupListsThePartsOfAFeeAndUsesItsLinesAgain) {
    int confirmed = 0;
    // Opens the popup and fills it once it is there. The lines and the request are copied into the
    // callback; the counter is shared by reference, so both openings count into it.
    auto show = [&](std::vector<DeductData> lines, std::vector<std::string> rules) {
        auto request = std::make_shared<DeductResourceRequest>(ResourceType::key, 1, 0, 0, "", rules);
        PanelManager::ShowContentPanel<DeductionBreakupPopup>(
            PanelType::DeductionBreakupPopup, true, {}, PanelManager::LastSibling,
            [=, &confirmed](auto popup) { popup->SetPopupinfo([&] { ++confirmed; }, lines, request); });
    };
    show(RealCurrencyHandler({"QEL", 3000000, Decimal::Parse("1.25"), 9000000})
             .GetDataForDeductionPopup(5000000, 10, 100, "QEL"),
         {"The first player to reach seven points wins the match and the whole prize.", "Who leaves has lost."});
    ExpectNoScreenFaults("breakup");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Bonus", "Deposit", "Winnings", "Entry Fee"}));
    Tap("Confirm");
    EXPECT_EQ(confirmed, 1);

    // The second opening has fewer lines than the first. Rows or rules left over from the
    // real-money fee would show up in the check for absent texts.
    show(VirtualCurrencyHandler::GetDataForDeductionPopup(12500), {"Have fun."});
    ExpectNoScreenFaults("breakup-coins");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Entry Fee", "12,500", "Have fun."}));
    EXPECT_THAT(ShownTexts(), Each(Not(AnyOf("Bonus", "Deposit", "1", "Who leaves has lost."))));
    bool closed = false;
    auto closing = DeductionBreakupPopup::OnClose->Add([&](bool) { closed = true; });
    // Going back closes the popup with its event but does not count as a confirmation.
    PanelManager::PrevPanel();
    EXPECT_TRUE(closed);
    EXPECT_EQ(confirmed, 1);
}

TEST_F(WalletScreens, TheTicketInfoCountsOnWhileHidden) {
    // 90000 seconds are a day and an hour, shown as just 1d.
    int seconds = 90000, completed = 0;
    auto season = TicketInfoPopUp::GetTicketExpiryBufferTime->Add([&] { return seconds; });
    auto done = TicketInfoPopUp::OnTimerComplete->Add([&] { ++completed; });
    PanelManager::ShowContentPanel(PanelType::TicketInfoPanel);
    ExpectNoScreenFaults("ticket-info");
    EXPECT_THAT(ShownTexts(), testing::Contains("1d"));

    seconds = 3;
    // Showing the panel again asks for the time anew, now 3 seconds. It is then hidden for 5, and
    // the end must still be reported, exactly once.
    PanelManager::ShowPanel(PanelType::TicketInfoPanel);
    EXPECT_TRUE(LabelReading("00m 03s"));
    PanelManager::PrevPanel();
    app.Run(5);
    EXPECT_EQ(completed, 1);
}

}
}

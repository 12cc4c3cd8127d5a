/*
 * Runs the shop's confirmation popups from the tap on the price to what follows: success, refusal,
 * a late or lost answer, a sale that ends, or the opening of a bought chest. The fixture adds a
 * wallet, a shop page and a web answer to the rewards fixture, and notes in closings the flag each
 * popup closes with. Show lets the selector choose the popup for the item, so the rewards in the
 * item's JSON decide which one is tested. Tests hold back the web's answer or push purchase counts
 * to settle when the outcome becomes known.
 */
#include "engine/device/Device.h"
#include "game/character/MarketplaceRecords.h"
#include "game/core/time/TimeUtility.h"
#include "game/shop/popups/ShopLootBoxDropsInfoPopUp.h"
#include "game/shop/popups/ShopPurchaseConfirmationPopupSelector.h"
#include "game/ui/build/Page.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/game/rewards/RewardsTest.h"
#include "tests/support/Mutate.h"

namespace shop {
namespace {

using testing::ElementsAre;
using State = ShopPurchaseState;
using Popup = ShopItemPurchasePopupBase;

/// A player with 500 coins before the shop.
class PurchasePopups : public rewards::RewardsTest {
protected:
    PurchasePopups() {
        ShopHandler::Register();
        MakePage("Shop", {.title = "SHOP"});
        UiManager::SetUiPage(UiPage::SeasonalShop);
        Hold(500);
        AnswerBuying({.status = 200, .body = "{}"});
        // The flag separates two endings in these tests: true once a purchase has been tried, even
        // one that failed, and false when the popup is left without one.
        closed_ = Popup::OnPopupClosed->Add([this](bool refreshNeeded) { closings.push_back(refreshNeeded); });
    }

    static void Hold(int coins) {
        wallet_and_xp::Wallet::Instance()->SetVirtualWallet({.Amount = coins, .CurrencyType = "COINS"}, true);
    }
    void AnswerBuying(WebResponse answer) { app.web.On("POST", "buyShopItem", std::move(answer)); }
    // The JSON leaves the cost's amount out, and the price is written into the parsed item below.
    // The sale began 1000 seconds ago, so the item can be bought at once; tests that need it to
    // end change the shared item afterwards.
    static ShopHandler::Item MakeItem(const std::string& rewards, double price = 400) {
        auto item = std::make_shared<gameContent::ShopItemDto>();
        ReadJson(R"({"id": 7, "type": "IN_GAME", "storeId": "bundle", "rewardsList": [)" + rewards + R"(],
            "costList": [[{"rewardType": "VirtualCurrency", "currencyType": "COINS"}]],
            "purchaseConstraints": {"userPurchaseLimit": -1, "endDate": 9000000000},
            "uiMetaData": [{"title": "Thunderstorm Champion's Purse"}]})",
                 *item);
        item->CostDataList[0][0].Amount = price;
        item->PurchaseConstraints.StartDate = TimeUtility::GetServerTime() - 1000;
        return item;
    }
    static ShopHandler::Item Tickets(double price = 400) {
        return MakeItem(R"({"rewardType": "VirtualCurrency", "Amount": 1250000, "currencyType": "TICKETS"})", price);
    }
    static ShopHandler::Item Cap() {
        return MakeItem(R"({"rewardType": "NFT", "Amount": 1, "nftType": "GEAR", "TemplateName": "cap", "Grade": 2})");
    }
    static ShopHandler::Item Chest() {
        return MakeItem(R"({"rewardType": "LootBox", "Amount": 1, "name": "golden", "displayName": "Gear_Gold"})");
    }
    static void PushCount(int purchases) {
        // The 7 is the id MakeItem gives, so the count reaches the items of this fixture.
        ShopHandler::Instance()->SetShopItemsPurchaseCount({{7, {{"0", {.PurchaseCount = purchases}}}}});
    }
    Ref<Popup> Show(const ShopHandler::Item& item, State state = State::Unowned, Popup::Response said = nullptr) {
        auto popup = ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(*item);
        // The ids are set before Show, so they are in place when the popup opens.
        popup->RequestId = "shop-1";
        popup->SourceForServerBi = "shop_flow_user_initiation";
        popup->Show(item, state, std::move(said));
        app.Run(0.4);
        return popup;
    }
    // Counts from the start of the test, so a check at its end covers every popup shown in it.
    int Purchases() const {
        return static_cast<int>(std::ranges::count_if(
            app.web.requests, [](const WebRequest& request) { return Contains(request.url, "buyShopItem"); }));
    }

    std::vector<bool> closings;

private:
    Subscription closed_;
};

TEST_F(PurchasePopups, AnItemIsBoughtOnceHoweverOftenHeTaps) {
    Show(Tickets());
    ExpectNoScreenFaults("buy-asking");
    TapTwice("400", 0.6);
    EXPECT_EQ(Purchases(), 1);
    // The purchase is under way, so the back key must not close the popup. It is still there for
    // "OK" below, and closings ends up with a single entry.
    PressBack();
    ExpectNoScreenFaults("buy-running");
    app.Run(1.5);
    ExpectNoScreenFaults("buy-bought");
    TapButton("OK");
    app.Run(0.5);
    EXPECT_THAT(closings, ElementsAre(true));
    EXPECT_EQ(Sent("confirm"), 1);
}

TEST_F(PurchasePopups, AFailureTellsItsReason) {
    // Three kinds of failure. A body that can't be read falls back on a general text with the
    // status, 500; a readable errorCode gets its own sentence; status 0 stands for no connection.
    const std::tuple<const char*, WebResponse, const char*> answers[] = {
        {"buy-failed", {.status = 500, .body = "rubbish"}, "500 - A technical problem occurred.\nPlease try again."},
        {"buy-refused", {.status = 400, .body = R"({"errorCode": "sold_out"})"}, "This item is sold out."},
        {"buy-no-connection", {.status = 0}, "No Connection"}};
    for (const auto& [picture, answer, reason] : answers) {
        AnswerBuying(answer);
        Show(Tickets());
        TapButton("400");
        app.Run(2.5);
        ExpectNoScreenFaults(picture);
        EXPECT_TRUE(LabelReading(reason)) << testing::PrintToString(ShownTexts());
        PressBack();
        app.Run(0.5);
    }
    EXPECT_THAT(closings, ElementsAre(true, true, true));

    auto declined = std::make_shared<character::ResponseData>(character::ResponseData{.errorCode = "PaymentDeclined"});
    // Opened in the failed state with a response at hand, the popup tells the reason without a
    // purchase request.
    Show(Tickets(), State::Failed, declined);
    EXPECT_TRUE(LabelReading("Payment declined"));
}

TEST_F(PurchasePopups, ALateAnswerEndsTheWaitEvenWhenHeHasGoneOn) {
    // This holds the web's answers back until Release; the fixture's own Hold sets the coins
    // instead.
    app.web.Hold();
    Show(Tickets());
    TapButton("400");
    // At 9.8 seconds after the tap the notice must not be up yet. The picture is taken at 10.8
    // seconds, and the answer released after that still has to end the wait.
    app.Run(9.8);
    EXPECT_FALSE(LabelReading("STILL PROCESSING"));
    app.Run(1);
    ExpectNoScreenFaults("buy-waiting");
    app.web.Release();
    app.Run(0.5);
    ExpectNoScreenFaults("buy-bought-late");
    TapButton("OK");
    app.Run(0.5);

    app.web.Hold();
    Show(Tickets());
    TapButton("400");
    app.Run(11);
    // This time he closes the popup while the answer is still held, so the news has no popup to go
    // to and must come as a toast.
    TapButton("OK");
    app.Run(0.5);
    app.web.Release();
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("THUNDERSTORM CHAMPION'S PURSE: purchase successful"));
    ExpectNoScreenFaults("buy-toast");
}

TEST_F(PurchasePopups, WhoseAnswerWasLostHearsThatHeHasTheItemBeforeHeBuysItAgain) {
    AnswerBuying({.status = 0});
    Show(Tickets());
    TapButton("400");
    app.Run(2.5);
    TapButton("OK"); // "No Connection"
    app.Run(0.5);
    // The connection failed, but the count now says that item 7 was bought once. That is enough to
    // tell him, although the popup is closed and no answer ever came.
    PushCount(1);
    app.Run(0.1);
    EXPECT_TRUE(LabelReading("THUNDERSTORM CHAMPION'S PURSE: purchase successful"));
}

TEST_F(PurchasePopups, APaymentThatCameLaterEndsTheWait) {
    // Opened in the waiting state, with no tap and no request, so the pushed count is all that can
    // end it.
    Show(Tickets(), State::StillProcessing);
    PushCount(1);
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("PURCHASE\nSUCCESSFUL"));
}

TEST_F(PurchasePopups, WhatHeCantPayLeadsToTheShopOnlyFromElsewhere) {
    // The price is 2500000 against 500 coins. On the shop's page a tap on it leads nowhere, and
    // the back key then closes the popup with false.
    Show(Tickets(2'500'000));
    ExpectNoScreenFaults("buy-too-dear");
    TapButton("2500000");
    PressBack();
    app.Run(0.5);
    EXPECT_THAT(closings, ElementsAre(false));

    // The setting and the page are changed before Show. Away from the shop, the same tap has to
    // offer the way there, and still no purchase may be sent.
    SetRemote("enable_insufficiency_flow", "true");
    UiManager::SetUiPage(UiPage::Playground);
    Show(Tickets(2'500'000));
    TapButton("2500000");
    app.Run(0.5);
    ExpectNoScreenFaults("buy-go-to-shop");
    EXPECT_EQ(Purchases(), 0);
}

TEST_F(PurchasePopups, AnItemThatEndsOrSellsOutMeanwhileCantBeBought) {
    auto item = Tickets(0);
    // Show uses 0.4 of these 2 seconds, so the first picture is of a running sale; 3 seconds more
    // take it past the end while the popup is open.
    item->PurchaseConstraints.EndDate = TimeUtility::GetServerTime() + 2;
    item->PurchaseConstraints.UserPurchaseLimit = 3;
    Show(item);
    ExpectNoScreenFaults("buy-free");
    app.Run(3);
    ExpectNoScreenFaults("buy-ended");
    TapButton("FREE");
    PressBack();
    app.Run(0.5);

    // Moves the end ahead again, so that in the second half the limit alone can stop him: the
    // pushed count of 3 reaches the limit of 3.
    item->PurchaseConstraints.EndDate += 1000;
    Show(item);
    PushCount(3);
    ExpectNoScreenFaults("buy-sold-out");
    TapButton("FREE");
    // Covers both taps on "FREE", the one after the end and the one after the limit.
    EXPECT_EQ(Purchases(), 0);
}

TEST_F(PurchasePopups, AGuidedPlayerMayStillCancel) {
    // Built by hand, because the fixture's Show would open the popup before the flag could be set.
    auto popup = ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(*Tickets());
    popup->TriggeredFromFue = true;
    popup->Show(Tickets(), State::Unowned);
    ExpectNoScreenFaults("buy-guided");
    PressBack();
    app.Run(0.5);
    EXPECT_THAT(closings, ElementsAre(false));
}

TEST_F(PurchasePopups, GearShowsWhatItDoes) {
    Show(Cap());
    ExpectNoScreenFaults("buy-gear");
    // The heading comes from the gear template's display name and not from the item's own title,
    // which speaks of a purse.
    EXPECT_TRUE(LabelReading("THUNDERSTORM CHAMPION'S FEATHERED CAP"));
    TapButton("400");
    app.Run(2.5);
    ExpectNoScreenFaults("buy-gear-bought");
}

TEST_F(PurchasePopups, OddsThatCantBeReadLeaveHimFree) {
    for (const WebResponse& answer : {WebResponse{.status = 0}, {.status = 200, .body = "rubbish"}}) {
        app.web.On("GET", "lootboxesMetadata", answer);
        Show(Chest());
        TapButton("What may be in it?");
        ExpectNoScreenFaults(answer.status == 0 ? "chest-odds-offline" : "chest-odds-rubbish");
        // The first press leaves the odds and the second the purchase popup. Just one false is
        // noted per round, so closing the odds must not count as closing the purchase.
        PressBack();
        app.Run(0.5);
        PressBack();
        app.Run(0.5);
    }
    EXPECT_THAT(closings, ElementsAre(false, false));
}

TEST_F(PurchasePopups, OddOddsDoNoHarm) {
    // A fixed seed gives the same run of random numbers each time, so a failure can be repeated.
    std::mt19937 luck(5);
    const std::string odds = R"([{"probability": 62.5, "reward": {"rewardType": "VirtualCurrency", "Amount": 25,
        "currencyType": "COINS"}}, {"probability": 30, "reward": {"rewardType": "NFT", "Amount": 1, "nftType": "GEAR",
        "TemplateName": "cap", "Grade": 2}}, {"probability": 2.5, "reward": {"rewardType": "NftTrait",
        "trait": {"value": "LEGENDARY"}}}])";
    for (size_t i = 0; i < Rounds(20); ++i) {
        app.web.On("GET", "lootboxesMetadata", {.status = 200, .body = Mutated(odds, luck)});
        auto popup = ShopLootBoxDropsInfoPopUp::Make();
        // Nothing is checked about the look; the popup only has to open, run and close on damaged
        // JSON.
        popup->Show(Chest());
        app.Run(0.3, 0.05);
        popup->Close();
    }
}

TEST_F(PurchasePopups, AChestTellsItsOddsAndIsOpenedWhenBought) {
    app.web.On("GET", "lootboxesMetadata", {.status = 200, .body = R"([
        {"probability": 62.5, "reward": {"rewardType": "VirtualCurrency", "Amount": 2500000, "currencyType": "COINS"}},
        {"probability": 30, "reward": {"rewardType": "NFT", "Amount": 1, "nftType": "GEAR", "TemplateName": "cap", "Grade": 2}},
        {"probability": 5, "reward": {"rewardType": "NFT", "Amount": 1, "nftType": "MINT_PASS"}},
        {"probability": 2.5, "reward": {"rewardType": "NftTrait", "Amount": 1, "trait": {"value": "LEGENDARY"}}}])"});
    auto chest = Chest();
    // The guaranteed list is filled on the item itself, apart from the odds the web gives, and has
    // to be there before Show.
    ReadJson(R"([{"rewardType": "RewardInfo", "rarity": "EPIC", "description": "One epic piece of gear for certain"}])",
             chest->UiMetaDataList[0].GuaranteedItemList);
    Show(chest);
    ExpectNoScreenFaults("buy-chest");
    TapButton("What may be in it?");
    app.Run(0.5);
    ExpectNoScreenFaults("chest-odds");
    EXPECT_TRUE(LabelReading("ONE EPIC PIECE OF GEAR FOR CERTAIN"));
    PressBack();
    app.Run(0.5);
    TapButton("400");
    app.Run(2.5);
    ExpectNoScreenFaults("buy-chest-bought");
    // The contents arrive separately from the purchase answer. "golden" is the name Chest gives
    // its reward, which ties them to the chest just bought.
    wallet_and_xp::GlobalResource::Instance()->LootBoxRewardDataReceived(
        R"({"LootboxRewardResponses": [{"LootBoxData": {"Name": "golden"}, "LsMessageId": "1",
            "Rewards": [{"rewardType": "VirtualCurrency", "Amount": 300, "currencyType": "TICKETS"}]}]})");
    // Double taps at both steps must neither skip a screen nor open the chest twice; at the end no
    // "OPEN" may be left and the purchase has closed once.
    TapTwice("OPEN", 2.6);
    SavePictureIfAsked("chest-comes");
    TapTwice("Tap to open", 2.6);
    SavePictureIfAsked("chest-contents");
    TapButton("Continue");
    app.Run(3);
    EXPECT_THAT(closings, ElementsAre(true));
    EXPECT_FALSE(LabelReading("OPEN"));
}

}
}

/*
 * Buys the season pass through a fake app store and the real back end, and disturbs the way
 * between them with refusals, lost or late answers, a closed app and a second player. A payment
 * starts in the store and stays in its pending map until the booking call storePurchase has
 * settled it. So the tests compare what the store has started, what it still holds pending, and
 * whether HasPass finds the pass in the back end. The fixture puts the store in place while it is
 * constructed, before a test calls Launch.
 */
#include "game/bi/FakeStrellBi.h"
#include "game/challenges/screens/QuestHooks.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/platform/FakeSocialAppEvents.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/shop/store/IAPHandler.h"
#include "game/shop/store/InAppShopBi.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/stories/battlepass/PassTest.h"

using namespace shop;
using namespace testing;

namespace {

class StorePurchase : public PassTest {
protected:
    void Buy() {
        phone.Tap("GET PASS");
        phone.Tap("Unlock for $4.99");
    }
    void ExpectOutcome(const char* title) {
        phone.WaitForText(title);
        phone.Tap("OK");
        phone.WaitForButton("SKIP");
    }
    // Asks the back end and not the screen, so it can be true while the phone has not yet heard of
    // the pass.
    bool HasPass() {
        return phone.Server()([&](backend::Backend& backend) { return backend.Get<backend::Seasons>().HasPass(me); });
    }

    // The base class is constructed first, so phone and sources exist when UseStore hooks into
    // them.
    std::shared_ptr<FakeAppStore> store = UseStore();
};

}

TEST_F(StorePurchase, WhatIsPaidButNotBookedIsNotPaidAgain) {
    Launch();
    OpenPass();
    // Taken from the back: the first booking gets 400, the second 0, the third 401, and from the
    // fourth on the back end answers.
    std::vector<int> statuses{401, 0, 400};
    phone.Web().On("POST", "storePurchase", [&](const WebRequest& request) {
        if (statuses.empty()) return phone.PassOn(request);
        WebResponse answer{.status = statuses.back()};
        statuses.pop_back();
        return answer;
    });
    Buy();
    ExpectOutcome("TRANSACTION\nFAILED");
    EXPECT_THAT(store->pending, SizeIs(1));
    // While the server can't be reached, the payment waits for it.
    Buy();
    ExpectOutcome("STILL PROCESSING");
    phone.Run(30);
    phone.WaitFor("the pass", [&] { return !phone.Shows("GET PASS"); });
    // The second Buy took up the payment that was still pending: one start in the store for two
    // taps on the price.
    EXPECT_THAT(store->started, SizeIs(1));
    EXPECT_TRUE(HasPass() && store->pending.empty());
}

TEST_F(StorePurchase, WhoHasPaidNeedNotWaitForAServerThatDoesNotAnswer) {
    Launch();
    OpenPass();
    phone.Web().Hold("storePurchase");
    Buy();
    ExpectOutcome("STILL PROCESSING");
    phone.Web().Release();
    phone.WaitFor("the pass", [&] { return !phone.Shows("GET PASS"); });
    EXPECT_EQ(phone.CountCalls("storePurchase"), 1u);
}

TEST_F(StorePurchase, WhoseOtherPhoneHasBoughtThePassMeanwhileIsNotChargedAgain) {
    Launch();
    OpenPass();
    phone.Tap("GET PASS");
    phone.WaitForButton("Unlock for $4.99");
    // The price is already on the screen when the pass arrives, so it has to be noticed at the
    // tap, before the store is asked.
    Push([](Record& record) { record.BattlePassStatus = true; });
    phone.Tap("Unlock for $4.99");
    phone.WaitForButton("SKIP");
    EXPECT_FALSE(phone.Shows("GET PASS"));
    EXPECT_THAT(store->started, IsEmpty());
}

TEST_F(StorePurchase, WhatWasPaidWhileTheAppWasClosedArrivesAtItsStart) {
    Launch();
    phone.Close();
    AppStore::Current = store;
    store->pending["season_pass"] = {"season_pass", "t1", "stand-in season_pass t1"};
    store->pending["unheard_of"] = {"unheard_of", "t2", "stand-in unheard_of t2"};
    store->pending["live_tiger_bundle"] = {"live_tiger_bundle", "t3", "stand-in live_tiger_bundle t3"};
    store->catalogue.erase("live_tiger_bundle"); // it has left the store since
    // Read while the app is closed, before the payments that wait can add their 2000 coins at the
    // start.
    const int coins = Coins();
    phone.Launch();
    phone.WaitForText("SEASON PASS: purchase successful");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Run(1);
    EXPECT_TRUE(HasPass());
    EXPECT_TRUE(Flow().IsPremiumMember());
    EXPECT_THAT(store->pending, ElementsAre(Key("unheard_of"))) << "the server refuses it";
    // One call for each of the three payments, the refused one included, which is not tried again
    // within this time.
    EXPECT_EQ(phone.CountCalls("storePurchase"), 3);
    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->AmountOf("COINS"), coins + 2000);
    EXPECT_THAT(character::CharacterModelInfo::Instance()->GearModelInfoDatas,
                Contains(Pointee(Field(&character::CharacterModelInfoData::nftTemplateName, "tiger_racket"))));
}

TEST_F(StorePurchase, WhatWasPaidBeforeHeSignedInArrivesSoonAfter) {
    store->pending["season_pass"] = {"season_pass", "t1", "stand-in season_pass t1"};
    Launch();
    phone.WaitFor("the store to let go of it", [&] { return store->pending.empty(); });
    EXPECT_TRUE(HasPass());
}

TEST_F(StorePurchase, WhatAnotherPlayerOfThePhoneHasGotDoesntKeepHimFromBuying) {
    Launch();
    // The back end books the payment, but the phone is told 0, so it can't know that the pass is
    // his.
    phone.Web().On("POST", "storePurchase", [&](const WebRequest& request) {
        phone.PassOn(request);
        return WebResponse{.status = 0}; // the answer is lost
    });
    OpenPass();
    Buy();
    ExpectOutcome("STILL PROCESSING");
    EXPECT_TRUE(HasPass());

    phone.Kill({});
    AppStore::Current = store;
    LaunchAsRegular(phone, "2025550144");
    me = authentication::UserService::GetUserId();
    phone.WaitFor("the store to let go of it", [&] { return store->pending.empty(); });
    // The store lets go of the payment because it is already booked, for the first player. The
    // second gets nothing from it and has to pay himself.
    EXPECT_FALSE(HasPass());
    OpenPass();
    Buy();
    ExpectOutcome("PURCHASE\nSUCCESSFUL");
    EXPECT_TRUE(HasPass());
}

TEST_F(StorePurchase, ADeferredPaymentFreesTheScreenAndBringsThePassLater) {
    Launch();
    OpenPass();
    store->deferred = {"season_pass"};
    Buy();
    ExpectNoScreenFaults("pass-deferred");
    ExpectOutcome("STILL PROCESSING");
    // A deferred payment is not yet a payment, so the back end must not be asked to book it.
    EXPECT_THAT(sources, IsEmpty());

    store->deferred.clear();
    store->Pay("season_pass");
    phone.WaitForText("SEASON PASS: purchase successful");
    phone.WaitFor("the pass", [&] { return !phone.Shows("GET PASS"); });
    EXPECT_TRUE(HasPass() && store->pending.empty());
}

TEST_F(StorePurchase, AQuestsOfferNeedsNoPushAndAdvertisersHearOfItOnceInDollars) {
    auto social = std::make_shared<FakeSocialAppEvents>();
    SocialAppEvents::Current = social;
    auto cloud = FakeCloudPlatform::Use();
    store->catalogue["season_pass"] = {5, "EUR", "5 EUR"};
    Launch();
    cloud->settings.active["local_currency_conversion_to_usd"] = R"({"EUR": 0.5})";
    phone.Web().On("POST", "storePurchase", [&](const WebRequest& request) {
        EXPECT_THAT(request.body, HasSubstr("challenge_view_user_initiation"));
        // Sets the pass without PushProgress, so the phone has to find out for itself after the
        // answer.
        phone.Server()(
            [&](backend::Backend& backend) { backend.Get<backend::Seasons>().Of(me).progress.BattlePassStatus = 1; });
        return WebResponse{.status = 200};
    });
    (*challenges::QuestHooks::OnBattlePassBuyPopupWanted)("challenge_card", -1);
    phone.Web().Hold();
    phone.Tap("Unlock for 5 EUR");
    phone.Run(0.2);
    // The shop's items are set up anew while the booking is still held; the purchase has to
    // survive that.
    gameContent::StaticDataUseCase::Instance()->InitIapShopItems();
    phone.Run(0.2);
    phone.Web().Release();
    phone.Tap("OK");
    phone.WaitFor("the pass", [] { return Flow().IsPremiumMember(); });
    // 5 EUR at a rate of 0.5 are told as 2.5, and exactly once.
    EXPECT_THAT(social->told, Contains(AllOf(HasSubstr("CustomPurchase"), HasSubstr("value=2.5"))).Times(1));
}

TEST_F(StorePurchase, AnotherProductsReportDoesNotEndTheRunningPurchase) {
    Launch();
    // Both callbacks append, so a second report or a wrong one would show, for example as
    // boughtfailed.
    std::string outcome;
    store->Pay("unheard_of");
    IAPHandler::Instance()->InitiatePurchase(
        "season_pass", "r1", "test", [&](auto&) { outcome += "bought"; }, [&](auto) { outcome += "failed"; });
    phone.Run(0.5);
    EXPECT_EQ(outcome, "bought");
}

TEST_F(StorePurchase, ItemsAreRegisteredByTypeAndClickedAtTheStoresPrice) {
    auto analytics = FakeStrellBi::Use();
    Launch();
    // A copy, since the type and the store id are changed below and the shared shop list must keep
    // its own.
    auto item = std::make_shared<gameContent::ShopItemDto>(*gameContent::StaticDataUseCase::Instance()->shopItems[0]);
    // The first pair is spelled out to give the list its type; the braces after it convert to
    // that. An unknown or empty type counts as consumable.
    for (auto [text, type] : {std::pair(Text("NonConsumable"), ProductType::NonConsumable),
                              {"SUBSCRIPTION", ProductType::Subscription},
                              {"other", ProductType::Consumable},
                              {Text(), ProductType::Consumable}}) {
        item->ProductType = text;
        EXPECT_EQ(IAPHandler::GetIAPItems({item}).at(0).type, type);
    }

    InAppShopBi().SendUserClicks("buy", "Offers", *item, "r1", true);
    EXPECT_THAT(analytics->Sent().back(),
                AllOf(StartsWith("shop_flow"), HasSubstr("str_field2=offers"), HasSubstr("str_field4=info_popup"),
                      HasSubstr(R"("InAppCostList":{"CurrencyName":"USD","Amount":4.99})")));
    // Without a price from the store the event still goes out, but carries no cost object.
    item->storeId = "unheard_of";
    InAppShopBi().SendUserClicks("buy", "Offers", *item, "r1", false);
    EXPECT_THAT(analytics->Sent().back(), Not(HasSubstr(R"("InAppCostList":{)")));
}

/*
 * Plays the player's answers to an offer's popup and follows them through payment to the offer's
 * remaining count. An answer goes to the manager, which leads to a purchase for coins or money, or
 * to a gift; the fake web or store replies, and the outcome is heard through subscriptions. The
 * tests judge by the list of what was heard, by the loading screen and by how often the offer can
 * still be taken.
 */
#include "game/liveops/offers/KinoaActionHandler.h"

#include "game/ads/AdsHandler.h"
#include "game/ads/video/FakeVideoNetwork.h"
#include "game/character/MarketplaceRecords.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/shop/store/FakeAppStore.h"
#include "game/shop/store/IAPHandler.h"
#include "game/ui/SharedViews.h"
#include "game/ui/lobby/DeeplinkHooks.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"
#include "tests/game/liveops/LiveOpsTest.h"

namespace liveops {
namespace {

using shop::ShopHandler;
using testing::ElementsAre;
using testing::IsEmpty;
using wallet_and_xp::Wallet;

class KinoaActions : public LiveOpsTest {
protected:
    KinoaActions() {
        MakeSharedViews();
        app.web.On("POST", "/shopUserMetadata", {.status = 200, .body = "[]"});
        KinoaManager::Instance()->OnLocalInboxStorageUpdated({offer, forMoney}, false);
        // Exactly the price of `offer`, so taking away a single coin makes it too dear.
        Wallet::Instance()->virtualWalletsData["COINS"].Amount = 70;
    }

    // As the offer's popup does.

    static void Answer(const Message& message, bool isConfirmed) {
        auto popupData =
            std::make_shared<shop::MerchandizeOfferPopupData>(message, shop::PopupType::KinoaPopup, nullptr);
        KinoaManager::Instance()->OnKinoaPopupCallback(isConfirmed, popupData);
    }
    static void Confirm(const Message& message) { Answer(message, true); }
    static void Leave(const Message& message) { Answer(message, false); }

    // The short run lets the reply to the request arrive. Tests that need something to happen
    // while a purchase is under way call `Confirm` alone and run the app later.
    void ConfirmAndWait(const Message& message) {
        Confirm(message);
        app.Run(0.1);
    }
    static int64_t Left(const Message& message) { return message->EligibilityLimit->ActualCount; }

    // Members are initialised before the constructor's body, which hands both messages to the
    // manager. The tests hold the same shared messages, so they can change an offer's price or
    // read its count directly.
    Message offer = MakeOffer("a1"), forMoney = MakeStoreOffer("s1");
    /// "buy", and how offers ended.
    std::vector<std::string> heard;
    Subscription wanted = KinoaActionHandler::Instance()->OnInAppCurrencyPurchaseTrigger.Add(
        [this](const KinoaBuyShopItemParameters& parameters, const std::string& request, const std::string&) {
            EXPECT_EQ(parameters.KinoaInApMessageUuid, "a1");
            EXPECT_THAT(request, testing::StartsWith("kinoaPopup-"));
            heard.push_back("buy");
        });
    // Written as item and status: "a 400" is a failed purchase of the offer whose message is a1.
    // `heard` is declared before both subscriptions and so is destroyed after them.
    Subscription ended =
        ShopHandler::OnBuyAnswer->Add([this](const std::string& item, int64_t status, const ShopHandler::Response&) {
            heard.push_back(fmt::format("{} {}", item, status));
        });
};

TEST_F(KinoaActions, ThePriceMustBeThereToTheLastCoin) {
    // The refusal ends the purchase but leaves the offer open, so it can be confirmed again with
    // other sums.
    app.web.On("POST", "/buyShopItem", {.status = 400});
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, ElementsAre("buy", "a 400"));

    heard.clear();
    Wallet::Instance()->virtualWalletsData["COINS"].Amount = 69;
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());

    // A float would lose the last one.
    MessageResource& fee = offer->CustomTemplate->Buttons["cta_text"].Resources->at(0);
    // 16777217 is 2 to the power of 24 plus 1, the first whole number that a 32-bit float can't
    // hold; it would become 16777216. The deposit is set to the same sum, so the exact price has
    // to be enough.
    fee = {"DEBIT_CURRENCY", Json().Set("rewardType", "DepositCurrency"), 16'777'217};
    std::string money = GameConfigManager::Instance->GetRealCurrencyCode();
    Wallet::Instance()->realWalletData[money] = {.currencyCode = money, .depositAmount = fee.Amount};
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, ElementsAre("buy", "a 400"));
}

TEST_F(KinoaActions, APurchasesOwnAnswerDecides) {
    // Sends answers that belong to another purchase: one names item 7, and the other event names
    // no item at all, both as a direct reply and as a pushed one. Neither may finish the offer.
    auto buySomethingElse = [] {
        (*ShopHandler::OnBuyAnswer)("7", 200, nullptr);
        for (bool isPushed : {false, true}) (*ShopHandler::ShopItemPurchasedResponseEvent)(200, nullptr, isPushed);
    };
    Leave(offer);
    buySomethingElse();
    EXPECT_EQ(Left(offer), 1) << "he has only looked at it";

    app.web.On("POST", "/buyShopItem", {.status = 200});
    // There is no wait here, so the foreign answers come in while the offer's own request is still
    // open. The loading screen and the count of 1 must outlast them.
    Confirm(offer);
    EXPECT_TRUE(LoadingScreen::IsLoadingActive());
    buySomethingElse();
    EXPECT_TRUE(LoadingScreen::IsLoadingActive());
    EXPECT_EQ(Left(offer), 1);
    app.Run(0.1);
    EXPECT_THAT(heard, ElementsAre("7 200", "buy", "7 200", "a 200"));
    EXPECT_EQ(Left(offer), 0);
    // The limit is 3 and one was left, so 2 had been bought before; this purchase makes it 3.
    EXPECT_EQ(KinoaManager::Instance()->GetPurchasedCount("a"), 3);
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());
}

TEST_F(KinoaActions, TheAppStoreSellsRefusesOrPutsOff) {
    auto store = shop::FakeAppStore::Use();
    store->catalogue["bundle"] = {};
    shop::IAPHandler::Register();
    auto item = std::make_shared<gameContent::ShopItemDto>();
    item->storeId = "bundle";
    shop::IAPHandler::Instance()->InitializeIAP({item});
    app.Run(0.1);
    shop::IAPHandler::LiveOfferParameters->Add(+[](const std::string&) { return Json().Set("offer", 1); });
    app.web.On("POST", "/storePurchase", {.status = 200});

    // Both failures close the loading screen and keep the offer, but they are told apart: a
    // cancelled purchase is heard as -1, a declined one as 400.
    for (auto reason : {shop::PurchaseFailureReason::UserCancelled, shop::PurchaseFailureReason::PaymentDeclined}) {
        store->purchaseFailure = reason;
        ConfirmAndWait(forMoney);
        EXPECT_FALSE(LoadingScreen::IsLoadingActive());
    }
    EXPECT_THAT(heard, ElementsAre("s -1", "s 400"));
    EXPECT_EQ(Left(forMoney), 1) << "he can still buy it";

    heard.clear();
    store->purchaseFailure.reset();
    // A deferred payment is neither sold nor refused, so no answer is heard, yet the player must
    // not be left behind the loading screen.
    store->deferred = {"bundle"};
    ConfirmAndWait(forMoney);
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());
    EXPECT_THAT(heard, IsEmpty());

    // Paid after all, while he buys another offer.
    app.web.On("POST", "/buyShopItem", {.status = 200});
    // Two purchases are now open at once, and each answer must lower the count of its own offer.
    // Their order is left open, hence the unordered comparison.
    Confirm(offer);
    store->deferred.clear();
    store->Pay("bundle");
    app.Run(0.1);
    EXPECT_THAT(heard, testing::UnorderedElementsAre("buy", "s 200", "a 200"));
    EXPECT_EQ(Left(forMoney), 0);
    EXPECT_EQ(Left(offer), 0);
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());
}

TEST_F(KinoaActions, AGiftIsCollectedOnce) {
    // The first resource is the price. Without it the offer is a gift, which is credited by a
    // request of its own and never triggers "buy".
    auto& resources = *offer->CustomTemplate->Buttons["cta_text"].Resources;
    resources.erase(resources.begin());
    app.web.On("POST", "/creditKinoaInAppMessageRewards", {.status = 500});
    ConfirmAndWait(offer);
    EXPECT_EQ(Left(offer), 1);
    app.web.On("POST", "/creditKinoaInAppMessageRewards", {.status = 200, .body = R"({"status": "done"})"});
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, ElementsAre("a 400", "a 200"));
    EXPECT_EQ(Left(offer), 0);
    EXPECT_THAT(network->log, testing::Contains("update a1"));
}

TEST_F(KinoaActions, AnOfferCouldAlsoShowAVideoOrFollowALink) {
    auto videos = ads::FakeVideoNetwork::Use();
    ads::AdsHandler::Instance()->Initialise();
    app.Run(1);
    KinoaManager& manager = *KinoaManager::Instance();
    // The video flow takes no argument: it works on the offer that the popup last answered for,
    // even if the player declined it. That is where the ids a and a1 come from.
    Leave(offer);
    manager.ProcessFreeRewardAdsFlow();
    app.Run(0.1);
    EXPECT_EQ(videos->parameters["kinoaInAppMessageId"], "a");
    EXPECT_EQ(videos->parameters["kinoaUuid"], "a1");

    std::string followed;
    auto links = launchpad::DeeplinkHooks::OnLink->Add(
        [&](const auto& link) { followed = link.url + " for " + link.triggerSource; });
    manager.ProcessKinoaDeeplink("/Quests");
    EXPECT_EQ(followed, "/Quests for kinoaPopup");
}

}
}

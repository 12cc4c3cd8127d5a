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
#include "game/ui/panel/UiManager.h"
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
using Response = KinoaActionHandler::Response;

class KinoaActions : public LiveOpsTest {
protected:
    KinoaActions() {
        MakeSharedViews();
        app.web.On("POST", "/shopUserMetadata", {.status = 200, .body = "[]"});
        KinoaManager::Instance()->OnLocalInboxStorageUpdated({offer, forMoney}, false);
        Wallet::Instance()->virtualWalletsData["COINS"].Amount = 70;
    }

    /// As the offer's popup does.
    void Confirm(const Message& message) {
        auto popupData =
            std::make_shared<shop::MerchandizeOfferPopupData>(message, shop::PopupType::KinoaPopup, nullptr);
        KinoaManager::Instance()->OnKinoaPopupCallback(true, popupData);
    }
    void ConfirmAndWait(const Message& message) {
        Confirm(message);
        app.Run(0.1);
    }
    static int64_t Left(const Message& message) { return message->EligibilityLimit->ActualCount; }

    KinoaActionHandler& actions = *KinoaActionHandler::Instance();
    Message offer = MakeOffer("a1"), forMoney = MakeStoreOffer("s1");
    std::vector<std::string> heard;
    Subscription wanted = actions.OnInAppCurrencyPurchaseTrigger.Add(
        [this](const KinoaBuyShopItemParameters& parameters, const std::string& request, const std::string&) {
            EXPECT_EQ(parameters.KinoaInApMessageUuid, "a1");
            EXPECT_THAT(request, testing::StartsWith("kinoaPopup-"));
            heard.push_back("buy");
        });
    Subscription bought = actions.OnShopItemPurchaseResponseEvent.Add(
        [this](int64_t, const Response&, bool) { heard.push_back("bought"); });
    Subscription failed = actions.OnShopItemPurchaseFailedEvent.Add(
        [this](const Response& response) { heard.push_back(response->detail); });
    Subscription given =
        actions.OnFreeRewardAnswer.Add([this](bool isGiven) { heard.push_back(isGiven ? "given" : "not given"); });
};

TEST_F(KinoaActions, ThePriceMustBeThereToTheLastCoin) {
    app.web.On("POST", "/buyShopItem", {.status = 400});
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, ElementsAre("buy"));

    Wallet::Instance()->virtualWalletsData["COINS"].Amount = 69;
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, ElementsAre("buy"));
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());

    // A float would lose the last one.
    MessageResource& fee = offer->CustomTemplate->Buttons["cta_text"].Resources->at(0);
    fee = {"DEBIT_CURRENCY", Json().Set("rewardType", "DepositCurrency"), 16'777'217};
    std::string money = GameConfigManager::Instance->GetRealCurrencyCode();
    Wallet::Instance()->realWalletData[money] = {.currencyCode = money, .depositAmount = fee.Amount};
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, ElementsAre("buy", "buy"));
}

TEST_F(KinoaActions, APurchasesOwnAnswerDecides) {
    app.web.On("POST", "/buyShopItem", {.status = 200});
    Confirm(offer);
    EXPECT_TRUE(LoadingScreen::IsLoadingActive());
    (*ShopHandler::ShopItemPurchasedResponseEvent)(200, nullptr, true);
    EXPECT_THAT(heard, ElementsAre("buy"));
    EXPECT_EQ(Left(offer), 1);
    app.Run(0.1);
    EXPECT_THAT(heard, ElementsAre("buy", "bought"));
    EXPECT_EQ(Left(offer), 0);
    EXPECT_EQ(KinoaManager::Instance()->GetPurchasedCount("a"), 3);
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());

    (*ShopHandler::ShopItemPurchasedResponseEvent)(200, std::make_shared<character::ResponseData>(), false);
    EXPECT_THAT(heard, ElementsAre("buy", "bought"));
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

    store->purchaseFailure = shop::PurchaseFailureReason::UserCancelled;
    ConfirmAndWait(forMoney);
    EXPECT_THAT(heard, ElementsAre("UserCancelled"));
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());

    store->purchaseFailure.reset();
    store->deferred = {"bundle"};
    ConfirmAndWait(forMoney);
    EXPECT_FALSE(LoadingScreen::IsLoadingActive());
    EXPECT_EQ(heard.size(), 1);

    // Paid after all, while another offer is the current one.
    KinoaManager::Instance()->OnKinoaPopupCallback(
        false, std::make_shared<shop::MerchandizeOfferPopupData>(offer, shop::PopupType::KinoaPopup, nullptr));
    store->deferred.clear();
    store->Pay("bundle");
    app.Run(0.1);
    EXPECT_THAT(heard, ElementsAre("UserCancelled", "bought"));
    EXPECT_EQ(Left(forMoney), 0);
    EXPECT_EQ(Left(offer), 1);
}

TEST_F(KinoaActions, AGiftIsCollectedOnce) {
    auto& resources = *offer->CustomTemplate->Buttons["cta_text"].Resources;
    resources.erase(resources.begin());
    app.web.On("POST", "/creditKinoaInAppMessageRewards", {.status = 500});
    ConfirmAndWait(offer);
    EXPECT_EQ(Left(offer), 1);
    app.web.On("POST", "/creditKinoaInAppMessageRewards", {.status = 200, .body = R"({"status": "done"})"});
    ConfirmAndWait(offer);
    EXPECT_THAT(heard, ElementsAre("not given", "given"));
    EXPECT_EQ(Left(offer), 0);
    EXPECT_THAT(network->log, testing::Contains("update a1"));
}

TEST_F(KinoaActions, AnOfferCouldAlsoShowAVideoOrFollowALink) {
    auto videos = ads::FakeVideoNetwork::Use();
    ads::AdsHandler::Instance()->Initialise();
    app.Run(1);
    KinoaManager& manager = *KinoaManager::Instance();
    manager.OnKinoaPopupCallback(
        false, std::make_shared<shop::MerchandizeOfferPopupData>(offer, shop::PopupType::KinoaPopup, nullptr));
    manager.ProcessFreeRewardAdsFlow();
    app.Run(0.1);
    EXPECT_EQ(videos->parameters["kinoaInAppMessageId"], "a");
    EXPECT_EQ(videos->parameters["kinoaUuid"], "a1");

    manager.ProcessKinoaDeeplink("/Quests");
    EXPECT_EQ(*UiManager::TriggerSource, "kinoaPopup");
}

}
}

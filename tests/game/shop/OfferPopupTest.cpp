/*
 * Takes the offer popup through its life: its look with various rewards, buying with coins,
 * through a store or as a gift, a lost network, late answers, the end of the offer and the ways to
 * leave. Open shows a shop item alone, while OpenLive ties the item to a message and a callback;
 * both let the app run for half a second before the test presses anything. Tests then play the
 * server or the store by raising shared events such as ShopHandler::OnBuyAnswer. A Ref that has
 * turned false shows that the popup is gone.
 */
#include "engine/device/Device.h"
#include "engine/script/Sight.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/web/FakeWebClient.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/inventory/rewards/Register.h"
#include "game/liveops/service/InAppMessage.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/popups/RewardPopupManager.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/ui/SharedViews.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/game/shop/ScriptedStore.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

using namespace shop;
using core::TimeUtility;
using gameContent::ShopItemDto;
using launchpad::LobbyHooks;

namespace {

// The rewards are bare JSON objects, so that a case can join several with commas into one rewards
// list.
constexpr const char* Coins = R"({"RewardType": "VirtualCurrency", "currencyType": "COINS", "Amount": 2500000})";
constexpr const char* Tickets = R"({"RewardType": "VirtualCurrency", "currencyType": "TICKETS", "Amount": 15})";
constexpr const char* Chest = R"({"RewardType": "LootBox", "displayName": "Gear_Gold", "name": "gold", "Amount": 1})";
constexpr const char* Racket =
    R"({"RewardType": "NFT", "nftType": "GEAR", "templateName": "tiger_racket", "displayName": "Tiger Racket", "Amount": 1})";

// Gives a member without outer braces, ready to stand last in an item. The argument fills
// RewardType, while currencyType stays COINS: Costing("WatchAds", 1) gives "costList":
// [[{"RewardType": "WatchAds", "currencyType": "COINS", "Amount": 1}]].
std::string Costing(const char* currency, int amount) {
    return fmt::format(R"("costList": [[{{"RewardType": "{}", "currencyType": "COINS", "Amount": {}}}]])", currency,
                       amount);
}

class OfferPopup : public SignedInPlayer {
protected:
    OfferPopup() {
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        SceneObject::Make()->Add<rewards::RewardPopupManager>(rewards::SetPopupTemplates);
        rewards::RegisterCurrencyRewardTemplates();
        SetRemote("enable_insufficiency_flow", "true");
        ui::UiManager::CurrentUiPage = ui::UiPage::Playground;
        app.web.On("GET", "/tessivo.ralvanto/", [](const WebRequest& request) {
            // The part after "/prod/", which is 6 characters long, names the packaged file:
            // ".../prod/a/b.png" is read from "backend/assets/a/b.png". The address must therefore
            // contain "/prod/". A file that isn't packaged is answered with 404, as a server would
            // do.
            std::string file = request.url.substr(request.url.find("/prod/") + 6);
            auto picture = Packaged().ReadText("backend/assets/" + file);
            return WebResponse{.status = picture ? 200 : 404, .body = picture.value_or("")};
        });
        // The handler captures this, so its subscription is held in a member of the same fixture.
        closing_ = LobbyHooks::OnMerchandizeOfferPopupClose->Add([this] { ++closed; });
    }

    // The look fills the one uiMetaData object, the rewards fill the list, and the rest adds
    // members to the item itself. Cases sold through the store put a second "type" into the rest
    // and count on the later one taking effect.
    static std::shared_ptr<ShopItemDto> ItemOf(const std::string& look, const std::string& rewards,
                                               const std::string& rest) {
        auto item = std::make_shared<ShopItemDto>(
            FromJson<ShopItemDto>(R"({"id": 1, "type": "IN_GAME", "uiMetaData": [{)" + look +
                                  R"(}], "rewardsList": [)" + rewards + "], " + rest + "}"));
        int64_t now = TimeUtility::GetServerTime();
        // The whole of the constraints is replaced, so any given in the JSON are lost. The sale
        // began 10 seconds before the server's present time and has 7500 seconds to go, or 2 hours
        // and 5 minutes. A test that needs another end must set it after this call and before
        // Open.
        item->PurchaseConstraints = {.UserPurchaseLimit = -1, .StartDate = now - 10, .EndDate = now + 7500};
        return item;
    }
    Ref<MerchandizeOfferPopup> Open(std::shared_ptr<ShopItemDto> item, std::function<void()> callback = nullptr) {
        auto popup = MerchandizeOfferPopup::Make();
        popup->Show(std::move(item), nullptr, "", std::move(callback), "", "");
        app.Run(0.5);
        return popup;
    }

    Ref<MerchandizeOfferPopup> OpenLive(const std::string& click, MerchandizeOfferPopupData::Callback callback) {
        auto message = std::make_shared<liveops::InAppMessage>(FromJson<liveops::InAppMessage>(
            R"({"MessageId": "m", "Uuid": "u", "CustomTemplate": {"Buttons": {"cta_text": {"Click": ")" + click +
            "\"}}}}"));
        auto item = ItemOf(R"("title": "A Gift")", Coins, Costing("VirtualCurrency", 0));
        // The ids repeat those of the message above. Tests later answer for "m", and the popup has
        // to recognise that answer as its own.
        item->KinoaMessageId = "m", item->KinoaUuId = "u";
        auto popup = MerchandizeOfferPopup::Make();
        popup->Show(item,
                    std::make_shared<MerchandizeOfferPopupData>(message, PopupType::KinoaPopup, std::move(callback)),
                    "kinoa", nullptr, "", "");
        app.Run(0.5);
        return popup;
    }

    // Set up before the constructor's body, so the managers made there already find the fake.
    std::shared_ptr<bi::FakeStrellBi> analytics = bi::FakeStrellBi::Use();
    int closed = 0;

private:
    Subscription closing_;
};

TEST_F(OfferPopup, IsAPresentWhateverIsInIt) {
    using std::string;
    // The rows go from a single reward to six, and through coins, store money, a price of zero and
    // a video, because text and layout differ with each. The name labels the screen check, so it
    // must stay unique.
    const struct {
        const char* name;
        string look, rewards, rest;
    } cases[] = {
        {"offer-coins", R"("title": "Bag of Coins", "subtitle": "Twice as many as usual", "labels": ["BEST VALUE"])",
         Coins, Costing("VirtualCurrency", 300)},
        {"offer-several",
         R"("title": "Tiger's Treasure", "labels": ["EPIC", "ONLY TODAY"], "newBannerImageUrl": "ralvanto/Gear/tiger_racket.png",
                             "dropsInfo": "[{\"name\": \"Racket\", \"dropRate\": \"10%\"}]")",
         string(Racket) + "," + Coins + "," + Tickets, R"("type": "APP_STORE", "costList": [[{"Amount": 1299.99}]])"},
        {"offer-long", R"("title": "The Very Long Name of an Offer for Champions of the Grand Summit Tournament",
                          "subtitle": "All that a champion of the Grand Summit needs, and a little more for the way home.",
                          "labels": ["BEST VALUE OF THE YEAR", "ONLY FOR CHAMPIONS", "NEW"])",
         string(Racket) + "," + Coins + "," + Tickets + "," + Chest + "," + Coins + "," + Tickets,
         Costing("VirtualCurrency", 1250000)},
        {"offer-free", R"("title": "A Gift", "hideTimer": true)", string(Chest) + "," + Tickets,
         Costing("VirtualCurrency", 0)},
        {"offer-video", R"("title": "Watch and Win", "hideTimer": true)", Tickets, Costing("WatchAds", 1)},
    };
    for (const auto& [name, look, rewards, rest] : cases) {
        auto popup = Open(ItemOf(look, rewards, rest));
        ExpectNoScreenFaults(name);
        popup->Close();
    }
    ui::UiManager::CurrentUiPage = ui::UiPage::SeasonalShop;
    Open(ItemOf(R"("title": "Bag of Coins")", Coins, Costing("VirtualCurrency", 300)));
    ExpectNoScreenFaults("offer-too-dear");
}

TEST_F(OfferPopup, TheShopsOwnPopupSellsForCoins) {
    app.web.On("POST", "buyShopItem", {.status = 200, .body = "{}"});
    // 500 coins against a price of 300, so the purchase isn't stopped for want of money.
    wallet_and_xp::Wallet::Instance()->SetVirtualWallet({.Amount = 500, .CurrencyType = "COINS"}, false);
    auto popup =
        Open(ItemOf(R"("title": "Tiger's Treasure", "dropsInfo": "[{\"name\": \"Racket\", \"dropRate\": \"10%\"}]")",
                    Tickets, Costing("VirtualCurrency", 300)));
    TapButton("?");
    ExpectNoScreenFaults("offer-info");
    TapButton("×");
    app.Run(1);
    // Calling onClick runs the handler without a touch, so it doesn't matter here whether
    // something covers the button. TapButton goes by the text on the screen instead.
    popup->buyButton->onClick();
    ExpectNoScreenFaults("offer-confirm");
    TapButton("300");
    app.Run(3);
    ExpectNoScreenFaults("offer-bought");
    // The request must have been made by now, as the result of the search is used at once.
    std::string purchase = std::ranges::find_if(app.web.requests, [](const WebRequest& request) {
                               return Contains(request.url, "buyShopItem");
                           })->url;
    // Adding 10 skips "requestId=" itself, and the next 24 characters are the id. The same id has
    // to stand in an analytics line, so that the click and the purchase can be matched.
    std::string requestId = purchase.substr(purchase.find("requestId=") + 10, 24);
    EXPECT_THAT(analytics->Sent(), testing::Contains(testing::HasSubstr("str_field8=" + requestId))) << "as the click";
    TapButton("OK");
    app.Run(1);
    EXPECT_FALSE(popup);
}

TEST_F(OfferPopup, TwoTapsAreOnePurchase) {
    int bought = 0;
    auto popup = Open(ItemOf("", Coins, Costing("VirtualCurrency", 300)), [&] { ++bought; });
    // No time passes between the two presses, so the popup's own state has to stop the second one;
    // it can't rely on having been destroyed.
    popup->buyButton->onClick();
    popup->buyButton->onClick();
    EXPECT_EQ(bought, 1);
    // The close hook has already run inside the click, while the popup itself goes during the
    // following second.
    EXPECT_EQ(closed, 1);
    app.Run(1);
    EXPECT_FALSE(popup);

    popup = Open(ItemOf("", Coins, Costing("VirtualCurrency", 300)), [&] { ++bought; });
    popup->closeButton->onClick();
    // The close button came first, again with no time between, so a popup on its way out must
    // ignore the buy button.
    popup->buyButton->onClick();
    EXPECT_EQ(bought, 1) << "he has left it";
}

TEST_F(OfferPopup, WithoutANetworkHeCanTryAgain) {
    int bought = 0;
    auto popup = Open(ItemOf("", Coins, Costing("VirtualCurrency", 300)), [&] { ++bought; });
    Device::Current->reachability = Reachability::NotReachable;
    popup->buyButton->onClick();
    ExpectNoScreenFaults("offer-offline");
    // This retry happens while the network is still away and must buy nothing. The network
    // returning buys nothing by itself either: the count stays 0 until the button is pressed
    // again.
    TapButton("Retry");
    app.Run(0.5);
    Device::Current->reachability = Reachability::LocalNetwork;
    EXPECT_EQ(bought, 0);
    popup->buyButton->onClick();
    EXPECT_EQ(bought, 1);
}

TEST_F(OfferPopup, APaymentThatComesLaterEndsTheWait) {
    auto popup = OpenLive("Billing", [](bool, const auto&) {});
    // The press starts a payment, and the deferral raised next turns the wait into "STILL
    // PROCESSING". The later answer of 200 for "m", the id OpenLive gave, replaces that with the
    // good news.
    popup->buyButton->onClick();
    (*IStorePurchases::OnPurchaseDeferred)();
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("STILL PROCESSING"));
    (*ShopHandler::OnBuyAnswer)("m", 200, nullptr);
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("Woohoo!\nGood things come to those who wait!"));
}

TEST_F(OfferPopup, APaymentThatIsRefusedLaterEndsTheWaitToo) {
    // The test keeps its own pointer to the store, because the refusal has to come from it after
    // the deferral. It must be the current store before the buy button is pressed.
    auto store = std::make_shared<ScriptedStore>();
    IStorePurchases::Current = store;
    auto popup =
        Open(ItemOf(R"("title": "Bag of Coins")", Coins, R"("type": "APP_STORE", "costList": [[{"Amount": 5}]])"));
    popup->buyButton->onClick();
    (*IStorePurchases::OnPurchaseDeferred)();
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("STILL PROCESSING"));
    // Here the end comes from the store's failure callback and not from OnBuyAnswer, so both
    // routes must be able to end a deferred wait.
    store->onFailure(PurchaseFailureReason::PaymentDeclined);
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("Payment declined"));
}

TEST_F(OfferPopup, ItsOpenerHearsOnceThatItHasGone) {
    // Three ways out: the popup's button, the back key pressed twice in a row, and its object
    // being destroyed from outside. The last gives the popup no click to react to, yet the opener
    // must hear the same.
    const std::pair<const char*, std::function<void(Ref<MerchandizeOfferPopup>)>> ways[] = {
        {"cross", [](Ref<MerchandizeOfferPopup> popup) { popup->closeButton->onClick(); }},
        {"back key", [](Ref<MerchandizeOfferPopup> popup) { popup->OnDeviceBack(), popup->OnDeviceBack(); }},
        {"scene", [](Ref<MerchandizeOfferPopup> popup) { DestroyNow(Ref(&popup->Owner())); }},
    };
    for (const auto& [name, leave] : ways) {
        // The counter belongs to the fixture and would otherwise carry over from one way to the
        // next.
        closed = 0;
        std::vector<bool> told;
        auto popup = OpenLive("Billing", [&](bool confirmed, const auto&) { told.push_back(confirmed); });
        EXPECT_EQ(*MerchandizeOfferPopup::Shown, popup);
        // Both callbacks write to one list, which checks order as well as number. The offer's
        // callback adds false, for not confirmed, and onClosed adds true, so the list must be
        // exactly false, true; a second call of either would lengthen it.
        popup->onClosed = [&] { told.push_back(true); };
        leave(popup);
        app.Run(1);
        EXPECT_FALSE(popup) << name;
        EXPECT_FALSE(*MerchandizeOfferPopup::Shown);
        EXPECT_EQ(closed, 1) << name;
        EXPECT_THAT(told, testing::ElementsAre(false, true)) << name;
    }
}

TEST_F(OfferPopup, OneThatEndsCanOnlyBeLeft) {
    auto item = ItemOf(R"("title": "Short")", Coins, Costing("VirtualCurrency", 300));
    // Replaces the long sale from ItemOf. Open uses up 0.5 of these 10 seconds, so the button
    // still works at first; the 12 seconds run below carry the popup past the end.
    item->PurchaseConstraints.EndDate = TimeUtility::GetServerTime() + 10;
    item->UiMetaDataList.front().ShouldShowCloseButton = false;
    auto popup = Open(item);
    EXPECT_TRUE(popup->buyButton->interactable);
    EXPECT_FALSE(popup->closeButton->Owner().ActiveSelf());
    app.Run(12);
    EXPECT_FALSE(popup->buyButton->interactable);
    // The close button was hidden on request, but once nothing can be bought it has to appear, or
    // the player would have no button left to press.
    EXPECT_TRUE(CanBeReached(popup->closeButton));
    ExpectNoScreenFaults("offer-over");
}

TEST_F(OfferPopup, AGiftWaitsForTheServer) {
    auto popup = OpenLive("CollectResource", [](bool, const auto&) {});
    popup->buyButton->onClick();
    // From the press to the server's answer the popup is locked: the button is off and the back
    // key does nothing, so the gift can't be asked for twice or left halfway.
    EXPECT_FALSE(popup->buyButton->interactable);
    popup->OnDeviceBack();
    app.Run(1);
    ASSERT_TRUE(popup) << "the back key waits, too";
    (*ShopHandler::OnBuyAnswer)("m", 400, nullptr);
    app.Run(0.5);
    // A 400 keeps the popup open and frees the button, which is what allows the second try below.
    EXPECT_TRUE(popup->buyButton->interactable);
    EXPECT_TRUE(LabelReading("Oops..."));

    popup->buyButton->onClick();
    (*ShopHandler::OnBuyAnswer)("m", 200, nullptr);
    app.Run(1);
    EXPECT_FALSE(popup);
    // The gift is the 2500000 coins that OpenLive puts into the item, shortened to 2.50M.
    EXPECT_TRUE(LabelReading("2.50M")) << "what he got is shown";
}

}

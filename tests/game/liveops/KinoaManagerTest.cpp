/*
 * Drives the live-ops manager from start-up and sign-in to what it tells the network and what it
 * puts into the shop. Wallet, champ and test events feed a player state that is sent with pauses,
 * while pushed messages become shop items or are kept out. The fixture has a player signed in
 * before each test, and time moves on only when a test runs the app.
 */
#include "game/liveops/offers/KinoaManager.h"

#include "game/authentication/UserService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/startup/StartupHooks.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/liveops/Register.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/shop/store/IAPHandler.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/game/liveops/LiveOpsTest.h"
#include "tests/support/Mutate.h"

namespace liveops {
namespace {

using gameContent::ShopItemDto;
using shop::ShopHandler;
using splash::StartupHooks;

class KinoaManagerTest : public LiveOpsTest {
protected:
    // The order is that of a real start: the flow is enabled, the handlers are registered, the
    // set-up hook fires and has time to finish, and then the user 42 arrives.
    KinoaManagerTest() {
        SetRemote("enable_kinoa_flow", "true");
        app.web.On("POST", "/shopUserMetadata", {.status = 200, .body = "[]"});
        Register();
        (*StartupHooks::SetUpLiveOps)();
        app.Run(0.2);
        (*authentication::UserService::OnUserChanged)("42");
        app.Run(0.2);
    }

    static KinoaManager& Manager() { return *KinoaManager::Instance(); }
    static std::shared_ptr<ShopItemDto> InShop(const char* message) {
        return ShopHandler::Instance()->GetShopItemForKinoa(message);
    }
    // Parses the last state that reached the network, so it shows nothing of changes still waiting
    // to be sent.
    KinoaPlayerState Told() const { return FromJson<KinoaPlayerState>(network->lastState.CoreData); }
};

TEST_F(KinoaManagerTest, TellsTheNetworkHowThePlayerIsDoingWithPausesBetween) {
    wallet_and_xp::XP::Instance()->Set({.level = 5});
    // Lets the updates caused by signing in go out first, so that the count taken next stays still
    // until the test makes changes.
    app.Run(6);
    int before = CountCalls("update_player_state");
    (*StartupHooks::OnChampDataReceived)();
    // Three changes within three seconds are held back and end in a single update. It carries the
    // state at the time of sending, so the coins are 30 and not 10.
    for (int coins : {10, 20, 30}) {
        wallet_and_xp::Wallet::Instance()->virtualWalletsData["COINS"].Amount = coins;
        (*wallet_and_xp::Wallet::OnVirtualWalletBulkUpdateEvent)({});
        app.Run(1);
    }
    EXPECT_EQ(CountCalls("update_player_state"), before);
    app.Run(6);
    EXPECT_EQ(CountCalls("update_player_state"), before + 1);
    EXPECT_EQ(Told().PlayerProfile->UserId, "42");
    EXPECT_EQ(Told().PlayerProfile->XPLevel, 5);
    EXPECT_EQ(Told().PlayerProfile->Coins, 30);
    EXPECT_FALSE(Told().ChampData || Told().GearData);
}

TEST_F(KinoaManagerTest, CountsItemsByTheirKinds) {
    // No rarity is given, which is why the three champs are later counted as COMMON.
    auto collect = [](const std::string& style) {
        auto champ = std::make_shared<character::CharacterModelInfoData>();
        champ->nft = std::make_shared<character::CharacterDisplayConfig>();
        champ->nft->traits = {{.name = "Style", .value = style}};
        return champ;
    };
    auto& store = *character::CharacterModelInfo::Instance();
    store.revealedCharacterModelInfos =
        std::make_shared<character::Items>(character::Items{collect("Pusher"), collect("Pusher")});
    (*StartupHooks::OnChampDataReceived)();
    // Adds a Server to the tallies of styles and rarities, which then come to 3. ChampCount stays
    // at the 2 revealed champs.
    Manager().UpdateNftData("COLLECTED_CHAMPS_COUNT", {collect("Server")});
    app.Run(6);
    EXPECT_EQ(Told().ChampData->ChampCount, 2);
    EXPECT_EQ(WriteJson(Told().ChampData->ChampPlayStyles), R"({"Pusher":2,"Server":1})");
    EXPECT_EQ(WriteJson(Told().ChampData->ChampRarity), R"({"COMMON":3})");
}

TEST_F(KinoaManagerTest, TellsWhichTestsAreOver) {
    (*StartupHooks::OnChampDataReceived)();
    (*ABTestHandler::OnAbTestConfigured)(
        {{{.VariantName = "old", .VariantNo = 1}, {.VariantName = "a.b.c", .VariantNo = 2}}});
    app.Run(6);
    // Dots in a test's name are sent as underscores.
    EXPECT_EQ(WriteJson(*Told().AbTestVariants), R"({"old":1,"a_b_c":2})");
    (*authentication::UserService::OnUserChanged)("42");
    app.Run(0.2);
    (*ABTestHandler::OnAbTestConfigured)({{{.VariantName = "a.b.c", .VariantNo = 3}}});
    app.Run(6);
    // After the second sign-in the configuration no longer has "old". It is reported as -1 instead
    // of being left out, so the network learns that the test has ended.
    EXPECT_EQ(WriteJson(*Told().AbTestVariants), R"({"a_b_c":3,"old":-1})");
}

TEST_F(KinoaManagerTest, TurnsMessagesIntoOffersOfTheShop) {
    Push({MakeOffer("a1")});
    auto item = InShop("a");
    ASSERT_TRUE(item);
    EXPECT_EQ(item->UiMetaData()->Title, "Offer a1");
    EXPECT_EQ(item->Type, "IN_GAME");
    EXPECT_EQ(item->CostList()->at(0).Amount, 70);
    EXPECT_EQ(item->RewardsList.at(0).Amount, 500);
    EXPECT_EQ(item->PurchaseConstraints.UserPurchaseLimit, 3);
    // One of the 3 allowed purchases is left, which makes 2 bought. An unknown message counts as
    // 0.
    EXPECT_EQ(Manager().GetPurchasedCount("a"), 2);
    EXPECT_EQ(Manager().GetPurchasedCount("b"), 0);

    // Others that come leave it, and its message, where they are.
    Message unreadable = MakeOffer("u1");
    // A body that is a number instead of an object can't be turned into a price, so this message
    // gives no item.
    unreadable->CustomTemplate->Buttons["cta_text"].Resources->at(0).Body = 7;
    Message gift = MakeOffer("g1");
    // Taking out the price makes the item free, and a message without an eligibility limit is sold
    // without one, written as -1.
    gift->CustomTemplate->Buttons["cta_text"].Resources->erase(
        gift->CustomTemplate->Buttons["cta_text"].Resources->begin());
    gift->EligibilityLimit.reset();
    Push({gift, unreadable});
    // The very same item is expected, not an equal one, so a later delivery of other messages must
    // not rebuild it.
    EXPECT_EQ(InShop("a"), item);
    EXPECT_FALSE(InShop("u"));
    EXPECT_EQ(InShop("g")->CostList()->at(0).Amount, 0);
    EXPECT_EQ(InShop("g")->PurchaseConstraints.UserPurchaseLimit, -1);
    EXPECT_EQ(CountCalls("delete a1"), 0);

    // A later delivery of the same message replaces the item and has the old one deleted from the
    // network.
    Push({MakeOffer("a2", 5)});
    EXPECT_EQ(InShop("a")->KinoaUuId, "a2");
    EXPECT_GT(CountCalls("delete a1"), 0);
}

TEST_F(KinoaManagerTest, OffersNothingForMoneyWithoutAStore) {
    shop::IAPHandler& store = *shop::IAPHandler::Instance();
    Push({MakeStoreOffer("s1"), MakeOffer("a1")});
    // The hook finds the message that sells a store product. For a product without one it answers
    // a null JSON value, not an empty object.
    EXPECT_EQ((*shop::IAPHandler::LiveOfferParameters)("bundle")->operator[]("kinoaInApMessageUuid").AsText(), "s1");
    EXPECT_TRUE((*shop::IAPHandler::LiveOfferParameters)("other")->IsNull());
    character::CharacterDataHandler::AreAllCharactersLoaded = true;
    Manager().StartKinoaFlow(false);
    app.Run(0.2);
    EXPECT_TRUE(InShop("s"));

    // The flow was still waiting for the store. Its failure lets the initialisation finish and
    // takes out the offer for money, while the one for coins stays.
    store.HasFailedToOpen = true;
    app.Run(0.2);
    EXPECT_TRUE(Manager().IsInitializationDone);
    EXPECT_FALSE(InShop("s"));
    EXPECT_TRUE(InShop("a"));
    Push({MakeStoreOffer("s2")});
    EXPECT_FALSE(InShop("s"));
    // The offer is just kept out of the shop; its message is not deleted.
    EXPECT_EQ(CountCalls("delete s1"), 0);
}

TEST_F(KinoaManagerTest, KeepsNothingOfAGuestWhoBecomesAnotherUser) {
    Push({MakeOffer("a1")});
    (*authentication::UserService::OnUserChanged)("43");
    // Checked before the app runs on, so the old user's offers must go at once and not after the
    // new sign-in.
    EXPECT_FALSE(InShop("a"));
    app.Run(0.2);
    EXPECT_EQ(network->PlayerId(), "43");
    EXPECT_EQ(CountCalls("create 43"), 1);
}

TEST_F(KinoaManagerTest, OddMessagesDoNoHarm) {
    app.Expect("Error while downloading the image");
    // A fixed seed gives the same sequence in each run, so a round that fails can be repeated.
    std::mt19937 luck(7);
    std::string offers = WriteJson(LiveOffers::All());
    for (int round = 0; round < 500; ++round) {
        std::vector<LiveOffer> odd;
        // Damage that breaks the text itself is skipped here, as the test is after messages that
        // can still be read but hold odd values.
        if (!TryReadJson(Mutated(offers, luck), odd)) continue;
        Messages messages;
        for (const LiveOffer& offer : odd) messages.push_back(std::make_shared<InAppMessage>(offer.message));
        network->Push(messages);
        app.Step(0.1);
        // The results are ignored; the calls just have to survive such messages.
        for (const Message& message : messages) Manager().GetPurchasedCount(message->MessageId);
        Manager().GetKinoaBuyShopItemParameters("live_tiger_bundle");
    }
}

}
}

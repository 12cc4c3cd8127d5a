/*
 * Tests when a nudge may pop up, which product it offers and what becomes of a hidden shop item
 * once it was offered. Remote settings hold the triggers and one nudge, the shop list holds two
 * items, and the tests feed figures in through the same hooks that the game raises. GetReady must
 * come before Ask, because it brings up the manager that answers the hooks. What was shown lives
 * in ReaderWriter, so it outlasts Restart and has to be deleted where a test wants a fresh start.
 */
#include "game/authentication/UserService.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/CachedCategory.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/liveops/nudges/NudgeSystemManager.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/shop/store/IAPHandler.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/SignedInPlayer.h"

using namespace liveops;
using core::ReaderWriter;
using core::TimeUtility;
using gameContent::StaticDataUseCase;
using launchpad::HomeHooks;
using launchpad::LobbyHooks;
using shop::IAPHandler;
using shop::ShopHandler;

namespace {

/// The shop hides "secret" and shows "open". One nudge offers them from the tenth match on.
class Nudges : public SignedInPlayer {
protected:
    Nudges() {
        NudgeSystemManager::Register();
        // A match count doesn't go below 0, so the rule of "never" can't hold, while "played"
        // holds from 10 on.
        SetRemote("nudge_triggers_data",
                  R"([{"triggerId": "never", "triggerCriteria": "{\"<\": [{\"var\": \"no_of_matches\"}, 0]}"},
                      {"triggerId": "played", "triggerCriteria": "{\">=\": [{\"var\": \"no_of_matches\"}, 10]}"}])");
        SetNudge({});
        LoadShop();
        ui::UiManager::CurrentUiPage = ui::UiPage::Playground;
        *character::CharacterDataHandler::AreAllCharactersLoaded = true;
    }

    // Members in changes replace the defaults of the same name. Each call starts from the defaults
    // again, so changes don't pile up. The products stand in the order in which they are tried:
    // "gone" isn't in the shop, "Secret" differs from the shop's "secret" by its capital, and
    // "open" is what remains when "Secret" can't be offered.
    static void SetNudge(const Json& changes) {
        Json nudge = Json::Parse(R"({"nudgeId": "first", "triggerId": "played", "lifetimeFrequency": 5,
            "product": [{"productId": "gone"}, {"productId": "Secret", "fakePurchaseLimit": 1, "fakeExpiryTime": 3600},
                        {"productId": "open"}]})");
        for (const auto& [name, value] : changes.Members()) nudge.Set(name, value);
        SetRemote("nudges_data", Json().Add(nudge).ToString());
    }
    /// As the server sends it.
    static void LoadShop() {
        // The items end 25 hours from now, well after the longest run of a test, so an item that
        // vanishes earlier does so because of the nudge's own fakeExpiryTime.
        int64_t now = TimeUtility::GetServerTime();
        auto item = [&](int id, const char* storeId, bool isHidden) {
            return Json()
                .Set("id", id)
                .Set("appId", "tessivo.ralvanto")
                .Set("type", "IN_GAME")
                .Set("storeId", storeId)
                .Set("purchaseConstraints",
                     Json().Set("userPurchaseLimit", -1).Set("startDate", now - 100).Set("endDate", now + 90'000))
                .Set("uiMetaData", Json().Add(Json().Set("itemRank", 7).Set("forceInvisible", isHidden)));
        };
        // The new items replace the old ones, so "secret" arrives hidden again and has to be
        // revealed anew. Lists filtered from the old items are dropped before the listeners hear
        // of the load, or they could still find the old ones.
        auto& data = *StaticDataUseCase::Instance();
        data.shopItems =
            FromJson<gameContent::ShopItemList>(Json().Add(item(1, "secret", true)).Add(item(2, "open", false)));
        data.DropFilteredLists();
        (*gameContent::CachedCategory::OnLoaded)(gameContent::StaticDataTypes::SHOP_ITEM,
                                                 gameContent::DataOrigin::Server);
    }
    void GetReady() {
        // Nudges must get ready even when the app store couldn't be opened.
        IAPHandler::Instance()->HasFailedToOpen = true;
        // Called for its effect: after Restart this brings the manager back.
        NudgeSystemManager::Instance();
        app.Run(0.1);
        EXPECT_TRUE(HomeHooks::AreNudgesReady());
    }
    // Asks for a nudge and tells whether one came. A popup that came is closed at once, so the
    // next call isn't held up by it, but it still counts as shown for limits and pauses.
    static bool Ask() {
        (*HomeHooks::OnNudgeWanted)({});
        bool hasCome = NudgeSystemManager::Instance()->isNMSPopupVisible;
        if (Ref popup = *shop::MerchandizeOfferPopup::Shown) popup->Close();
        EXPECT_FALSE(NudgeSystemManager::Instance()->isNMSPopupVisible);
        return hasCome;
    }
    /// The app forgets what it doesn't store.
    static void Restart() { DestroyNow(Ref(&NudgeSystemManager::Instance()->Owner())); }
    /// All products so far.
    static std::string Offered() {
        std::vector<std::string> products;
        // The keys are the ids as the nudge spells them, hence "Secret" with a capital.
        Json shown = ReaderWriter::GetData<Json>("SHOWN_STORE_PRODUCT_IDS");
        for (const auto& [product, data] : shown.Members()) products.push_back(product);
        return Join(products, " ");
    }
    static bool IsInShop(const char* storeId) { return ShopHandler::Instance()->GetActiveShopItem(storeId) != nullptr; }
};

TEST_F(Nudges, OneComesWhenItsRuleHolds) {
    GetReady();
    EXPECT_FALSE(Ask());
    (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
    // The figure alone reveals nothing; the hidden item enters the shop when the nudge is shown.
    EXPECT_FALSE(IsInShop("secret"));
    EXPECT_TRUE(Ask());
    EXPECT_TRUE(IsInShop("secret"));
}

TEST_F(Nudges, NoneComesOverAnotherOffer) {
    GetReady();
    (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
    auto popup = shop::MerchandizeOfferPopup::Make();
    popup->Show(ShopHandler::Instance()->GetShopItemDto("open"), nullptr, "", nullptr, "", "");
    (*HomeHooks::OnNudgeWanted)({});
    // Asked through the hook and not through Ask, which would close the other offer. Nothing is
    // recorded, so the refused nudge has used up none of its showings.
    EXPECT_EQ(Offered(), "");
    popup->Close();
    EXPECT_TRUE(Ask());
}

TEST_F(Nudges, LimitsAndPausesKeepThemRare) {
    const struct {
        const char* nudge;
        /// Asked for at once, after a minute and after an hour.
        std::vector<bool> comes;
    } cases[] = {
        {"{}", {true, true, true}},
        {R"({"placement": ["shop_flow"]})", {false, false, false}},
        {R"({"placement": ["shop_flow", "launchpad_view"]})", {true, true, true}},
        {R"({"lifetimeFrequency": 2})", {true, true, false}},
        {R"({"localCoolDownPeriod": 3600})", {true, false, true}},
        {R"({"globalCoolDownPeriod": 3600})", {true, false, true}},
        {R"({"product": []})", {false, false, false}},
        {R"({"triggerId": "never"})", {false, false, false}},
    };
    // The three asks come at about 0, 60 and 3660 seconds. A pause of 3600 therefore stops the
    // second but not the third, and a lifetimeFrequency of 2 stops the third. The default of 5 is
    // out of reach here.
    for (const auto& [nudge, comes] : cases) {
        Restart();
        // Destroying the manager leaves the stored counts of the last case, which would use up the
        // limits of this one. The global pause has a key outside the "SHOWN_" group and needs its
        // own deletion.
        ReaderWriter::DeleteAllThatBeginWith("SHOWN_");
        ReaderWriter::DeleteData("GLOBAL_COOLDOWN_TIME");
        SetNudge(Json::Parse(nudge));
        LoadShop();
        GetReady();
        (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
        std::vector<bool> came{Ask()};
        for (int seconds : {60, 3600}) {
            app.Run(seconds, 60);
            came.push_back(Ask());
        }
        EXPECT_EQ(came, comes) << nudge;
    }
}

TEST_F(Nudges, ThoseOfTheLastPlayerDontKeepTheNextOnesAway) {
    SetNudge(Json().Set("lifetimeFrequency", 1));
    for (const char* player : {"42", "43"}) {
        SCOPED_TRACE(player);
        GetReady();
        (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
        // The limit is 1, so the second ask fails. Player "43" must start from zero although the
        // manager lives on, so it has to forget what it holds in memory too.
        EXPECT_TRUE(Ask());
        EXPECT_FALSE(Ask());
        ReaderWriter::DeleteAllThatBeginWith("SHOWN_"); // as a log-out does
        (*authentication::UserService::OnUserChanged)(player);
        app.Run(0.1);
        LoadShop();
    }
}

TEST_F(Nudges, WhatWasBoughtIsNotOfferedAgainForAWhile) {
    SetNudge(Json().Set("pauseTime", 600));
    GetReady();
    (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
    EXPECT_TRUE(Ask());
    EXPECT_EQ(Offered(), "Secret");
    // The app store knows it in small letters.
    (*shop::IStorePurchases::OnPurchased)("secret", TimeUtility::GetServerTime());
    // The purchase pauses "Secret" for 600 seconds although its id comes in another case, and the
    // choice moves on to "open".
    EXPECT_TRUE(Ask());
    EXPECT_EQ(Offered(), "Secret open");
}

TEST_F(Nudges, WhatIsSoldOutForHimIsNotOffered) {
    GetReady();
    (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
    // One purchase reaches the limit of 1 that the nudge sets for "Secret". The limit of "open"
    // stays -1, which one purchase doesn't exhaust.
    auto bought = gameContent::ShopItemDto::PurchaseCountOf->Add([](auto&&...) { return 1; });
    EXPECT_TRUE(Ask());
    EXPECT_EQ(Offered(), "open");
}

TEST_F(Nudges, AHiddenItemStaysInTheShopUntilItsEnd) {
    GetReady();
    (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
    Ask();
    LoadShop();
    EXPECT_TRUE(IsInShop("secret")) << "after a reload";
    Restart();
    LoadShop();
    // The load alone doesn't reveal it; only the manager that GetReady brings back does, from what
    // was stored.
    EXPECT_FALSE(IsInShop("secret"));
    GetReady();
    EXPECT_TRUE(IsInShop("secret")) << "after a restart";
    auto item = ShopHandler::Instance()->GetActiveShopItem("secret");
    // The nudge's fakePurchaseLimit of 1 has replaced the shop's -1, and the rank has gone from 7
    // to 0.
    EXPECT_EQ(item->PurchaseConstraints.UserPurchaseLimit, 1);
    EXPECT_EQ(item->UiMetaData()->ItemRank, 0);

    app.Run(3600, 60);
    EXPECT_FALSE(IsInShop("secret"));
    // This load gives the item a fresh endDate, yet the hour from fakeExpiryTime still decides.
    LoadShop();
    EXPECT_FALSE(IsInShop("secret")) << "after its end";
}

TEST_F(Nudges, WhatCostsMoneyNeedsAStoreThatSellsIt) {
    GetReady();
    (*LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 10);
    // GetReady has marked the store as failed to open, so items of this type can't be sold now.
    for (const auto& item : StaticDataUseCase::Instance()->shopItems) item->Type = "APP_STORE";
    EXPECT_FALSE(Ask());
}

TEST_F(Nudges, FiguresCountOn) {
    ReaderWriter::SetInt("GEAR_EQUIPPED_COUNT", 4);
    GetReady();
    (*LobbyHooks::OnNudgeTriggerValue)("GEAR_EQUIPPED_COUNT", 1);
    (*character::CharactersModelInfoUseCase::OnGearSlotUnlocked)();
    (*wallet_and_xp::GlobalResource::OnCollected)("COLLECTED_GEAR_COUNT", {nullptr, nullptr});
    (*battle::ResultNeighbours::OnNudgeTrigger)("no_of_matches", 12);
    (*LobbyHooks::OnNudgeTriggerValue)("something", 1);
    // The stored 4 and the 1 reported make 5, so that figure is an increase and not a new total.
    // The collected gear counts by the length of its list, 2, even though both entries are null. A
    // name the system doesn't know is left out.
    Json figures = ReaderWriter::GetData<Json>("UserResourcesJsonLogic");
    EXPECT_EQ(figures["GEAR_EQUIPPED_COUNT"], 5);
    EXPECT_EQ(figures["GEAR_SLOT_UNLOCK"], 1);
    EXPECT_EQ(figures["COLLECTED_GEAR_COUNT"], 2);
    EXPECT_EQ(figures["no_of_matches"], 12);
    EXPECT_FALSE(figures.Find("something"));
    EXPECT_TRUE(figures.Find("DSI"));
    // The total is also written back under its own key, where the 4 came from.
    EXPECT_EQ(ReaderWriter::GetInt("GEAR_EQUIPPED_COUNT"), 5);

    (*wallet_and_xp::Wallet::OnCurrencyDataChanged)();
    EXPECT_EQ(ReaderWriter::GetData<Json>("UserResourcesJsonLogic"), figures) << "a changed balance keeps them";
}

}

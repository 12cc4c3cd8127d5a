/*
 * Opens the shop's smaller screens on a test app and reads what they show: popups, the seasonal
 * balance, the mark on new items and the cash page. Wallet balances and server data are set first,
 * then a screen is filled, tapped or closed, and its labels are compared.
 */
#include "game/api/AppModule.h"
#include "game/core/device/Clipboard.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/shop/popups/DropRatePopup.h"
#include "game/shop/spare/NewShopItemBanner.h"
#include "game/shop/spare/SeasonalCurrencyUI.h"
#include "game/shop/spare/ShopHowToGetCurrencyPopup.h"
#include "game/shop/spare/ShopTab.h"
#include "game/ui/build/Page.h"
#include "tests/game/wallet_and_xp/WalletFixture.h"

namespace shop {
namespace {

class ShopScreens : public wallet_and_xp::WalletFixture {};

TEST_F(ShopScreens, DropRatesAreListedAnewEachTime) {
    auto popup = DropRatePopup::Make();
    popup->Show({{"Old", "1%"}});
    app.Run(0.5);
    // Closing only deactivates the popup, so the same object is shown again below and must drop
    // its old row.
    popup->OnDeviceBack();
    app.Run(0.5);
    EXPECT_FALSE(popup->Owner().ActiveSelf());
    // The long name strains the layout, which the check for screen faults then examines.
    popup->Show({{"2,500,000 Coins and the Thunderstorm Champion's Feathered Cap", "62.5%"}, {"Cap", "37.5%"}});
    ExpectNoScreenFaults("drop-rates");
    EXPECT_FALSE(LabelReading("Old"));
}

TEST_F(ShopScreens, TheWaysToACurrencyAreNumbered) {
    // The raw string leaves \n to be read as a JSON escape, so the text has three lines, the
    // second of them empty.
    SetRemote("how_to_get_cash_currency_desc", R"("Win a <bold>tournament</bold>\n\nOpen chests")");
    ShopHowToGetCurrencyPopup::Make()->Show(false);
    ExpectNoScreenFaults("how-to-get");
    // The empty line isn't shown but still uses up its number, so the second way is numbered 3.
    EXPECT_TRUE(LabelReading("1. Win a tournament\n3. Open chests")) << testing::PrintToString(ShownTexts());
    Tap("OK");
    EXPECT_FALSE(FindObject("HowToGetCurrency"));
}

TEST_F(ShopScreens, TheSeasonsCurrencyIsShortFromAThousandOn) {
    auto view = SeasonalCurrencyUI::Make(*SceneObject::Make());
    view->Initialize();
    EXPECT_EQ(view->valueText->text, "0");
    Hold("SEASONAL", 1500);
    // Initialize runs again after the balance has changed. 1500 is shown in thousands, with two
    // decimals.
    view->Initialize();
    EXPECT_EQ(view->valueText->text, "1.50K");
}

TEST_F(ShopScreens, AnItemIsMarkedUntilItWasSeen) {
    auto item = std::make_shared<gameContent::ShopItemDto>();
    item->Id = 7;
    item->AppId = api::AppModule::GetGameId();
    gameContent::StaticDataUseCase::Instance()->shopItems.push_back(item);
    ShopHandler::Instance()->GetShopData();
    SceneObject& card = *SceneObject::Make();
    auto banner = card.Add<NewShopItemBanner>();
    banner->newBanner = SceneObject::Make("New", &card);
    // The flag false keeps the mark hidden although the item is new; with true it depends on
    // whether the item was seen.
    banner->Initialize(item, false);
    EXPECT_FALSE(banner->IsActive());
    banner->Initialize(item, true);
    EXPECT_TRUE(banner->IsActive());
    banner->MarkSeen();
    banner->Initialize(item, true);
    EXPECT_FALSE(banner->IsActive());
}

TEST_F(ShopScreens, TheCashPageOffersTheAmountsThatArentFeatured) {
    Serve("cashProducts", R"({"data": {"cashProductDtoList": [
        {"amount": 5000, "currency": "QEL", "name": "Mountain of Money", "type": "NORMAL"},
        {"amount": 10, "currency": "QEL", "name": "Purse", "type": "NORMAL"},
        {"amount": 25, "currency": "QEL", "type": "FEATURED"}]}})");
    auto own = [](const char* deposit) {
        Held().SetWallet({.currencyCode = "QEL", .depositAmount = Decimal::Parse(deposit), .blockchainAddress = "0x12"},
                         true);
    };
    // The page is filled with a balance of 5, and the later change to 2500000 has to reach the
    // open tab.
    own("5");
    launchpad::LobbyPage page = launchpad::MakeLobbyPage(MakeLayer("Lobby", 0), "Money");
    page.root.SetActive(false);
    spare::ShopTab::Fill(page);
    auto tab = page.root.Get<spare::ShopTab>();
    tab->ShowTab("");
    own("2500000");
    ExpectNoScreenFaults("spare-cash");
    EXPECT_TRUE(LabelReading("2.50M")) << testing::PrintToString(ShownTexts());
    // Normal amounts are sorted upwards, though the server sent 5000 first. The featured 25 is
    // left out, so the third button has nothing to offer and is switched off.
    EXPECT_EQ(tab->cashUIButtons[0]->item.amount, 10);
    EXPECT_EQ(tab->cashUIButtons[1]->item.amount, 5000);
    EXPECT_FALSE(tab->cashUIButtons[2]->Owner().ActiveSelf());

    Tap("Copy");
    EXPECT_EQ(Clipboard::GetText(), "0x12");
    // The "copied" text shows and hides by its scale, so half size is taken as the border. It is
    // gone again within 3 seconds.
    auto isTold = [&] { return tab->walletAddress->copiedText->transform.LocalScale().x > 0.5f; };
    EXPECT_TRUE(isTold());
    app.Run(3);
    EXPECT_FALSE(isTold());
    tab->HideTab();
    // A hidden tab no longer follows the wallet, so the text keeps the balance from before.
    own("1");
    EXPECT_EQ(tab->balanceText->text, "2.50M");
}

}
}

/*
 * Plays a buyer's way through the market: looking at offers, being refused, paying, and hearing
 * that his own champs are sold. Serve comes first in each test, because the market asks for its
 * listings as soon as it opens. Answers for buyNftInVM are set before the tap on BUY that needs
 * them. An answer set later for the same address takes the place of the earlier one, and several
 * tests use this to change the server's mind halfway.
 */
#include "engine/device/Device.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/panel/UiPage.h"
#include "tests/stories/market/MarketTest.h"

TEST_F(MarketTest, EachOfferShowsWhatItCosts) {
    // The prices and the long name try the width of the cards. EnterMarket gives the player 1,000
    // tokens, so Finn at 999 is just within reach and Mira at 1500 is not. Number 4 is the
    // player's own, which is why END SALE can be tapped below.
    Serve({{.number = 1, .champ = "Pim", .price = "12.5"},
           {.number = 2,
            .champ = "Aurora",
            .price = "1234567.25",
            .name = "Bartholomew the Unbeatable of Northern Harbour"},
           {.number = 3, .champ = "Mira", .price = "1500"},
           {.number = 4, .champ = "Bram", .price = "40", .userId = OwnId},
           {.number = 5, .champ = "Finn", .price = "999"}});
    EnterMarket();
    ExpectNoScreenFaults("market-full");
    phone.Tap("END SALE");
    ExpectNoScreenFaults("market-end-sale");
    phone.PressBack();
    phone.Tap("Mira");
    phone.WaitForText("Insufficient Funds");
    ExpectNoScreenFaults("buy-too-dear");
}

TEST_F(MarketTest, AMarketWithoutOffersSaysWhy) {
    Serve({});
    EnterMarket();
    phone.WaitForText("No Champs available at this time.\nCheck back later!");
    ExpectNoScreenFaults("market-empty");
    // From here on the server fails instead of sending an empty list. This is seen only with the
    // next request, so the test moves on to Passes to cause one.
    phone.Web().On("GET", "*/listings?*", {.status = 500});
    phone.Tap("Passes");
    phone.WaitForText("Unable to connect to the marketplace. Please try again later.");
    ExpectNoScreenFaults("market-failed");
    // Closing the message leads out of the market to the lobby, where QUICK PLAY is, and not back
    // to an empty page.
    phone.Tap("OKAY");
    phone.WaitForButton("QUICK PLAY");
}

TEST_F(MarketTest, ABoughtChampStandsInTheLobby) {
    Serve({{.number = 1, .champ = "Pim"}});
    EnterMarket();
    // The address is checked when the purchase is sent. 7001 is 7000 plus the offer's number 1, as
    // Write puts it together, and 12.5 is the price an Offer has when none is given.
    phone.Web().On("POST", "*/buyNftInVM?*", [&](const WebRequest& request) {
        EXPECT_THAT(request.url, testing::HasSubstr("userMarketplaceListingId=7001&platform=Android&"
                                                    "buyerListingPrice=12.5&currency=QEL"));
        return Sell({.number = 1, .champ = "Pim"});
    });
    phone.Tap("Pim");
    ExpectNoScreenFaults("buy-champ");
    // The spot is kept because the second tap has to land there whether or not the button is still
    // shown. Neither that tap nor the back key may send a second purchase or break off the first,
    // hence the count of one call further down.
    Vec2 buy = phone.WaitForButton("BUY  12.5");
    phone.TapAt(buy);
    phone.TapAt(buy);
    phone.PressBack();
    ExpectNoScreenFaults("buy-processing");
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    ExpectNoScreenFaults("buy-success");
    EXPECT_EQ(phone.CountCalls("buyNftInVM"), 1);
    phone.Tap("GO TO INVENTORY");
    phone.Run(1);
    // The way to the inventory is read from the tab that the panel has saved. The champ is looked
    // up as item-1, the id that Write makes from number 1, so he must have been taken from the
    // answer to the purchase.
    EXPECT_EQ(launchpad::LaunchpadPanel::Registered()->currentSavedTab, ui::UiPage::CharacterInventory);
    EXPECT_TRUE(character::CharacterModelInfo::Instance()->FindRevealed("item-1"));
}

TEST_F(MarketTest, WhoeverTapsAnOfferTwiceIsStillAsked) {
    Serve({{.number = 1, .champ = "Pim"},
           {.number = 2, .champ = "Mira"},
           {.number = 3, .champ = "Juno"},
           {.number = 4, .champ = "Finn"},
           {.number = 5, .champ = "Bram"}});
    EnterMarket();
    phone.Tap("Pim");
    // The popup is opened once just to learn where BUY stands, then closed again. With five offers
    // there is a card under that spot, and all cost 12.5, so the label is the same whichever card
    // the taps hit.
    Vec2 buy = phone.WaitForButton("BUY  12.5");
    phone.PressBack();
    phone.Run(1);
    // The first tap opens the popup and the second, 0.3 later, falls where BUY appears. It must
    // not count as consent: the popup has to be still there and no purchase sent.
    for (int taps = 0; taps < 2; ++taps) phone.TapAt(buy), phone.Run(0.3);
    phone.WaitForButton("BUY  12.5");
    EXPECT_EQ(phone.CountCalls("buyNftInVM"), 0);
}

TEST_F(MarketTest, EveryRefusalIsToldAndThePlayerGoesOn) {
    // One round per answer. The first two carry a detail that is shown word for word. The third
    // has a body that is not JSON, so the app falls back on its own words, and the fourth is an
    // empty response, which is told as a lost connection. The picture's name also marks a failed
    // check, so one can tell which round it was.
    struct {
        const char* picture;
        WebResponse answer;
        std::string banner, words;
    } cases[] = {
        {"buy-dearer",
         {.status = 409, .body = R"({"errorCode": "PRICE_CHANGE", "detail": "It costs 15 now."})"},
         "PRICE UPDATED",
         "It costs 15 now."},
        {"buy-gone",
         {.status = 404, .body = R"({"errorCode": "already_sold", "detail": "Gone."})"},
         "NOT AVAILABLE",
         "Gone."},
        {"buy-error", {.status = 500, .body = "<html>"}, "NOT AVAILABLE", "This champ has already been sold."},
        {"buy-unanswered",
         {},
         "NO CONNECTION",
         "The marketplace didn't answer. Look into your inventory before you try again."},
    };
    Serve({{.number = 1, .champ = "Pim"}});
    EnterMarket();
    for (const auto& [picture, answer, banner, words] : cases) {
        // Replaces the answer of the round before. The listings stay as they were, so Pim can be
        // tapped again each time.
        phone.Web().On("POST", "*/buyNftInVM?*", answer);
        phone.Tap("Pim");
        phone.Tap("BUY  12.5");
        phone.WaitForText("PURCHASE FAILED");
        EXPECT_TRUE(phone.Shows(banner)) << picture;
        EXPECT_TRUE(phone.Shows(words)) << picture;
        ExpectNoScreenFaults(picture);
        phone.Tap("GOT IT");
        // Gives the popup time to go before the next round taps the card behind it.
        phone.Run(1);
    }
}

TEST_F(MarketTest, AnAnswerThatComesLateIsToldAllTheSame) {
    Serve({{.number = 1, .champ = "Pim"}});
    EnterMarket();
    phone.Web().On("POST", "*/buyNftInVM?*", [&](const WebRequest&) { return Sell({.number = 1, .champ = "Pim"}); });
    phone.Tap("Pim");
    Vec2 buy = phone.WaitForButton("BUY  12.5");
    // Answers are held back only once the popup is open. Held any earlier, the listings would not
    // arrive either and there would be nothing to buy.
    phone.Web().Hold();
    phone.TapAt(buy);
    phone.WaitForText("STILL PROCESSING");
    ExpectNoScreenFaults("buy-still-processing");
    phone.Tap("GOT IT");
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("STILL PROCESSING"));
    // The player leaves the market before the answer is let through, so no popup is waiting for
    // it. The purchase must then show first as a badge on the inventory and be told in words when
    // he comes back to the market.
    phone.Tap("Home");
    phone.Run(1);
    phone.Web().Release();
    phone.Run(1);
    EXPECT_TRUE(launchpad::StaticBadge::IsShown(launchpad::NewNotificationId::INVENTORY));
    phone.Tap("Market");
    phone.WaitForText("Woohoo!\nGood things come to those who wait!");
    EXPECT_TRUE(phone.Shows("Pim"));
}

TEST_F(MarketTest, SalesAreToldOneAfterTheOther) {
    Serve({});
    // Sets the whole list of sold champs. It is called again further down, where the new list
    // replaces the old one.
    auto serveSold = [&](const Json& items) {
        phone.Web().On("GET", "*/soldCharacters*", {.status = 200, .body = items.ToString()});
    };
    // Both sales come in one answer, yet each needs its own message, in the order of the list:
    // Juno, then Vega after OKAY.
    serveSold(Json().Add(Write({.number = 8, .champ = "Juno"})).Add(Write({.number = 9, .champ = "Vega"})));
    EnterMarket();
    for (const char* name : {"Juno", "Vega"}) {
        phone.WaitForText("SOLD!");
        EXPECT_TRUE(phone.Shows(name));
        if (name == std::string("Juno")) ExpectNoScreenFaults("buy-sold");
        phone.Tap("OKAY");
        phone.Run(1);
    }
    EXPECT_FALSE(phone.Shows("SOLD!"));

    // He hears of another one while he is there.
    serveSold(Json().Add(Write({.number = 10, .champ = "Odo"})));
    // The market is already open, so nothing else here asks for news; the test calls for it
    // directly.
    launchpad::CollectionNews::FetchSoldItems();
    phone.WaitForText("SOLD!");
}

TEST_F(MarketTest, APassIsBoughtFromOneOfItsSellers) {
    // The second pass costs more than the 1,000 tokens and the third is the player's own, so the
    // one at 30 is left to buy.
    Serve({{.number = 1, .price = "30", .type = "MINT_PASS"},
           {.number = 2, .price = "1234.5", .type = "MINT_PASS"},
           {.number = 3, .price = "20", .userId = OwnId, .type = "MINT_PASS"}});
    EnterMarket();
    phone.Tap("Passes");
    phone.Run(1);
    ExpectNoScreenFaults("market-passes");
    phone.Tap("BUY");
    phone.WaitForText("BUY CHAMP\nRECRUIT PASS?");
    ExpectNoScreenFaults("pass-sellers");
    phone.Web().On("POST", "*/buyNftInVM?*",
                   [&](const WebRequest&) { return Sell({.number = 1, .type = "MINT_PASS"}); });
    phone.Tap("30");
    phone.WaitForText("BUY THIS PASS?");
    ExpectNoScreenFaults("buy-pass");
    phone.Tap("BUY  30");
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    // The pass goes into the list of passes and not among the champs, and it is added once.
    EXPECT_EQ(character::CharacterModelInfo::Instance()->mintPassesInfo.size(), 1);
}

TEST_F(MarketTest, TheOffersHaveComeWhenAnotherScreenGivesThemFree) {
    auto openSettings = [&] {
        launchpad::LaunchpadPanel::Registered()->Header->OnSettingsClick();
        phone.WaitForPanel(ui::PanelType::SettingsPanel);
    };
    Serve({{.number = 1, .champ = "Pim"}});
    phone.LaunchSignedIn();
    // Held before the market opens, so that its request is still unanswered when the settings
    // cover the page. The list has to be filled from an answer that comes while it is hidden.
    phone.Web().Hold();
    phone.Tap("Market");
    phone.Run(1);
    openSettings();
    phone.Web().Release();
    phone.Run(1);
    phone.PressBack();
    phone.WaitForText("Pim");

    // The second way to miss an update: a champ is taken off the market while the settings cover
    // the page. Pim must be there again after the back key.
    openSettings();
    (*character::CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent)();
    phone.Run(1);
    phone.PressBack();
    phone.WaitForText("Pim");
}

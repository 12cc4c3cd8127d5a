/*
 * Tests selling from the player's side: listing, repricing and ending the sale of a champ in its
 * tab and of a pass in its popup, and the rules for reading a typed price. The tests type and
 * press as a player would, against scripted server answers. A server answer has to be set before
 * the press that sends the request. Holding the web back shows what the screens do while a request
 * is still open.
 */
#include "engine/input/Screen.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/model/References.h"
#include "game/marketplace/sell/CharacterSellInfo.h"
#include "game/marketplace/sell/ConfirmEndSellPopUp.h"
#include "game/marketplace/sell/PreSaleInfo.h"
#include "game/marketplace/sell/SellPassPopUp.h"
#include "game/marketplace/sell/SellPrice.h"
#include "game/marketplace/sell/SellTab.h"
#include "game/marketplace/sell/SellTabUnavailableTooltip.h"
#include "game/marketplace/spare/SellOnOpenSeaPopUp.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Tooltip.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Screens.h"

using namespace marketplace;

namespace {

class SellTest : public ChampTest {
protected:
    SellTest() {
        // The panels, shared views and popups that the sell screens draw on are set up here,
        // before a test opens a screen.
        SceneObject::Make()->Add<PanelManager>();
        SceneObject::Make()->Add<References>();
        MakeSharedViews();
        ConfirmEndSellPopUp::Register();
        SellPassPopUp::Register();
        Own({"bob NFT Server", "pass MINT_PASS"});
        Champ()->nft->minted = true;
        for (const Item& item : {Champ(), Pass()}) {
            // Both fees together are 12.5%, so the buyer's price in these tests is the seller's
            // times 1.125.
            item->marketplaceFeePercentage = Decimal::Parse("2.5");
            item->creatorFeePercentage = 10;
        }
    }

    // Asks the store at each call, so a check after a server answer sees the item as the store
    // holds it then.
    static Item Champ() { return Store().Revealed().at(0); }
    static Item Pass() { return Store().mintPassesInfo.at(0); }
    void OpenTab() {
        Page page = MakePage("Champ", {.title = "CHAMP INFO"});
        tab_ = SellTab::Make(page.body);
        tab_->Initialize(nullptr, Champ(), "test");
        app.Run(0.1);
    }
    void Answer(const char* call, const Json& answer, int status = 200) {
        app.web.On("POST", std::string("*/") + call + "*", {.status = status, .body = answer.ToString()});
    }
    /// What the server says of an item that is for sale.
    static Json Listing(const Item& item, int price) {
        return Json()
            .Set("id", 7)
            .Set("characterId", item->characterId.Str())
            .Set("characterType", item->characterType.Str())
            .Set("updatedAt", 1'700'000'000'000)
            .Set("price", price)
            .Set("currency", "QEL");
    }
    // The answer to a new listing is a list whose entry wraps the Listing, and a champ has its
    // price in marketplaceListingParamsList too. Repricing and ending a sale are answered with the
    // bare Listing.
    static Json Listed(const Item& item, int price) {
        Json listed = Json()
                          .Set("characterId", item->characterId.Str())
                          .Set("characterType", item->characterType.Str())
                          .Set("userMarketplaceListingDto", Listing(item, price));
        if (item->IsChamp())
            listed.Set("marketplaceListingParamsList", Json().Add(Json().Set("currency", "QEL").Set("price", price)));
        return Json().Add(listed);
    }
    // Fills the first input field found, so only one price entry should be open.
    void Type(const char* price) {
        auto field = FindAll<InputField>().at(0);
        field->Focus();
        field->SetText(price);
        field->Release();
    }
    /// The button takes no second press at once.
    void Press(const char* button) {
        TapButton(button);
        app.Run(0.8);
    }

    Ref<ChampTab> tab_;
};

TEST_F(SellTest, AChampIsListedGetsAnotherPriceAndComesBack) {
    OpenTab();
    ExpectNoScreenFaults("sell-price");
    Type("1250000.5");
    Screen::Current->keyboardHeight = 0.4f;
    ExpectNoScreenFaults("sell-keyboard");
    Screen::Current->keyboardHeight = 0;
    // 1250000.5 * 1.125, with none of the decimals rounded away.
    EXPECT_TRUE(LabelReading("1406250.5625"));
    Press("LIST FOR SALE");
    ExpectNoScreenFaults("sell-confirm");
    Answer("listNftV1", Listed(Champ(), 100));
    Press("CONFIRM");
    EXPECT_TRUE(Champ()->listed);
    ExpectNoScreenFaults("sell-listed");
    // The server's price counts, not the 1250000.5 that was typed.
    EXPECT_TRUE(LabelReading("100"));
    // The updatedAt of the answer is 1,700,000,000,000 milliseconds, which is 14 November 2023 in
    // UTC.
    EXPECT_TRUE(LabelReading("14-11-2023"));

    Press("EDIT LISTING");
    // Editing starts from the listed price: 100 * 1.125.
    EXPECT_TRUE(LabelReading("112.500"));
    Type("80");
    Press("UPDATE LISTING");
    Answer("updateNftListing", Listing(Champ(), 80));
    Press("CONFIRM");
    ExpectNoScreenFaults("sell-updated");
    // Put in place only now, so that it holds nothing but what DONE sends. That must be exactly
    // one event.
    auto analytics = bi::FakeStrellBi::Use();
    Press("DONE");
    EXPECT_THAT(analytics->Sent(), testing::ElementsAre(testing::HasSubstr("str_field0=view_open")));
    EXPECT_TRUE(LabelReading("80"));

    Press("END SALE");
    ExpectNoScreenFaults("sell-end");
    Answer("delistNft", Listing(Champ(), 80));
    // This is the popup's button; the tab's own differs only in its capitals.
    Press("End Sale");
    EXPECT_FALSE(Champ()->listed);
    EXPECT_THAT(FindAll<ConfirmEndSellPopUp>(), testing::IsEmpty());
    EXPECT_TRUE(LabelReading("LIST FOR SALE"));
}

TEST_F(SellTest, WithoutAnAnswerHeCanTryAgain) {
    OpenTab();
    Type("100");
    Press("LIST FOR SALE");
    // Status 0 stands for no answer at all and leads to the retry screen, while the 500 below is a
    // refusal with its own text.
    app.web.On("POST", "*/listNftV1*", {.status = 0});
    Press("CONFIRM");
    EXPECT_FALSE(Champ()->listed);
    EXPECT_TRUE(LabelReading("No Connection"));
    Press("Retry");
    // The typed 100 has outlived the failure, so he needn't enter it again.
    EXPECT_TRUE(LabelReading("112.500"));
    Press("LIST FOR SALE");
    Answer("listNftV1", Json(), 500);
    Press("CONFIRM");
    EXPECT_FALSE(Champ()->listed);
    ExpectNoScreenFaults("sell-refused");
    EXPECT_TRUE(LabelReading("Unable to list on marketplace, try again later!"));
}

TEST_F(SellTest, ASecondTapSendsNothing) {
    OpenTab();
    Type("100");
    Press("LIST FOR SALE");
    // The request stays open from here on. The button already reads DONE while it waits, and
    // tapping it must not send the listing again.
    app.web.Hold();
    Press("CONFIRM");
    size_t calls = app.web.requests.size();
    TapButton("DONE");
    app.Run(1);
    EXPECT_EQ(app.web.requests.size(), calls);
}

TEST_F(SellTest, ARefusalIsToldAlsoToWhoeverHasLeft) {
    SellPassPopUp::Open(Pass());
    app.Run(0.5);
    Press("SELL");
    Type("12.5");
    Press("LIST FOR SALE");
    Answer("listNftV1", Json(), 500);
    // The refusal is ready but held back until the popup has been closed and opened again.
    app.web.Hold();
    Press("CONFIRM");
    Press("Cancel");
    SellPassPopUp::Open(Pass());
    app.Run(0.5);
    // The new popup shows the pass as listed before the server has agreed. The refusal then takes
    // this back and is told in the popup that is open now, not in the one that sent the request.
    EXPECT_TRUE(LabelReading("LISTED ON \nMARKETPLACE"));
    app.web.Release();
    app.Run(1);
    EXPECT_FALSE(Pass()->listed);
    EXPECT_TRUE(LabelReading("Unable to list on marketplace, try again later!"));
    EXPECT_TRUE(LabelReading("LIST FOR SALE"));
}

TEST_F(SellTest, APassIsSoldInItsPopup) {
    SellPassPopUp::Open(Pass());
    app.Run(0.5);
    ExpectNoScreenFaults("sell-pass");
    Press("SELL");
    Type("12.5");
    Screen::Current->keyboardHeight = 0.4f;
    ExpectNoScreenFaults("sell-pass-keyboard");
    Screen::Current->keyboardHeight = 0;
    Press("LIST FOR SALE");
    Answer("listNftV1", Listed(Pass(), 12));
    Press("CONFIRM");
    ExpectNoScreenFaults("sell-pass-listed");
    // The server's answer says 12, and that replaces the typed 12.5.
    EXPECT_TRUE(LabelReading("12"));
    Press("END SALE");
    ExpectNoScreenFaults("sell-pass-end");
    // After the refused end the pass is still for sale, so END SALE can be pressed again once the
    // message is closed.
    Answer("delistNft", Json(), 404);
    Press("End Sale");
    ExpectNoScreenFaults("sell-pass-end-refused");
    Press("OKAY");
    Press("END SALE");
    Answer("delistNft", Listing(Pass(), 12));
    Press("End Sale");
    EXPECT_THAT(FindAll<PopupBase>(), testing::IsEmpty());
}

TEST_F(SellTest, TheTypedPriceKeepsSixDecimals) {
    struct Case {
        const char *typed, *text, *amount;
    };
    const Case cases[] = {{"1.1234567", "1.123456", "1.123456"},
                          {"5.0000001", "5.000000", "5.000000"},
                          {"0.9999999", "0.999999", "0.999999"},
                          {"2.5", "2.5", "2.5"},
                          {"12.", "12.", "12"},
                          {"0", "", "0"},
                          {"0.0", "0.0", "0.0"},
                          {"", "", "0"},
                          {"-3", "", "-3"},
                          {"many", "", "0"}};
    // Digits after the sixth decimal are cut off, not rounded: 0.9999999 gives 0.999999 and not 1.
    // An unfinished "12." keeps its point in the text so that typing can go on, while its amount
    // is already 12. A lone "0" is cleared from the field, but "0.0" may stay.
    for (const Case& c : cases) {
        SellPrice price = SellPrice::Read(c.typed);
        EXPECT_EQ(price.text, c.text);
        EXPECT_EQ(price.amount.ToString(), c.amount) << c.typed;
    }
    EXPECT_EQ(SellPrice::SaleText(*Champ(), Decimal::Parse("100.5")), "113.0625");
    EXPECT_EQ(SellPrice::SaleText(*Champ(), 0), "N/A");
    EXPECT_EQ(SellPrice::FeeText(*Champ()), "Includes 2.5% Marketplace fee and 10% Royalty fee");
    // With one fee missing neither is named or added, so the buyer's price is the plain 100.
    Champ()->creatorFeePercentage.reset();
    EXPECT_EQ(SellPrice::SaleText(*Champ(), 100), "100");
    EXPECT_EQ(SellPrice::FeeText(*Champ()), "Includes N/A% Marketplace fee and N/A% Royalty fee");
}

TEST_F(SellTest, APriceIsReadAsItsSellerMeansIt) {
    OpenTab();
    struct Case {
        const char *typed, *text, *amount;
    };
    // A single comma before three digits groups thousands, so "1,500" is 1500, unless a 0 stands
    // before it: "0,125" is a fraction. Before two digits it is a decimal comma. Where a point and
    // a comma both occur, the last one separates the decimals. Spaces are dropped.
    const Case cases[] = {{"2,50", "2,50", "2.50"},           {"0,52", "0.52", "0.52"},
                          {"0,125", "0.125", "0.125"},        {"12,", "12,", "12"},
                          {"1,500", "1500", "1500"},          {"1,500,000", "1500000", "1500000"},
                          {"1,234.50", "1234.50", "1234.50"}, {"1.234,50", "1.234,50", "1234.50"},
                          {" 1 234,5 ", "1234,5", "1234.5"}};
    auto entry = FindAll<PreSaleInfo>().at(0);
    auto type = [&](std::string_view characters, size_t atOnce) {
        entry->youReceiveInputField->SetText("");
        // The step is limited to what is left, because remove_prefix must not be given more than
        // the view holds.
        for (; !characters.empty(); characters.remove_prefix(std::min(atOnce, characters.size())))
            entry->youReceiveInputField->Type(characters.substr(0, atOnce));
    };
    for (const Case& c : cases)
        for (size_t atOnce : {size_t(1), std::string_view::npos}) {
            type(c.typed, atOnce);
            EXPECT_EQ(entry->youReceiveInputField->Text(), c.text) << c.typed;
            EXPECT_EQ(entry->Price().ToString(), c.amount) << c.typed;
        }
}

TEST_F(SellTest, SomeChampsCannotBeSold) {
    Item champ = Champ();
    EXPECT_EQ(SellState::OpeningOf(*champ), SellButtonState::ListForSale);
    champ->nft->minted = false;
    EXPECT_EQ(SellState::OpeningOf(*champ), SellButtonState::CantSell);
    champ->nft->minted = true;
    champ->nft->blockchain = "ETHEREUM";
    // On this chain the temporary owner decides: "43" is somebody else, "42" is the player.
    champ->nft->tempOwnerUserId = "43";
    EXPECT_EQ(SellState::OpeningOf(*champ), SellButtonState::CantSell);
    champ->nft->tempOwnerUserId = "42";
    EXPECT_EQ(SellState::OpeningOf(*champ), SellButtonState::ListForSale);
    champ->listed = true;
    EXPECT_EQ(SellState::OpeningOf(*champ), SellButtonState::UpdateListing);
    // Taken off sale again, so that only the character type decides what the tab shows.
    champ->listed = false;
    champ->characterType = "DEFAULT";
    OpenTab();
    ExpectNoScreenFaults("sell-never");
    EXPECT_TRUE(LabelReading("N/A"));
}

TEST_F(SellTest, ClosedTabAndLinkTellWhereAChampIsSold) {
    SellOnOpenSeaPopUp::Make()->Show(0);
    ExpectNoScreenFaults("sell-opensea");

    Page page = MakePage("Champ");
    auto tooltip = MakeTabTooltip<SellTabUnavailableTooltip>(Tappable(page.footer, "Sell")->Owner());
    tooltip->Show(Champ());
    EXPECT_EQ(tooltip->ErrorMessageDisplayedForBI, "Only Legendary Champs can be sold in the marketplace");
    Champ()->nft->blockchain = "ETHEREUM";
    // The message is chosen when the tooltip is shown, so after the change of chain it has to be
    // shown again.
    tooltip->Show(Champ());
    EXPECT_EQ(tooltip->ErrorMessageDisplayedForBI, "Your Duvodev Orudiv cannot be sold in the marketplace");
}

}

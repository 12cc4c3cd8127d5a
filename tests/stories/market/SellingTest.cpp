/*
 * Follows a champ from the seller's side: putting it on sale, losing it to a buyer, or ending the
 * sale. SellingTest writes the server's answers itself and raises the sale as an event. The two
 * other tests leave all that to the simulated back end, and restart the phone after changing the
 * collection there, so that the app loads it.
 */
#include "engine/scene/World.h"
#include "game/backend/champs/Collections.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/backend/market/Market.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/NftMarketplaceListingDto.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/ui/tabs/TabController.h"
#include "tests/stories/market/MarketTest.h"

using character::CharacterDataHandler;
using character::CharacterModelInfo;
using character::CharactersModelInfoUseCase;
using character::Item;

namespace {

/// He plays with Korva, who can be sold, and looks at her.
class SellingTest : public MarketTest {
protected:
    // The order matters: the champ can be read only after the sign-in, and ServeListing needs her
    // id. She is second in the collection, at index 1, so one tap on the arrow brings her up.
    SellingTest() {
        phone.LaunchSignedIn();
        champ = CharacterModelInfo::Instance()->Revealed().at(1);
        // Set by hand before the page opens, so that the page finds a champ who can be sold.
        champ->nft->minted = true;
        phone.Tap("Champs");
        phone.Tap("›");
        phone.Run(1);
        ServeListing("listNftV1", "100");
    }

    /// The answers to a call that offers the champ at this price, or changes it.
    void ServeListing(const std::string& call, const char* price) {
        // The listing is used twice: alone, as the answer to a change, and inside the item that a
        // new offer returns.
        Json listing = Json()
                           .Set("id", 7)
                           .Set("characterId", champ->characterId.Str())
                           .Set("characterType", "NFT")
                           .Set("updatedAt", 1'700'000'000'000)
                           .Set("price", Decimal::Parse(price))
                           .Set("currency", "QEL");
        Json item = Json()
                        .Set("characterId", champ->characterId.Str())
                        .Set("characterType", "NFT")
                        .Set("userMarketplaceListingDto", listing)
                        .Set("marketplaceListingParamsList",
                             Json().Add(Json().Set("currency", "QEL").Set("price", Decimal::Parse(price))));
        // listNftV1 answers with an array of items, other calls with the bare listing.
        phone.Web().On("POST", "*/" + call + "?*",
                       {.status = 200, .body = (call == "listNftV1" ? Json().Add(item) : listing).ToString()});
    }
    static std::string Selected() { return (*CharacterDataHandler::SelectedCharacter)->characterId.Str(); }

    Item champ;
};

TEST_F(SellingTest, AChampInUseGoesOnSaleAndIsSoldWhileHeIsShown) {
    // She is chosen first, so that the sale has to take a champ out of use.
    phone.Tap("Play with this champ");
    phone.Run(1);
    SavePictureIfAsked("sale-chosen");
    EXPECT_EQ(Selected(), champ->characterId.Str());
    phone.Tap("Sell");
    phone.Run(1);
    ExpectNoScreenFaults("sale-price");
    phone.Type("100");
    phone.Tap("LIST FOR SALE");
    phone.Tap("CONFIRM");
    phone.WaitForText("LISTED ON \nMARKETPLACE");
    phone.Run(1);
    ExpectNoScreenFaults("sale-listed");
    // He can't play with what is for sale.
    EXPECT_NE(Selected(), champ->characterId.Str());

    phone.Tap("END SALE");
    ExpectNoScreenFaults("sale-end");
    // The sale goes on, so she is still listed and on the screen when the buyer comes.
    phone.Tap("Cancel");
    // The sale reaches the app as an event from outside, without any tap by the player. The page
    // must move on to another champ, and nothing may be sent that counts it as his own act of
    // selling.
    auto analytics = bi::FakeStrellBi::Use();
    (*CharactersModelInfoUseCase::NftSoldMsgEvent)(*champ->SellerMarketplaceListingDto);
    phone.WaitForText("You play with him");
    for (const std::string& event : analytics->Sent()) EXPECT_FALSE(Contains(event, "str_field4=sell")) << event;
    EXPECT_FALSE(CharacterModelInfo::Instance()->FindRevealed(champ->characterId));
}

TEST(Selling, ABuyerPaysForTheChampThatThePlayerWon) {
    TestPhone phone(TestPhone::Wire::Memory, {.hasTraders = true});
    phone.LaunchSignedIn();
    phone.Server()([me = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        server.Get<backend::Collections>().Give(me, server.Get<backend::ItemKinds>().Champ("Pim"));
    });
    core::ReaderWriter::SaveData("UntoldSales", "{}"); // as another version of the app might
    phone.Restart();
    phone.Tap("Champs");
    // Where the new champ stands in the collection is not known, so the test leafs through until
    // his name appears. It would never end if the restart had not loaded him.
    while (!phone.Shows("PIM")) {
        phone.Tap("›");
        phone.Run(1);
    }
    phone.Tap("Sell");
    phone.Run(1);
    phone.Type("0.52");
    phone.Tap("LIST FOR SALE");
    phone.Tap("CONFIRM");
    phone.WaitForText("LISTED ON \nMARKETPLACE");
    // One of the simulated traders has to come by and buy, which takes a while, hence the longer
    // limit of 90.
    phone.WaitFor("a buyer", [&] { return phone.Shows("You play with him"); }, 90);
    // The player had nothing before and gets exactly what he asked for, with no fee taken off.
    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->GetWallet()->Balance(), Decimal::Parse("0.52"));
    // The tabs are those of the champ who is shown now.
    auto tabs = FindAll<character::CharacterInfoPanel>().at(0)->tabController;
    // The page showed the sold champ with his Sell tab open. Now another champ is shown who can't
    // be sold, and the tab has to go with the old one.
    EXPECT_FALSE(tabs->IsTabAvailable(tabs->GetTabIndexByName("Sell")));
    phone.PressBack();
    phone.Tap("Market");
    phone.WaitForText("SOLD!");
}

TEST(Selling, ASaleIsEndedOnTheMarket) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    phone.Server()([me = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        auto& collections = server.Get<backend::Collections>();
        // Give returns the new item, and its id is needed to offer it.
        std::string pim = collections.Give(me, server.Get<backend::ItemKinds>().Champ("Pim"))["characterId"].AsText();
        // No traders are asked for on this phone, so the offer stays until the player ends it.
        server.Get<backend::Market>().Offer(me, pim, 1'000'000);
    });
    phone.Restart();
    phone.Tap("Market");
    phone.WaitForText("YOUR LISTING");
    phone.Tap("END SALE");
    // The first button is on the card, this one, written differently, answers the question that
    // follows.
    phone.Tap("End Sale");
    // Waits for the question to close, since the listing can be judged only after that.
    phone.WaitFor("the end of the sale", [&] { return !phone.Shows("END THIS SALE?"); });
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("YOUR LISTING"));
}

}

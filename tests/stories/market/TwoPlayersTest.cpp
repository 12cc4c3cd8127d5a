/*
 * Lets two phones trade over one back end and checks both sides: who has the champ, who has the
 * money, and what each is told. The seller's phone is the current one, so bare calls such as Money
 * speak of him. Whatever concerns the buyer runs inside buyer.App(). The constructor leaves Pim on
 * sale; a test then opens the popup with OpenPopup, which notes the price, and pays with Buy.
 */
#include "engine/scene/World.h"
#include "game/backend/champs/Treasury.h"
#include "game/backend/market/Market.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/page/CharacterMarketplaceCard.h"
#include "tests/stories/market/MarketTest.h"

using character::CharacterModelInfo;
using marketplace::CharacterMarketplaceCard;

namespace {

const Decimal BuyersMoney = 5000, Asked = 100;

// Reads the wallet of the phone that is current, so the same call gives the seller's or the
// buyer's money.
Decimal Money() { return wallet_and_xp::Wallet::Instance()->RealBalance(); }
std::string OwnId() { return authentication::UserService::GetUserId().Str(); }

/// One player sells the champ Pim, another one has 5,000 tokens, and nobody else is on the market. The test speaks
/// inside the seller's phone.
class TwoPlayers : public testing::Test {
protected:
    // The buyer's phone comes first, since the seller's is set up beside it and shares its back
    // end. Pim is then won, found and put on sale through the screens, as a player would do it.
    TwoPlayers() {
        buyer.App()([&] {
            buyer.LaunchSignedIn();
            buyer.Server()([user = OwnId()](backend::Backend& backend) {
                backend.Get<backend::Wallets>().Book(user, "test", {.currency = "QEL", .deposit = BuyersMoney}, "Test");
            });
        });
        seller.emplace(TestPhone::Beside{buyer});
        seller->LaunchSignedIn("2025550177");
        // The id is read on the phone before the lambda runs on the server, and is kept in
        // sellerId on the way. OpenPopup later finds the offer by it.
        seller->Server()([user = sellerId = OwnId()](backend::Backend& backend) {
            backend.Get<backend::Treasury>().Pay(
                user, "test", {{.rewardType = gameContent::RewardType::NFT, .amount = 1, .TemplateName = "Pim"}},
                "Test");
        });
        // Gives the prize time to reach the phone. It is the newest champ, so it stands last in
        // the collection.
        seller->Run(0.1);
        auto pim = CharacterModelInfo::Instance()->Revealed().back();
        champ = pim->characterId.Str();
        name = pim->GetCharacterDisplayName(false).Str();
        OpenSellTab();
        seller->Type(Asked.ToString());
        Confirm("LIST FOR SALE");
        seller->WaitForText("LISTED ON \nMARKETPLACE");
    }

    void OpenSellTab() {
        seller->Tap("Champs");
        while (!seller->Shows(ToUpper(name))) {
            seller->Tap("›");
            seller->Run(1);
        }
        seller->Tap("Sell");
        seller->Run(1);
    }
    void Confirm(const char* button) {
        seller->Tap(button);
        seller->Tap("CONFIRM");
    }

    /// The newest offer comes first.
    void OpenPopup() {
        // Leaving and coming back makes the market load again, which matters when this is called a
        // second time after the offer has changed.
        buyer.Tap("Home");
        buyer.Run(1);
        buyer.Tap("Market");
        Ref<CharacterMarketplaceCard> card;
        buyer.WaitFor("the offer", [&] {
            // Cards may exist before they have an offer, so those without one are passed over.
            // Being found is not enough: the button must also be within reach, or the tap would
            // miss it.
            for (const auto& shown : FindAll<CharacterMarketplaceCard>())
                if (shown->CharacterInfoData && shown->CharacterInfoData->userId == sellerId) card = shown;
            return card && CanBeReached(card->buyButton);
        });
        // Kept as it is now. Buy looks for a button with this price, and the checks of the balance
        // use it, even if the seller asks for something else in the meantime.
        price = *marketplace::ListedPrice(*card->CharacterInfoData);
        buyer.TapAt(MiddleOf(card->buyButton));
        buyer.WaitForText("BUY THIS CHAMP?");
    }
    void Buy() { buyer.Tap("BUY  " + marketplace::PriceText(price)); }

    static void ExpectInLedger(TestPhone& phone, const char* line) {
        phone.Tap("Cash");
        phone.Tap("History");
        phone.WaitForText(line);
    }
    void ExpectTraded() {
        EXPECT_FALSE(CharacterModelInfo::Instance()->FindRevealed(champ));
        // The seller receives what he asked for, 100, while the buyer's side is reckoned with the
        // higher price.
        EXPECT_EQ(Money(), Asked);
        buyer.App()([&] { ExpectBought(); });
    }
    void ExpectBought() {
        auto mine = CharacterModelInfo::Instance()->FindRevealed(champ);
        ASSERT_TRUE(mine);
        EXPECT_FALSE(mine->listed);
        // For an offer at 107.5, the 5,000 tokens shrink to 4,892.5.
        EXPECT_EQ(Money(), BuyersMoney - price);
    }

    TestPhone buyer{TestPhone::Wire::Memory};
    std::optional<TestPhone> seller;
    std::string sellerId, champ, name;
    /// What the buyer pays.
    Decimal price;
};

TEST_F(TwoPlayers, TheBuyerHasHisChampAndTheSellerHisMoney) {
    // The seller is already on the market when the champ is bought, so the news has to reach him
    // there without a restart.
    seller->PressBack();
    seller->Tap("Market");
    seller->WaitForText("YOUR LISTING");
    buyer.App()([&] {
        OpenPopup();
        // The buyer pays 7.5 more than the 100 the seller asked for.
        EXPECT_EQ(price.ToString(), "107.5");
        Buy();
        buyer.WaitForText("PURCHASE\nSUCCESSFUL");
        ExpectNoScreenFaults("two-bought");
    });
    seller->WaitForText("SOLD!");
    ExpectNoScreenFaults("two-sold");
    seller->Tap("OKAY");
    ExpectTraded();
    ExpectInLedger(*seller, "Champ sold on Marketplace");

    // After a restart everything comes from the server again. The sale must not be told twice, and
    // champ and money must be where they were.
    seller->Restart();
    seller->Tap("Market");
    seller->Run(2);
    EXPECT_FALSE(seller->Shows("SOLD!"));
    ExpectTraded();
    // With the seller's phone gone the buyer's is the current one, so ExpectBought can be called
    // without App().
    seller.reset();
    buyer.Restart();
    buyer.WaitForButton("Market");
    ExpectBought();
    ExpectInLedger(buyer, "Champ bought from Marketplace");
}

TEST_F(TwoPlayers, WhoWasAwayHearsOfHisSaleWhenHeComesBack) {
    // Closed before the purchase, so the seller can learn of it only at the next start.
    seller->Close();
    buyer.App()([&] {
        OpenPopup();
        Buy();
        buyer.WaitForText("PURCHASE\nSUCCESSFUL");
    });
    seller->Launch();
    seller->WaitForButton("Market");
    seller->Run(1);
    // The news was fetched by the first start but not yet shown, and it must outlast this second
    // one.
    seller->Restart(); // before he has looked
    seller->Tap("Market");
    seller->WaitForText("SOLD!");
    EXPECT_TRUE(seller->Shows(name));
    ExpectTraded();
}

TEST_F(TwoPlayers, WhoseChampIsSoldWhileThePhoneIsInHisPocketHearsOfItOnce) {
    seller->App().Focus(false);
    // Time passes on the server while the app is in the background.
    seller->Server().Step(20);
    seller->Server()([this](backend::Backend& backend) {
        auto& market = backend.Get<backend::Market>();
        // The sales are pairs, so the search compares the seller of the second part. The champ is
        // then handed over on the server itself, without the buyer's phone.
        auto offer =
            std::ranges::find(market.sales.All(), sellerId, [](const auto& one) { return one.second.Seller(); });
        market.HandOver(offer->second.Id(), "trader-1");
    });
    seller->App().Focus(true);
    seller->PressBack();
    seller->Tap("Market");
    seller->WaitForText("SOLD!");
    seller->Tap("OKAY");
    // A second visit to the market and then a restart give the news two chances to come again
    // before the last check.
    for (const char* page : {"Home", "Market"}) seller->Tap(page), seller->Run(1);
    seller->Restart();
    seller->Tap("Market");
    seller->Run(2);
    EXPECT_FALSE(seller->Shows("SOLD!"));
}

TEST_F(TwoPlayers, NothingIsPaidWhenTheOfferChangesWhileTheBuyerLooksAtIt) {
    // The order counts: the first change keeps the offer at a new price, the second takes it away,
    // after which there would be nothing left to edit.
    struct {
        std::function<void()> change;
        std::string banner, words;
    } cases[] = {
        {[&] {
             seller->Tap("EDIT LISTING");
             seller->Run(1);
             // The field still holds 100, so one more digit makes it 1000. With the same share on
             // top as before, 7.5 on each 100, the buyer sees 1075.
             seller->Type("0");
             Confirm("UPDATE LISTING");
             seller->WaitForText("YOUR LISTING \nGOT UPDATED");
             seller->Tap("DONE");
         },
         "PRICE UPDATED", "The seller asks for 1075 QEL now."},
        {[&] {
             seller->Tap("END SALE");
             seller->Tap("End Sale");
             seller->WaitForButton("LIST FOR SALE");
         },
         "NOT AVAILABLE", "This has already been sold."},
    };
    for (const auto& [change, banner, words] : cases) {
        SCOPED_TRACE(banner);
        // The popup opens before the change, so the buyer presses BUY with a price or an offer
        // that no longer holds. In the second round that price is already 1075.
        buyer.App()([&] { OpenPopup(); });
        change();
        buyer.App()([&] {
            Buy();
            buyer.WaitForText("PURCHASE FAILED");
            EXPECT_TRUE(buyer.Shows(banner));
            EXPECT_TRUE(buyer.Shows(words));
            buyer.Tap("GOT IT");
            EXPECT_EQ(Money(), BuyersMoney);
        });
    }
    // Neither attempt may have paid the seller or taken his champ.
    EXPECT_EQ(Money(), 0);
    EXPECT_TRUE(CharacterModelInfo::Instance()->FindRevealed(champ));
}

}

/*
 * Buys a champ from the simulated back end with no written answers, then checks owner, stage and
 * balance, once right away and once after a restart. The second check shows that the purchase is
 * kept by the server and not just on the phone.
 */
#include "engine/scene/World.h"
#include "game/backend/wallet/Wallets.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/page/CharacterMarketplaceCard.h"
#include "tests/stories/market/MarketTest.h"

/// From one of the back end's simulated sellers.
TEST_F(MarketTest, ABoughtChampStandsInTheLobbyAlsoAfterARestart) {
    phone.LaunchSignedIn();
    // The money is booked on the server, because a balance set only in the phone's wallet would
    // not outlast the restarts. The first restart fetches it.
    phone.Server()([user = authentication::UserService::GetUserId().Str()](backend::Backend& backend) {
        backend.Get<backend::Wallets>().Book(user, "test", {.currency = "QEL", .deposit = 100'000}, "Test");
    });
    phone.Restart();
    phone.Tap("Market");
    phone.Run(2);
    // Takes whichever offer comes first. Its item is kept, since id, name and price are needed
    // after the card has gone.
    auto card = FindAll<marketplace::CharacterMarketplaceCard>().at(0);
    character::Item offered = card->CharacterInfoData;
    TapButton(offered->GetCharacterDisplayName(false));
    phone.WaitForText("BUY THIS CHAMP?");
    phone.WaitForText("PLAIN RACKET");
    phone.Tap("BUY  " + marketplace::PriceText(*marketplace::ListedPrice(*offered)));
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    phone.Tap("GO TO INVENTORY");

    auto expectHim = [&] {
        auto mine = character::CharacterModelInfo::Instance()->FindRevealed(offered->characterId);
        ASSERT_TRUE(mine);
        EXPECT_FALSE(mine->listed);
        phone.Tap("Home");
        auto stage = launchpad::LaunchpadPanel::Registered()->characterSpawner;
        phone.WaitFor("him on the stage", [&] {
            return stage->GetCharacterFromCarousel(mine->GetCharacterDisplayName(false).Str()) != nullptr;
        });
        // With a price of 250, for example, 99,750 must be left. The price is taken off once, also
        // after the restart.
        Decimal left = Decimal(100'000) - *marketplace::ListedPrice(*offered);
        EXPECT_EQ(wallet_and_xp::Wallet::Instance()->RealBalance().ToString(), left.ToString());
    };
    expectHim();
    phone.Restart();
    phone.WaitForButton("Market");
    expectHim();
}

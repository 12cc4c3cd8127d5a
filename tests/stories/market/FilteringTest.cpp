#include "game/backend/champs/Collections.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/inventory/filter/FilterView.h"
#include "tests/stories/market/MarketTest.h"

namespace {

/// At first all are ticked.
void Tick(TestPhone& phone, std::initializer_list<const char*> rarities) {
    phone.Tap("Sort and filter");
    phone.Tap("Rarity");
    for (const char* rarity : rarities) phone.Tap(rarity);
    phone.Tap("Done");
    phone.Tap("Apply");
    phone.Run(2);
}

TEST(Filtering, ThePlayerSeesOnlyWhatHeAskedFor) {
    TestPhone phone(TestPhone::Wire::Direct, {.hasTraders = true});
    phone.LaunchSignedIn();
    phone.Server()([me = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        server.Get<backend::Collections>().Give(me, server.Get<backend::ItemKinds>().Champ("Pim"));
    });
    phone.Restart();
    phone.Tap("Champs");
    phone.Tap("Inventory");
    phone.WaitForText("Pim");
    Tick(phone, {"Common", "Uncommon", "Epic", "Legendary"});
    EXPECT_TRUE(phone.Shows("Korva"));
    EXPECT_FALSE(phone.Shows("Pim") || phone.Shows("Dadiz"));
    Tick(phone, {"Rare", "Epic"});
    EXPECT_TRUE(phone.Shows(inventory::FilterView::NothingFound));
    ExpectNoScreenFaults("inventory-nothing-found");

    phone.Tap("Market");
    phone.WaitForText("Aurora");
    Tick(phone, {"Common", "Uncommon", "Rare", "Epic"});
    phone.WaitForText("Aurora");
    EXPECT_FALSE(phone.Shows("COMMON") || phone.Shows("EPIC"));
}

}

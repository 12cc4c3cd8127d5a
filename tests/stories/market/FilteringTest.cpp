#include "game/backend/champs/Collections.h"
#include "game/backend/champs/ItemKinds.h"
#include "tests/stories/market/MarketTest.h"

namespace {

/// Ticks off all but one rarity.
void ChooseOnly(TestPhone& phone, const std::string& rarity) {
    phone.Tap("Sort and filter");
    phone.Tap("Rarity");
    for (const char* other : {"Common", "Uncommon", "Rare", "Epic", "Legendary"})
        if (other != rarity) phone.Tap(other);
    phone.Tap("Done");
    phone.Tap("Apply");
    phone.Run(2);
}

TEST(Filtering, ThePlayerSeesOnlyWhatHeAskedFor) {
    TestPhone phone;
    phone.LaunchSignedIn();
    phone.Server()([me = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        server.Get<backend::Collections>().Give(me, server.Get<backend::ItemKinds>().Champ("Pim"));
    });
    phone.Restart();
    phone.Tap("Champs");
    phone.Tap("Inventory");
    phone.WaitForText("Pim");
    ChooseOnly(phone, "Rare");
    EXPECT_TRUE(phone.Shows("Korva"));
    EXPECT_FALSE(phone.Shows("Pim") || phone.Shows("Dadiz"));

    phone.Tap("Market");
    phone.WaitForText("Aurora");
    ChooseOnly(phone, "Legendary");
    phone.WaitForText("Aurora");
    EXPECT_FALSE(phone.Shows("COMMON") || phone.Shows("EPIC"));
}

}

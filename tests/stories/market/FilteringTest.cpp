/*
 * Narrows the inventory and the market by rarity and checks which champs remain. Both use the same
 * steps for the filter, gathered in Tick. The first test runs against the simulated back end, the
 * second writes its own pages of listings to try loading on and a server that stays silent.
 */
#include "game/backend/champs/Collections.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/inventory/filter/FilterView.h"
#include "game/marketplace/page/CharacterMarketplaceChampsInfo.h"
#include "game/ui/widgets/Patience.h"
#include "tests/stories/market/MarketTest.h"

namespace {

/// At first all are ticked.
void Tick(TestPhone& phone, std::initializer_list<const char*> rarities) {
    // A tap turns a rarity over, and what was chosen stays for the next call. The list therefore
    // names what changes, not what shall be seen.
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
    // Pim is put into the collection on the server, behind the app's back, so the restart is
    // needed to load him.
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
    // Only Rare was left ticked. Turning over Rare and Epic leaves Epic alone, and the player has
    // none.
    Tick(phone, {"Rare", "Epic"});
    EXPECT_TRUE(phone.Shows(inventory::FilterView::NothingFound));
    ExpectNoScreenFaults("inventory-nothing-found");

    phone.Tap("Market");
    phone.WaitForText("COMMON");
    // The market has a filter of its own, which still has everything ticked, so these four taps
    // leave Legendary.
    Tick(phone, {"Common", "Uncommon", "Rare", "Epic"});
    phone.WaitForText("Aurora");
    EXPECT_FALSE(phone.Shows("COMMON") || phone.Shows("EPIC"));
}

TEST_F(MarketTest, AFilteredListIsLongerThanItsFirstPageAndASilentServerLetsThePlayerGo) {
    phone.Web().On("GET", "*/listings?*", [](const WebRequest& request) {
        Json list = Json::Parse("[]");
        // Ten offers, 0 to 9, make the first page, and the page from 10 holds one more. The
        // ampersand belongs to the match: without it, startId=10 would also fit startId=100.
        for (int number = 0; Contains(request.url, "startId=0&") && number < 10; ++number)
            list.Add(Write({.number = number}));
        if (Contains(request.url, "startId=10&")) list.Add(Write({.number = 10, .name = "Eleventh"}));
        return WebResponse{.status = 200, .body = list.ToString()};
    });
    EnterMarket();
    Tick(phone, {"Rare"});
    auto list = FindAll<marketplace::CharacterMarketplaceChampsInfo>().at(0)->list;
    // Goes to the last offer of the first page and waits, so that the next page is loaded before
    // the list is moved to offer 10.
    list->MoveTo(9);
    phone.Run(1);
    list->MoveTo(10);
    phone.WaitForText("Eleventh");

    // Only the listings are held back. Once the app's patience has run out, Home must work
    // although the answer never came.
    phone.Web().Hold("listings");
    Tick(phone, {"Epic"});
    phone.Run(ui::Patience);
    phone.Tap("Home");
    phone.WaitForButton("QUICK PLAY");
}

}

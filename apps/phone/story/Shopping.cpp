/*
 * Buys a pack of coins for money and then a chest for coins, after reading the odds of what is in
 * it. Both purchases scroll the same list on the "Resources" tab, so VisitTheShop opens that
 * first. The chest comes second, when the coins from the pack are already there.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "game/shop/page/ShopTab.h"
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardInfoBase.h"

using namespace engine;

namespace {

constexpr const char *CoinPack = "1,000 Coins", *Chest = "Silver Chest", *ChestPrice = "600";

// Looked up anew at each call. The shop must be open, or at(0) throws.
const ScrollView& List() { return *FindAll<shop::ShopTab>().at(0)->list->scroll; }

void BuyForMoney(ScriptedPhone& phone) {
    phone.ScrollTo(List(), CoinPack);
    int coins = Coins();
    phone.Tap(CoinPack);
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    phone.Picture("paid", 1);
    phone.Tap("OK");
    // The message can appear before the balance has changed, so the coins are awaited apart from
    // it.
    phone.WaitFor("his coins", [&] { return Coins() > coins; });
    Tell("In the shop he pays 99 cents for {} coins.", Coins() - coins);
}

/// Those in sight: "40% 300 Coins".
std::vector<std::string> ReadTheOdds(ScriptedPhone& phone) {
    using Row = shop::ShopPossibleLootBoxDropRewardInfoBase;
    phone.Tap("What may be in it?");
    phone.WaitFor("the odds", [] { return !FindAll<Row>().empty(); });
    phone.Picture("odds", 1);
    std::vector<std::string> odds;
    for (const Ref<Row>& row : FindAll<Row>())
        if (row->ActiveAndEnabled()) odds.push_back(Read(row->probabilityText) + " " + Read(row->nameText));
    // Closes the odds again, since the price that BuyAChest taps next is on the page beneath.
    phone.PressBack();
    return odds;
}

void BuyAChest(ScriptedPhone& phone) {
    phone.Rest(1);
    phone.ScrollTo(List(), Chest);
    phone.Picture("chests");
    phone.Tap(Chest);
    phone.WaitForText("BUY THIS ITEM?");
    Tell("Then he looks at a \"{}\". The shop tells what may be in it, first of all:\n", Chest);
    for (const std::string& chance : ReadTheOdds(phone)) Tell("    {}", chance);
    // The price serves both as the button's label and as the amount told below, so it must match
    // what the shop shows.
    phone.Tap(ChestPrice);
    phone.Tap("OPEN");
    OpenAChest(phone);
    Tell("\nHe buys it for {} coins and opens it.", ChestPrice);
}

}

void VisitTheShop(ScriptedPhone& phone) {
    phone.Tap("Shop");
    phone.WaitForButton("Resources");
    phone.Rest(2);
    phone.Picture("shop");
    phone.Tap("Resources");
    phone.Rest(1);
    BuyForMoney(phone);
    BuyAChest(phone);
    GoHome(phone);
}

/*
 * Covers how currencies are shown: the inline picture in a text, the pictures that ship with the
 * game, the icon beside an amount, and the data of remote currencies. The lookups take ids as text
 * and have to cope with unknown ones, each in its own way: the last picture used, an empty name or
 * nothing at all. Each test makes its own app, so nothing is carried over from one to the next.
 */
#include "game/core/content/BuiltIn.h"
#include "game/ui/build/Build.h"
#include "game/ui/currency/CurrencyIconWithValue.h"
#include "game/ui/currency/CurrencyIcons.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/ui/currency/RemoteCurrencyData.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"

using namespace ui;
using testing::HasSubstr;

TEST(Currency, AnIdGivesItsPictureAndAnUnknownOneTheLastUsed) {
    TestApp app;
    StartServices();
    InlineTextSpriteData sprite;
    // Nothing has been used yet, so there is no earlier picture to fall back on.
    EXPECT_EQ(sprite.ConvertStringToFormat("SHARD"), "");
    // The order matters, because the object remembers its last hit: "SHARD" gives Tickets only
    // since "TICKETS" came right before it.
    for (auto [id, name] : {std::pair("COINS", "Coins"), {"QEL", "QEL"}, {"TICKETS", "Tickets"}, {"SHARD", "Tickets"}})
        EXPECT_THAT(sprite.ConvertStringToFormat(id), HasSubstr(fmt::format("<sprite name=\"{}\">", name)));
    app.Expect("CurrencyType (ShardCurrency) is not yet supported");
    EXPECT_THAT(sprite.GetFormat(CurrencyType::ShardCurrency), HasSubstr("Tickets"));
}

TEST(Currency, EveryKindOfAmountHasAPictureThatShips) {
    TestApp app;
    StartServices();
    CurrencyTextSpriteData all;
    all.Initialize();
    for (auto& one : {all.cashSpriteData, all.ticketSpriteData, all.coinSpriteData, all.cpSpriteData,
                      all.gearSpriteData, all.XpSpriteData, all.XpMultiplierSpriteData, all.coinMultiplierSpriteData})
        EXPECT_TRUE(BuiltIn::Picture(one.spriteIndexOrName)) << one.spriteIndexOrName;
    // An unknown name has to come back empty, or the checks above would prove nothing.
    EXPECT_FALSE(BuiltIn::Picture("nothing"));
    EXPECT_FALSE(BuiltIn::Table<std::vector<int>>("nothing"));
}

TEST(Currency, AFeeAsksForItsIconAndIsRedWhenTooHigh) {
    TestApp app;
    // The view doesn't load the icon itself but raises this event; the test answers with a picture
    // named after the currency.
    auto icons = CurrencyIcons::LoadCurrencyIcon->Add(
        [](auto, const std::string& currency, auto&, Ref<Image> icon) { icon->sprite = NamedPicture(currency); });
    SceneObject& row = Row(MakePage("Fees").body);
    auto fee = CurrencyIconWithValue::Make(row);
    // The fourth argument marks the fee as too high, which turns the amount red. The sizes have
    // fractions on purpose: 60.9 becomes an icon of 60 and 48.9 a font size of 48.
    fee->Initialize(gameContent::RewardType::Ticket, "ticket", 1200, true, {60.9f, 48.9f});
    EXPECT_EQ(fee->amount->color, (Color{1, 0, 0}));
    // Called without sizes, this keeps those set before, but it must take the red back.
    fee->Initialize(gameContent::RewardType::Ticket, "ticket", 12, false);
    Write(row, InlineTextSpriteData().GetFormat("Coins") + "250");
    ExpectNoScreenFaults("fee");
    EXPECT_EQ(fee->amount->text, "12");
    EXPECT_EQ(fee->amount->color, (Color{0, 0, 0}));
    EXPECT_EQ(fee->icon->sprite->name, "ticket");
    EXPECT_EQ(fee->icon->GetRect().Size(), Vec2(60));
    EXPECT_EQ(fee->amount->fontSize, 48);
}

TEST(Currency, APartOfARemoteTypeIsListedButHasNoName) {
    auto data =
        FromJson<RemoteCurrencyData>(R"({"collectibles": [{"type": "goldcoin", "url": null, "displayName": "Gold"}]})");
    // The list check is satisfied by a part of the type, "Coin" in "goldcoin", and ignores case.
    // The name needs the whole type, also in any case.
    EXPECT_TRUE(data.IsCurrencyInList("Coin"));
    EXPECT_FALSE(data.IsCurrencyInList("gem"));
    EXPECT_EQ(data.GetDisplayName("Coin"), "");
    EXPECT_EQ(data.GetDisplayName("GOLDCOIN"), "Gold");
    // A null in the JSON reads as an empty address.
    EXPECT_EQ(data.GetURL("goldcoin"), "");
}

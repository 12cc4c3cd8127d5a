/*
 * Checks how champs and gear are turned into what analytics and bots need. The fixture replaces
 * the list of gear templates with a single cap, so the tests know exactly which names can be
 * found. Bots are then dressed by name from that list, and what they wear is read back through
 * their gear slots and gameplay gear.
 */
#include "game/character/NftExtensions.h"

#include "game/character/BotConfig.h"
#include "tests/game/character/ChampTest.h"

using core::NftExtensions;
using testing::ElementsAre;

namespace {

struct NftExtensionsTest : ChampTest {
    NftExtensionsTest() {
        auto cap = std::make_shared<gear::GearModelInfoData>();
        cap->Name = "Cap";
        cap->SetId = "summer";
        cap->Style = "Server";
        // Two files of the same kind, the first with a space in its address, to show which one is
        // taken and how it is written.
        cap->Media = {{"image/png", "https://cdn/the cap"}, {"image/png", "https://cdn/other"}};
        gear::GearModelInfo::Instance()->GearTemplateData = {cap};
    }
};

}

TEST_F(NftExtensionsTest, NamesChampsForTheAnalytics) {
    EXPECT_EQ(NftExtensions::GetNftIds({}), "");
    EXPECT_EQ(NftExtensions::GetNftIds({ReadItem("a DEFAULT"), ReadItem("b DEFAULT"), ReadItem("c DEFAULT")}), "a,b,c");

    auto rex = ReadItem("rex DEFAULT Server");
    rex->category = "champ";
    std::vector<std::string> fields;
    // The field Str12 is left out of the comparison; the others must come in exactly this order.
    for (const auto& [field, value] : NftExtensions::GetNftBiStringDictionary(*rex))
        if (field != bi::Str12) fields.push_back(bi::FieldName(field) + "=" + value);
    EXPECT_THAT(fields, ElementsAre("str_field10=rex", "str_field13=Server", "str_field14=Style : Server,",
                                    "str_field11=champ"));
}

TEST_F(NftExtensionsTest, DressesABot) {
    CharacterModelInfoData champ;
    NftExtensions::AddBotConfigGearToNft(champ, {.Racket = "Unknown", .displayGear = false});
    // With the display of gear off, the name still lands in a slot, even though no template has
    // it.
    EXPECT_FALSE(champ.displayGear || champ.useBotGear);
    ASSERT_EQ(champ.gearSlots.size(), 1);
    EXPECT_EQ(WriteJson(champ.gearSlots[0].gears), R"(["Unknown"])");

    CharacterModelInfoData other;
    // A template is found whatever the case of its name, but the id keeps the spelling of the
    // bot's config: "cap" finds Cap and gives BOT_cap. A grade of -1 is raised to 0.
    NftExtensions::AddBotConfigGearToNft(other, {.Headwear = "cap", .Feet = "Cap", .Grade_Head = -1, .Grade_Feet = 3});
    EXPECT_TRUE(other.useBotGear);
    std::vector<std::string> worn;
    for (const MicroGearModel& gear : other.GameplayGear())
        worn.push_back(fmt::format("{} {} {} {} {} {}", gear.gearSlot, gear.gearId, gear.grade, gear.setId,
                                   gear.playStyle, gear.rarity));
    EXPECT_THAT(worn, ElementsAre("Headwear BOT_cap 0 summer Server COMMON", "Feet BOT_Cap 3 summer Server COMMON"));
    ASSERT_EQ(other.gearSlots.size(), 2);
    // The id comes from the kind of slot and not from its place in the list: Feet is at index 1
    // here but has id 3.
    EXPECT_EQ(other.gearSlots[1].id, 3);
    EXPECT_EQ(other.gearSlots[1].gearSubType, "Feet");
}

TEST_F(NftExtensionsTest, ShowsABotsGear) {
    auto cap = NftExtensions::GetBotGearModelData("Cap", 2);
    EXPECT_EQ(cap->grade, 2);
    EXPECT_EQ(cap->nftTemplateName, "Cap");
    EXPECT_TRUE(cap->nft->IsBot());
    ASSERT_EQ(cap->nft->media.size(), 1);
    // Of the template's two pictures the first is kept, with its space escaped.
    EXPECT_EQ(cap->nft->media[0].file, "https://cdn/the%20cap");
    EXPECT_TRUE(NftExtensions::GetBotGearModelData("Unknown", 2)->nft->media.empty());
}

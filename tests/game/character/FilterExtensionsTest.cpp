/*
 * Tests how filter sets choose and order champs and gear, and how the choice is put into words for
 * a filter row and for analytics. Items are built from short texts, and results are compared as a
 * string of ids, so each expectation checks both membership and order. Building the champs or the
 * gear also fills the shared store, and the gear helper sets the selected champ as well, which
 * sorting uses to find worn pieces.
 */
#include "game/character/CharacterDataHandler.h"
#include "game/character/filter/FilterExtensions.h"

#include "engine/text/Parse.h"
#include "tests/game/character/ChampTest.h"

using namespace inventory;

namespace {

using Style = PlayStyleFilterType;
using enum SortType;

class FilterExtensionsTest : public ChampTest {
protected:
    /// By "id type style rarity grade time".
    static Item Make(std::string_view text) {
        std::vector<std::string> parts = Split(text, " ");
        // The reader takes the first three words; the rest are set by hand. "s1 NFT Server EPIC 1
        // 20" gives an epic server of grade 1 with the time 20.
        Item item = ReadItem(parts[0] + " " + parts[1] + " " + parts[2]);
        item->SetRarity(parts[3]);
        item->grade = Parse<int>(parts[4]).value();
        item->AddedAt = Parse<int>(parts[5]).value();
        item->maxGradeCount = 3;
        return item;
    }
    static Items Champs() {
        Items champs{Make("b1 DEFAULT Baseliner COMMON 0 40"), Make("s1 NFT Server EPIC 1 20"),
                     Make("b2 NFT Baseliner LEGENDARY 2 10"), Make("s2 NFT Server EPIC 0 30")};
        // This listed champ, b2, is the only one that the Unavailable filter finds.
        champs[2]->listed = true;
        *(Store().revealedCharacterModelInfos = std::make_shared<Items>()) = champs;
        return champs;
    }
    /// The racket "r4" is worn by the selected champ.
    static Items Gear() {
        Items gear{Make("r1 GEAR Server EPIC 1 30"), Make("r2 GEAR Server EPIC 1 20"),
                   Make("r3 GEAR Pusher LEGENDARY 0 10"), Make("r4 GEAR Balanced COMMON 0 40"),
                   Make("r5 GEAR Server EPIC 2 50")};
        for (const Item& item : gear) item->gearSubType = "Racket";
        // Only r1 and r2 belong to a set; the other three are what GearSetId::None must match.
        gear[0]->nftSetId = "GAM";
        gear[1]->nftSetId = "FOX";
        Store().GearModelInfoDatas = gear;
        Item wearer = Make("ann NFT Server EPIC 0 0");
        // The r1 in the Feet slot does not count as worn, because all gear here is of the subtype
        // Racket. Only r4 matches its slot.
        wearer->gearSlots = {{.gearSubType = "Feet", .gears = {"r1"}}, {.gearSubType = "Racket", .gears = {"r4"}}};
        character::CharacterDataHandler::SelectedCharacter = wearer;
        return gear;
    }
    static std::string Filtered(const FilterSet& set, const Items& items) {
        return Ids(FilterExtensions::FilteredNft(set, items));
    }
};

TEST_F(FilterExtensionsTest, ChampsComeInTheOrderInWhichTheirValuesWereChosen) {
    Items champs = Champs();
    // Without a sort, the chosen values decide the order, and items with the same value keep their
    // source order: Server before Baseliner gives "s1 s2 b1 b2". Choosing All, or all three
    // grades, changes nothing. A sort overrides the order of the values. Newest puts the smallest
    // AddedAt first, here 10, 20, 30, 40.
    const std::pair<FilterSet, const char*> cases[] = {
        {{}, "b1 s1 b2 s2"},
        {{.PlayStyleFilter = {Style::Server, Style::Baseliner}}, "s1 s2 b1 b2"},
        {{.PlayStyleFilter = {Style::Pusher}, .SortTypes = {Newest}}, ""},
        {{.PlayStyleFilter = {Style::All, Style::Pusher}}, "b1 s1 b2 s2"},
        {{.Grades = {0}}, "b1 s2"},
        {{.Grades = {2, 1, 0}}, "b1 s1 b2 s2"},
        {{.NftStatusFilter = {NftStatusFilterType::NonNft}}, "b1"},
        {{.RarityFilter = {RarityFilterType::Legendary, RarityFilterType::Epic}}, "b2 s1 s2"},
        {{.AvailabilityFilter = {AvailabilityFilterType::Unavailable}}, "b2"},
        {{.SeasonIds = {0}}, "b1 s1 b2 s2"},
        {{.SeasonIds = {7}}, ""},
        {{.SortTypes = {LowToHighPrice, Oldest}}, "b1 s2 s1 b2"},
        {{.SortTypes = {Newest}}, "b2 s1 s2 b1"},
        {{.PlayStyleFilter = {Style::Server, Style::Baseliner}, .SortTypes = {SortType::Rarity}}, "b2 s1 s2 b1"}};
    for (const auto& [set, expected] : cases) EXPECT_EQ(Filtered(set, champs), expected);
    EXPECT_EQ(Filtered({.Grades = {0}, .SortTypes = {Newest}}, {}), "");
}

TEST_F(FilterExtensionsTest, WornGearComesFirstOnceItIsSorted) {
    Items gear = Gear();
    // With no sort the worn r4 gets no special place: Fox brings r2, then None brings r3, r4 and
    // r5.
    EXPECT_EQ(Filtered({.GearSets = {GearSetId::Fox, GearSetId::None}}, gear), "r2 r3 r4 r5");
    // Once sorted, r4 leads although its time is 40, and the rest follow by falling time: 50, 30,
    // 10.
    EXPECT_EQ(Filtered({.GearSets = {GearSetId::Gam, GearSetId::None}, .SortTypes = {Oldest}}, gear), "r4 r5 r1 r3");
    EXPECT_EQ(Filtered({.PlayStyleFilter = {Style::Server}, .SortTypes = {Newest}}, gear), "r2 r1 r5");
    // The worn r4 is common and still comes before the legendary r3. The three epics follow as r5
    // with grade 2, then r2 and r1 with grade 1.
    EXPECT_EQ(Ids(FilterExtensions::SortedGearList(gear, SortType::Rarity)), "r4 r3 r5 r2 r1");
    // After the worn piece, a price sort leaves this gear in its source order.
    EXPECT_EQ(Ids(FilterExtensions::SortedGearList(gear, LowToHighPrice)), "r4 r1 r2 r3 r5");
    EXPECT_EQ(Ids(FilterExtensions::SortedGearList({}, Newest)), "");
}

TEST_F(FilterExtensionsTest, AllOfferedGradesLeaveNoGearOut) {
    Items gear = Gear();
    // The r1 now has fewer grades than the others, but must still be found by its grade 1 and when
    // all grades are chosen.
    gear[0]->maxGradeCount = 1;
    EXPECT_EQ(Filtered({.Grades = {0, 1, 2}}, gear), "r1 r2 r3 r4 r5");
    EXPECT_EQ(Filtered({.Grades = {1}}, gear), "r1 r2");
    EXPECT_EQ(
        FilterExtensions::GetFilterValue({.Grades = {0, 1, 2}}, FilterType::Grade, FilterScreenName::GearInventory),
        "All");
}

TEST_F(FilterExtensionsTest, ARowSaysWhatIsChosen) {
    // The call is made for what it puts in the store; the returned list is not needed.
    Champs();
    GameConfigManager::Instance->CharacterPlayStyleData.CharacterPlayStyle = {{"Server", "Big server"}};
    struct Case {
        FilterType type;
        FilterSet set;
        const char* text;
    };
    // Stored grades count from 0 and the row shows them from 1, so grade 0 reads "1". An empty
    // choice is not the same everywhere: it reads "Multiple" for rarity but "All" for season.
    const Case cases[] = {
        {FilterType::PlayStyle, {.PlayStyleFilter = {Style::Server}}, "Big server"},
        {FilterType::PlayStyle, {.PlayStyleFilter = {Style::All}}, "All"},
        {FilterType::PlayStyle, {.PlayStyleFilter = {Style::Server, Style::Pusher}}, "Multiple"},
        {FilterType::Grade, {.Grades = {0}}, "1"},
        {FilterType::Grade, {.Grades = {1, 0, 2}}, "All"},
        {FilterType::NftStatus, {.NftStatusFilter = {NftStatusFilterType::NonNft}}, "NonNft"},
        {FilterType::Rarity, {}, "Multiple"},
        {FilterType::Availability, {.AvailabilityFilter = {AvailabilityFilterType::Unavailable}}, "Unavailable"},
        {FilterType::PriceRange, {.MinPriceRange = 0, .MaxPriceRange = 99999}, "0-99999"},
        {FilterType::GearSet, {.GearSets = {GearSetId::Fox}}, "Fox"},
        {FilterType::Season, {.SeasonIds = {3}}, "3"},
        {FilterType::Season, {}, "All"}};
    for (const Case& c : cases)
        EXPECT_EQ(FilterExtensions::GetFilterValue(c.set, c.type, FilterScreenName::ChampInventory), c.text);
}

TEST_F(FilterExtensionsTest, AnalyticsGetTheChosenValuesByName) {
    // Analytics keep the stored grades 0 and 1, unlike the row. A filter with no choice keeps its
    // name with nothing after it, and the unset minimum price reads 0.
    FilterSet set{.PlayStyleFilter = {Style::Balanced, Style::Server}, .Grades = {0, 1}, .MaxPriceRange = 2000};
    EXPECT_EQ(FilterExtensions::FilterSelectionBiValue(
                  set, {FilterType::PlayStyle, FilterType::Grade, FilterType::Rarity, FilterType::PriceRange}),
              "playstyle: Balanced,Server;grade: 0,1;rarity: ;pricerange: 0 to 2000");
    // Sorting by rarity adds no text of its own; only recency and price are reported.
    EXPECT_EQ(FilterExtensions::SortingSelectionBiValue({SortType::Rarity, Newest, HighToLowPrice}),
              "recency: most recent;price: highest to lowest");
}

}

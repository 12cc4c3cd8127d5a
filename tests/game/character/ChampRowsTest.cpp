/*
 * Checks how the rows of a champ's info panel turn a record into stars and lines of text. Records
 * are written as JSON and parsed into the class the rows take, so the cases also settle what a row
 * does when fields are absent. Stars are reduced to a string with one letter per star, and text
 * rows to their line or the word "hidden". Rows made in one case share a page, so a check for
 * screen faults sees them together, and timed cases advance the app between two looks.
 */
#include "game/character/CharacterModelInfoData.h"
#include "game/character/attributes/CharacterInfoGenerationAttributeView.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoNftIdAttributeView.h"
#include "game/character/attributes/CharacterInfoPassIdAttributeView.h"
#include "game/character/attributes/CharacterInfoPassNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/attributes/CharacterInfoRecruitSlotsAttributeView.h"
#include "game/character/attributes/CharacterInfoSeasonIdAttributeView.h"
#include "game/character/attributes/CharacterInfoTierAttributeView.h"
#include "game/character/attributes/TraitViewPopup.h"
#include "game/character/grades/CharacterGradeTierInfo.h"
#include "game/ui/build/Build.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace ui;
using namespace character;

namespace {

std::shared_ptr<CharacterModelInfoData> Item(const std::string& json) {
    return std::make_shared<CharacterModelInfoData>(FromJson<CharacterModelInfoData>(json));
}

// The record counts grades from zero and the cases count from one, so grade 7 is written as 6 and
// grade 0 as -1.
std::shared_ptr<CharacterModelInfoData> Graded(const char* type, int grade, int maxGrade) {
    return Item(
        fmt::format(R"({{"characterType": "{}", "grade": {}, "maxGradeCount": {}}})", type, grade - 1, maxGrade));
}

/// "." is an empty star, "*" a white one, "1" and "2" have the colour of that wrap.
std::string Read(const Ref<CharacterGradesInfo>& row) {
    std::string text;
    for (const auto& star : row->Stars()) {
        // A colour that isn't in the list yields its end, which is index 2 with two wrap colours,
        // and "12*"[2] is the letter for white. With a third wrap colour the string has to grow as
        // well, or the index runs past its letters.
        auto wrap = std::ranges::find(row->starColorsByWrapIndex, star->gradeImage->color);
        text += star->gradeImage->sprite == star->filledGrade ? "12*"[wrap - row->starColorsByWrapIndex.begin()] : '.';
    }
    return text;
}

// Level 6 in a grade that starts at level 4 is the third tier, 6 - 4 + 1, and the next grade at
// level 9 makes it five tiers, 9 - 4. One of the two listed slots is used, and four are allowed.
constexpr const char* Rex = R"({"id": 7, "characterType": "NFT", "level": 6, "currentGradeStartLevel": 4, "grade": 6,
    "nextGradeChangeLevel": 9, "maxGradeCount": 10, "maxSlotsCount": 4, "slots": [{"isUsed": true}, {}],
    "nft": {"nftIndex": 1234, "generation": 1, "rarity": "EPIC", "display": {"Name": "Rex"},
            "traits": [{"name": "Style", "value": "Pusher"}, {"name": "Bling", "value": "Golden headband of the north"}]}})";

struct ChampRows : SignedInPlayer {
    Page page = MakePage("Rows");

    template <class T>
    std::string TextOf(const char* json) {
        // The row stays on the page after it has been read. A row that doesn't apply to the record
        // switches itself off, and its text is then not looked at.
        auto row = MakeAttributeRow<T>(page.body);
        row->SetAttributeData(Item(json));
        return row->Owner().ActiveSelf() ? std::string(row->attributeValue->text) : "hidden";
    }
};

}

TEST_F(ChampRows, AChampsGradesGoTwiceOverItsStars) {
    struct Case {
        const char* type;
        int grade, maxGrade;
        const char *fromLeft, *fromRight, *onlyFilled;
    };
    // An NFT has half as many stars as grades, and past the last star the colouring starts again:
    // grade 7 of 10 fills five stars and repaints two. An odd maximum is rounded down, so 9 gives
    // four stars. A default champ counts as if grade and maximum were one higher: 5 of 9 becomes 6
    // of 10, five stars with one repainted. Grade 0 still shows one star, 9 of 6 shows no more
    // than 6 would, and a maximum of 0 gives no stars. A mint pass has one white star per grade.
    for (const Case& c : {Case{"NFT", 7, 10, "22111", "11122", "22"},
                          {"nft", 4, 9, "1111", "1111", "1111"},
                          {"DEFAULT", 5, 9, "21111", "11112", "2"},
                          {"NFT", 0, 6, "1..", "..1", "1"},
                          {"NFT", 9, 6, "222", "222", "222"},
                          {"NFT", 1, 0, "", "", ""},
                          {"MINT_PASS", 2, 4, "**..", "..**", "**"}}) {
        SCOPED_TRACE(c.fromLeft);
        auto row = CharacterGradesInfo::Make(page.body);
        // The same row is drawn three times, so Initialize must replace the stars of the call
        // before. The two flags have to be set ahead of it to count for that drawing.
        auto drawn = [&](bool fromLeft, bool onlyFilled) {
            row->fillLeftToRight = fromLeft;
            row->onlyFilledGrades = onlyFilled;
            row->Initialize(Graded(c.type, c.grade, c.maxGrade), false, 0);
            return Read(row);
        };
        EXPECT_EQ(drawn(true, false), c.fromLeft);
        EXPECT_EQ(drawn(false, false), c.fromRight);
        // What remains are the filled stars of the latest pass: the two repainted ones of "22111",
        // or the single one of "1..".
        EXPECT_EQ(drawn(true, true), c.onlyFilled);
    }
}

TEST_F(ChampRows, TheNewestStarIsFilledWhenItsAnimationHasPlayed) {
    auto row = CharacterGradesInfo::Make(page.body);
    row->shouldPlayGradeUpgradeAnimation = true;
    // This puts the row at grade 2, so that the next call is a rise to 7.
    row->Initialize(Graded("NFT", 2, 10), false, 0);
    row->Initialize(Graded("NFT", 7, 10), false, 0.5f);
    app.Run(1.4);
    // Grade 7 is the star at index 1. It keeps its first colour until its animation is through,
    // somewhere between 1.4 and 1.6 seconds, while grade 6 is already shown at index 0.
    EXPECT_EQ(Read(row), "21111");
    app.Run(0.2);
    EXPECT_EQ(Read(row), "22111");
    app.Run(3.1);
    // The animation hangs under the star as a child and must be gone after 4.7 seconds in all.
    EXPECT_EQ(row->Stars()[1]->Owner().ChildCount(), 0);
}

TEST_F(ChampRows, ThePulseLeavesTheRowAsItWas) {
    auto tier = CharacterGradeTierInfo::Make(page.body);
    auto stars = tier->gradeInfo->gradesParent;
    tier->Initialize(2, 1, 3, true);
    tier->AnimateGrades();
    app.Run(0.7);
    EXPECT_GT(stars->Place().LocalScale().x, 1);
    // This call arrives in the middle of the pulse, while the stars are enlarged. Scale and pivot
    // must be back afterwards, and the further wait shows that no leftover animation enlarges them
    // again.
    tier->Initialize(Item(Rex), 3, 5, false);
    app.Run(0.7);
    EXPECT_EQ(stars->Place().LocalScale().x, 1);
    EXPECT_EQ(stars->pivot, Vec2(0.5f));
    EXPECT_EQ(tier->tierText->text, "Tier 3/5");
}

TEST_F(ChampRows, EachRowTakesItsLineFromTheRecord) {
    EXPECT_EQ(TextOf<CharacterInfoNameAttributeView>(Rex), "Rex");
    EXPECT_EQ(TextOf<CharacterInfoTierAttributeView>(Rex), "TIER: 3");
    // The record counts generations from zero, so 1 reads as GEN 2.
    EXPECT_EQ(TextOf<CharacterInfoGenerationAttributeView>(Rex), "GEN 2");
    EXPECT_EQ(TextOf<CharacterInfoNftIdAttributeView>(Rex), "#1234");
    EXPECT_EQ(TextOf<CharacterInfoRarityAttributeView>(Rex), "EPIC");
    EXPECT_EQ(TextOf<CharacterInfoPlayStyleAttributeView>(Rex), "Pusher");
    // The 4 comes from maxSlotsCount and not from the number of slots listed, which is two.
    EXPECT_EQ(TextOf<CharacterInfoRecruitSlotsAttributeView>(Rex), "RECRUITS: 1/4");
    EXPECT_EQ(TextOf<CharacterInfoPassIdAttributeView>(Rex), "#7");
    // These two join the rows that the lines above left on the page, so that the fault check
    // covers them side by side.
    CharacterGradeTierInfo::Make(page.body, 40)->Initialize(Item(Rex), 3, 5, false);
    CharacterGradesInfo::Make(page.body)->Initialize(2, 5);
    ExpectNoScreenFaults("champ-rows");
}

TEST_F(ChampRows, RowsSayWhatIsMissing) {
    // Three records with nothing but a type. A row that fits the type but lacks its value shows a
    // placeholder, while one that doesn't fit, such as the generation of a default champ, hides.
    const char *bare = R"({"characterType": "NFT"})", *standard = R"({"characterType": "DEFAULT"})",
               *pass = R"({"characterType": "MINT_PASS"})";
    EXPECT_EQ(TextOf<CharacterInfoNameAttributeView>(R"({"nft": {}})"), "N/A");
    EXPECT_EQ(TextOf<CharacterInfoTierAttributeView>(R"({"maxGradeCount": 1, "nextGradeChangeLevel": -1})"),
              "TIER: MAXED OUT");
    EXPECT_EQ(TextOf<CharacterInfoGenerationAttributeView>(bare), "GEN N/A");
    EXPECT_EQ(TextOf<CharacterInfoGenerationAttributeView>(standard), "hidden");
    EXPECT_EQ(TextOf<CharacterInfoGenerationAttributeView>(pass), "hidden");
    EXPECT_EQ(TextOf<CharacterInfoNftIdAttributeView>(bare), "#N/A");
    // An index of -1 is not the same as no index: it reads "Updating..." where a missing one reads
    // "#N/A".
    EXPECT_EQ(TextOf<CharacterInfoNftIdAttributeView>(R"({"nft": {"nftIndex": -1}})"), "Updating...");
    EXPECT_EQ(TextOf<CharacterInfoRarityAttributeView>(R"({"nft": {}})"), "COMMON");
    EXPECT_EQ(TextOf<CharacterInfoPlayStyleAttributeView>(bare), "-");
    EXPECT_EQ(TextOf<CharacterInfoRecruitSlotsAttributeView>(bare), "RECRUITS: N/A");
    EXPECT_EQ(TextOf<CharacterInfoRecruitSlotsAttributeView>(standard), "hidden");
    EXPECT_EQ(TextOf<CharacterInfoPassNameAttributeView>(pass), "CHAMP RECRUIT PASS");
    EXPECT_EQ(TextOf<CharacterInfoPassNameAttributeView>(bare), "GEAR RECRUIT PASS");
}

TEST_F(ChampRows, AnUnknownRarityKeepsTheColoursOfTheLastOne) {
    auto row = MakeAttributeRow<CharacterInfoRarityAttributeView>(page.body);
    row->displayType = CharacterRarityDisplayType::Short;
    row->SetAttributeData(Item(Rex));
    EXPECT_EQ(row->attributeValue->text, "E");
    // The short form cuts EPIC to its first letter but writes out a rarity it doesn't know. The
    // background can be compared with epic because this same row showed Rex just before.
    row->SetGearAttributeData({.Rarity = "MYTHIC"});
    EXPECT_EQ(row->attributeValue->text, "MYTHIC");
    EXPECT_EQ(row->attributeBG->color, row->colorRarityMap.GetRarityColor("epic")->bgColor);
}

TEST_F(ChampRows, GearShowsItsSeasonAndTheIconOfItsStyle) {
    auto season = MakeAttributeRow<CharacterInfoSeasonIdAttributeView>(page.body);
    season->SetGearAttributeData({});
    // Both parts must be false: no label may read S0, and the object that holds the value must be
    // off.
    EXPECT_FALSE(LabelReading("S0") || season->attributeValue->Owner().ActiveSelf());
    season->SetGearAttributeData({.SeasonId = 3});
    EXPECT_TRUE(LabelReading("S3"));

    auto style = MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(page.body);
    // One row serves both styles in turn, so the second icon has to replace the first.
    for (auto [name, icon] : {std::pair("SERVER", "rocket"), {"Secret...", "Astrik"}}) {
        style->SetGearAttributeData({.Style = name});
        EXPECT_EQ(style->attributeIcon->sprite->name, icon);
    }
}

TEST_F(ChampRows, TheTraitsCloseByATapBesideThemOnceTheyAreOpen) {
    auto popup = TraitViewPopup::Make();
    int closed = 0;
    // The record is a temporary that ends with this statement, so whatever the popup needs later
    // must be copied by then.
    popup->ShowPopup(*Item(Rex)->nft, "info", [&] { ++closed; });
    app.Run(0.02);
    // This tap comes 0.02 seconds after the popup appears and must not close it. The same tap
    // further down does.
    Tap(Vec2(20, 400));
    ExpectNoScreenFaults("traits");
    // Mood is not among Rex's traits, so the popup also has lines for traits that a champ lacks.
    EXPECT_TRUE(LabelReading("Golden headband of the north") && LabelReading("Mood"));
    Tap(Vec2(20, 400));
    app.Run(0.5);
    // The count would also give away a callback for the early tap, or two for the later one.
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(popup->Owner().ActiveSelf());
}

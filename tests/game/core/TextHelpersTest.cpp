/*
 * Checks the text and number helpers with fixed pairs of input and output. They are plain static
 * calls without an app or shared state, so each pair stands alone and a new case can simply be
 * added to its table. Several pairs mark limits: absent against empty, letters against bytes, and
 * the size from which a number is shortened.
 */
#include "game/core/text/IntExtensions.h"
#include "game/core/text/StringExtensions.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;
using S = StringExtensions;

TEST(StringExtensions, TellsAbsentFromEmpty) {
    EXPECT_TRUE(S::EqualsIgnoringCase("Racket", "RACKET"));
    EXPECT_TRUE(S::EqualsIgnoringCase(Text::None(), Text::None()));
    // None and an empty text are different values. None contains nothing, not even the empty text.
    EXPECT_FALSE(S::EqualsIgnoringCase(Text::None(), ""));
    EXPECT_FALSE(S::Contains(Text::None(), "", StringComparison::Ordinal));
    EXPECT_TRUE(S::Contains("Racket", "RACK", StringComparison::OrdinalIgnoreCase));
}

TEST(StringExtensions, CutsAndChangesTexts) {
    // A text is cut only if it is longer than both kept ends: 3 + 3 leaves six letters whole but
    // shortens eight. Lengths count letters, not bytes, so "Grü" is three. Plural endings look at
    // case: "Box" gets "es", "BOX" just "s". In a colour 0.5 becomes 80, and alpha isn't written.
    // An empty bullet is skipped but keeps its number, so "a||c" gives 1 and 3. A bullet with a
    // number is indented by 10, a plain one by 5.
    for (auto [actual, expected] : std::initializer_list<std::pair<std::string, std::string>>{
             {S::ToFirstLetterUpper("gEAR"), "Gear"},
             {S::ToFirstLetterLower("GEAR"), "gEAR"},
             {S::GetTruncatedString("ABCDEFGH", 3, 3, ""), "ABC...FGH"},
             {S::GetTruncatedString("ABCDEF", 3, 3, ""), "ABCDEF"},
             {S::GetTruncatedString("Grüße", 3, "~"), "Grü~"},
             {S::ApplyPluralFormat("Box", 2), "Boxes"},
             {S::ApplyPluralFormat("Coin", 1), "Coin"},
             {S::ApplyPluralFormat("Pass", 3, true), "PassES"},
             {S::ApplyPluralFormat("BOX", 3), "BOXs"},
             {S::WrapWithSizeFormat("", 80, true), ""},
             {S::WrapWithSizeFormat("hi", 87.5f, true), "</size><size=87.5%> hi </size>"},
             {S::ToColor("x", Color{1, 0.5f, 0, 0}), "<color=#FF8000>x</color>"},
             {S::FormatUsingFont("x", "Bold"), "<font=\"Bold\">x</font>"},
             {S::BuildBulletedList("a||c", '|', "{0}. ", 5), "1. <indent=5%>a</indent>\n3. <indent=5%>c</indent>\n"},
             {S::FormatBulletItemText("a", "{0}.", 1, 10, 5, 10), "1.<indent=10%>a</indent>"},
             {S::FormatBulletItemText("a", "-", 1, 10, 5, 10), "-<indent=5%>a</indent>"},
         })
        EXPECT_EQ(actual, expected);
}

TEST(StringExtensions, ATextAlwaysHashesToTheSameNumberInRange) {
    for (std::string text : {"", "a", "b", "user-17", "ü"}) {
        // Both ends of the range are allowed results, and the empty text must have a number too.
        int number = S::HashToInt(text, 3, 12);
        EXPECT_TRUE(number >= 3 && number <= 12) << text;
    }
    // The loop would pass with any hash; this exact value fails if the formula changes and moves
    // texts to other numbers.
    EXPECT_EQ(S::HashToInt("a", 0, 99), 96);
}

TEST(IntExtensions, Abbreviates) {
    // The unit is chosen before rounding: 999999 / 1000 is 999.999, which rounds to 1000.00K and
    // doesn't move on to M. Decimals appear only if the division leaves a rest, so 1000 is 1K but
    // 1500 is 1.50K.
    for (auto [value, expected] : std::initializer_list<std::pair<int64_t, std::string>>{
             {999, "999"}, {1000, "1K"}, {1500, "1.50K"}, {999999, "1000.00K"}, {2500000, "2.50M"}, {3000000000, "3B"}})
        EXPECT_EQ(IntExtensions::FormatUsingAbbrevation(value, 1000), expected);
    // Below the given threshold, here 10000, the number is written out with group separators.
    EXPECT_EQ(IntExtensions::FormatUsingAbbrevation(1234, 10000), "1,234");
}

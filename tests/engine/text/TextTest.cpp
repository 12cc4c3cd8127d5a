/*
 * Pins down how values become text and text becomes values, independent of any locale: number
 * formats, placeholders, strict parsing, case, UTF-8 and UTF-16, and query strings. Most cases are
 * edges where a careless change would go unnoticed, such as rounding, malformed input and broken
 * encodings. ToText is the common ground: the expected results of Join and AddQuery follow its
 * rules too.
 */
#include "engine/text/Fill.h"
#include "engine/text/Parse.h"
#include "engine/text/Query.h"
#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

// Stands for a type that brings its own text. A numeric format reads that text as a number, so
// "N2" gives "1,234.50", whereas the plain string "7" below stays unformatted.
struct Price {
    std::string ToString() const { return "1234.50"; }
};

TEST(ToText, WritesPlainInvariantValues) {
    EXPECT_EQ(ToText(true), "True");
    EXPECT_EQ(ToText(-42), "-42");
    EXPECT_EQ(ToText(10.0f), "10");
    EXPECT_EQ(ToText(9.99f), "9.99");
    EXPECT_EQ(ToText(0.1f + 0.7f), "0.8");
    EXPECT_EQ(ToText(0.1 + 0.2), "0.3");
    EXPECT_EQ(ToText(0.00001234f), "0.00001234");
    EXPECT_EQ(ToText(16777216.0f), "16777216");
    // Negative zero loses its sign, as does -0.4 when rounded to "0" below.
    EXPECT_EQ(ToText(-0.0f), "0");
    EXPECT_EQ(ToText(Price()), "1234.50");
    EXPECT_EQ(RoundTripText(0.1f), "0.1");
    // The sum is not exactly 0.3 in binary. ToText hides the stray digits; RoundTripText keeps
    // what is needed to read the same value back.
    EXPECT_EQ(RoundTripText(0.1 + 0.2), "0.30000000000000004");
    EXPECT_EQ(RoundTripText(1e-7), "0.0000001");
}

TEST(ToText, FormatsNumbers) {
    struct {
        TextArg value;
        std::string_view format, expected;
    } cases[] = {
        {1234567, "n0", "1,234,567"},
        {999, "N0", "999"},
        {-1234.5, "N2", "-1,234.50"},
        {5, "N6", "5.000000"},
        {999.995, "N2", "1,000.00"},
        {2.5, "F0", "3"},
        {1.2345f, "F3", "1.235"},
        {1.5, "F", "1.50"},
        {Price(), "N2", "1,234.50"},
        {Price(), "G0", "1234.50"},
        {12.5, "G0", "12.5"},
        {7, "00", "07"},
        {123, "00", "123"},
        {0.5, "0", "1"},
        {-0.4, "0", "0"},
        {2.5, "0.00", "2.50"},
        {0.5, "#.##", ".5"},
        {0, "#.##", ""},
        {12.345, "#.##", "12.35"},
        {1234567.891, "#,##0.0", "1,234,567.9"},
        {75, "0 sec", "75 sec"},
        {"7", "0.00", "7"},
        {7, "no form", "7"},
        {std::numeric_limits<float>::infinity(), "N2", "Infinity"},
    };
    // Halves round away from zero, so 2.5 becomes "3" and not the even "2". 999.995 carries into a
    // new group. "#" drops a zero that "0" would write, so 0 as "#.##" is empty. A format without
    // a digit place, like "no form", leaves the plain value.
    for (const auto& [value, format, expected] : cases) {
        EXPECT_EQ(ToText(value, format), expected) << value.text << " as " << format;
    }
}

TEST(Fill, FillsWhatItCanAndLeavesTheRest) {
    struct {
        std::string_view format, expected;
    } cases[] = {
        {"{0} of {1}", "75 of 2.5"},
        {"{0:0 min} {1:0.00}", "75 min 2.50"},
        {"{0:0hr}{1:n0}{0}", "75hr375"},
        {"{{0}} {{{0}}}", "{0} {75}"},
        {"{2} {x} {} {-1} {0;1}", "{2} {x} {} {-1} {0;1}"},
        {"{ {0} } {0", "{ 75 } {0"},
        {"{99999999999999999999999}", "{99999999999999999999999}"},
        {"{", "{"},
        {"", ""},
    };
    // Placeholders that name no argument stay as written. In "{0:0hr}{1:n0}{0}" the parts are
    // "75hr", "3" from 2.5, and "75", which join to "75hr375".
    for (const auto& [format, expected] : cases) EXPECT_EQ(Fill(format, 75, 2.5f), expected) << format;
    EXPECT_EQ(Fill("{0}"), "{0}");
    // Inserted text is not searched again, so the argument "{1}" survives.
    EXPECT_EQ(Fill("{0} {1} {2}", true, "{1}", std::string("x")), "True {1} x");
}

TEST(Parse, ReadsOnlyWholeValues) {
    EXPECT_EQ(Parse<int>(" +12 "), 12);
    EXPECT_EQ(Parse<int64_t>("-9223372036854775808"), INT64_MIN);
    // "2147483648" is one more than an int can hold. Grouping commas are refused here but accepted
    // for double.
    for (auto text : {"", " ", "+", "12x", "1.0", "+-1", "2147483648", "0x10", "1,000"}) {
        EXPECT_EQ(Parse<int>(text), std::nullopt) << text;
    }
    EXPECT_EQ(Parse<float>("-0.25"), -0.25f);
    EXPECT_EQ(Parse<double>("1,234,567.5"), 1234567.5);
    EXPECT_EQ(Parse<double>("2e3"), 2000);
    EXPECT_EQ(Parse<double>("-1,234"), -1234);
    // Commas must part whole groups of three before the point. That way "0,5", written with a
    // decimal comma, fails instead of turning into 5.
    for (auto text : {"0,5", "1,23,456", ",123", "1.5,000", "12,3456", "1e999", "nan", "inf", "1.5f", "."}) {
        EXPECT_EQ(Parse<double>(text), std::nullopt) << text;
    }
    EXPECT_EQ(Parse<bool>(" TRUE "), true);
    EXPECT_EQ(Parse<bool>("False"), false);
    EXPECT_EQ(Parse<bool>("1"), std::nullopt);
}

TEST(Strings, CaseIsInvariant) {
    // The sharp s has no single capital letter and stays as it is.
    EXPECT_EQ(ToUpper("i\u00e9\u03b1 \u00df"), "I\u00c9\u0391 \u00df");
    EXPECT_EQ(ToLower("TITLE \u00c9"), "title \u00e9");
    // A byte that is not valid UTF-8 passes through unchanged.
    EXPECT_EQ(ToUpper("a\xff"), "A\xff");
    EXPECT_TRUE(EqualsIgnoreCase("\u00c9T\u00c9", "\u00e9t\u00e9"));
    EXPECT_FALSE(EqualsIgnoreCase("a", "ab"));
    EXPECT_TRUE(ContainsIgnoreCase("LaunchPad", "hp"));
    EXPECT_TRUE(StartsWithIgnoreCase("HTTP://x", "http:"));
    EXPECT_TRUE(EndsWithIgnoreCase("a.PNG", ".png"));
}

TEST(Strings, SplitsJoinsAndReplaces) {
    using Parts = std::vector<std::string>;
    EXPECT_EQ(Split("a,,b,", ","), (Parts{"a", "", "b", ""}));
    // Splitting keeps empty parts, so even empty text gives one part, not none.
    EXPECT_EQ(Split("", ","), Parts{""});
    EXPECT_EQ(SplitNonEmpty("||one||||two", "||"), (Parts{"one", "two"}));
    EXPECT_EQ(Join(std::vector{1.5f, 2.0f}, " | "), "1.5 | 2");
    EXPECT_EQ(Join(Parts{}, ","), "");
    // Matches are taken from the left and do not overlap: the first two letters become "b", the
    // third stays.
    EXPECT_EQ(Replace("aaa", "aa", "b"), "ba");
    EXPECT_EQ(Replace("null,null", "null", ""), ",");
    EXPECT_EQ(Trim(" \t x y\r\n"), "x y");
    EXPECT_EQ(Trim("  "), "");
}

TEST(Strings, StripsTagsOfOneLine) {
    EXPECT_EQ(StripTags("<b>Win <color=#fff>5</color></b>!"), "Win 5!");
    // The first "<" meets a line break before any ">", and the last is never closed, so neither
    // starts a tag.
    EXPECT_EQ(StripTags("3 < 5 and\n7 > 2 <open"), "3 < 5 and\n7 > 2 <open");
    // The tag runs from the first "<" to the next ">", which removes "<<b>" as a whole.
    EXPECT_EQ(StripTags("a<<b>c"), "ac");
}

TEST(Unicode, ConvertsBothWays) {
    EXPECT_EQ(ToUtf16("A\u00e9\u20ac\U0001F3BE"), u"A\u00e9\u20ac\U0001F3BE");
    EXPECT_EQ(ToUtf8(u"A\u00e9\u20ac\U0001F3BE"), "A\u00e9\u20ac\U0001F3BE");
    // Each bad byte gives its own replacement character: two before the bracket, then three for an
    // encoded surrogate and two for a sequence cut short.
    EXPECT_EQ(ToUtf16("\xff\xc3(\xed\xa0\x80\xf0\x9f"), u"\uFFFD\uFFFD(\uFFFD\uFFFD\uFFFD\uFFFD\uFFFD");
    EXPECT_EQ(ToUtf16("\uFFFDx"), u"\uFFFDx");
    char16_t half[] = {0xDFBE, 'x', 0xD83C};
    // Half a surrogate pair, whether at the start or the end, is replaced as well.
    EXPECT_EQ(ToUtf8({half, 3}), "\uFFFDx\uFFFD");
}

TEST(Unicode, OrdersByCodeUnits) {
    std::vector<std::string> names{"\uFF21", "\U0001F3BE", "Bahamas", "BIOT", "\u00c5land", "Ba"};
    std::ranges::sort(names, OrdinalLess);
    // The order is that of UTF-16 although the strings are UTF-8. U+1F3BE starts with the unit
    // D83C and so sorts before FF21; comparing bytes would swap the two.
    EXPECT_THAT(names, testing::ElementsAre("BIOT", "Ba", "Bahamas", "\u00c5land", "\U0001F3BE", "\uFF21"));
}

TEST(Query, EncodesKeysAndValues) {
    EXPECT_EQ(AddQuery("https://a/b", "q", "a&b=c d+\u00e9~"), "https://a/b?q=a%26b%3Dc%20d%2B%C3%A9~");
    // An address that already has a query is extended with "&" instead of "?".
    EXPECT_EQ(AddQuery("https://a/b?page=1", "all", true), "https://a/b?page=1&all=True");
}

}

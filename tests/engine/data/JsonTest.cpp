/*
 * Exercises the JSON value type from parsing through lookup and editing to writing. Parsed numbers
 * keep their digits and members their order, so a compact document can come back byte for byte.
 * Lookups are lenient and fall back to a default, while parsing is strict and throws JsonError
 * with an offset. The Sample document serves as a round-trip case, as a source of truncated input
 * and as the seed for random damage.
 */
#include "engine/data/Json.h"

#include <random>

#include "engine/data/JsonWriter.h"
#include "tests/support/Test.h"

using namespace engine;

static const std::string Sample =
    R"({"name":"Zoë \"Z\" \u0001","list":[1,-2.50,1e3,true,null,[],{}],"user":{"id":18446744073709551615,"":"x"}})";

TEST(Json, KeepsOrderDigitsAndTexts) {
    EXPECT_EQ(Json::Parse(Sample).ToString(), Sample);
    Json json = Json::Parse(R"({"b":1,"a":1.0,"b":0.1000000000000000000000000001})");
    // A repeated name keeps its first position but takes the last value.
    EXPECT_EQ(json.ToString(), R"({"b":0.1000000000000000000000000001,"a":1.0})");
    EXPECT_EQ(json["b"].AsDecimal().ToString(), "0.1000000000000000000000000001");
    // A whole number and a fraction differ even at equal value, while two fractions compare
    // without regard to trailing zeros.
    EXPECT_NE(Json::Parse("1"), Json::Parse("1.0"));
    EXPECT_EQ(Json::Parse("1.0"), Json::Parse("1.00"));
}

TEST(Json, WritesIndented) {
    EXPECT_EQ(Json::Parse(R"({"and":[{"var":"x"},[]],"n":{}})").ToString(true), R"({
  "and": [
    {
      "var": "x"
    },
    []
  ],
  "n": {}
})");
}

// Floating-point values keep a ".0", so reading them back gives a fraction again, and floats are
// shortened at their own precision, not as doubles. JSON has no NaN, so it is written as a text.
TEST(Json, WritesFractionsInShortestForm) {
    struct {
        Json value;
        const char* text;
    } cases[] = {{2.0, "2.0"},
                 {0.1f, "0.1"},
                 {0.1, "0.1"},
                 {-0.0, "-0.0"},
                 {100000.0f, "100000.0"},
                 {1e300, "1e+300"},
                 {Decimal::Parse("2.50"), "2.50"},
                 {Decimal(3), "3"},
                 {NAN, "\"NaN\""}};
    for (const auto& [value, text] : cases) EXPECT_EQ(value.ToString(), text);
}

TEST(Json, FindsAndConverts) {
    Json json = Json::Parse(R"({"a":{"b":[5,{"c":"7"}]},"Flag":"TRUE","big":1e400,"half":1.5,"text":"{\"x\":1}"})");
    EXPECT_EQ(json["a"]["b"][0].AsInt(), 5);
    EXPECT_EQ(json.Select("a.b[1].c")->AsInt(), 7);
    // An empty path yields the very object it was called on. A missing member, an index out of
    // range or a malformed path gives null.
    EXPECT_EQ(json.Select(""), &json);
    for (const char* path : {"a.x", "a.b[2]", "a.b[", "a.b[-1]", "a[0]", "a.b.c"})
        EXPECT_FALSE(json.Select(path)) << path;
    EXPECT_TRUE(json.FindAnyCase("flag")->AsBool());
    // Indexing into something missing can be chained; the fallback appears at the final
    // conversion.
    EXPECT_EQ(json["nothing"][3]["there"].AsText("none"), "none");
    // Too large for a double means the fallback, but too small means 0. A fraction is not cut down
    // to an int either: 1.5 gives the fallback.
    EXPECT_EQ(json["big"].AsDouble(-1), -1);
    EXPECT_EQ(Json::Parse("1e-400").AsDouble(-1), 0);
    EXPECT_EQ(json["half"].AsInt(-1), -1);
    EXPECT_EQ(json["half"].AsText(), "1.5");
    EXPECT_EQ(json["text"].AsJson()["x"].AsInt(), 1);
}

TEST(Json, CopiesAreIndependent) {
    Json first = Json(Json::Object{{"list", Json::Array{1, "two"}}});
    Json second = first;
    second.EditMembers()["list"].Add(3.5);
    // The value passed to Set comes from the member it overwrites, and the list must come through
    // intact.
    second.Set("list", second["list"]).Set("more", nullptr);
    EXPECT_EQ(first.ToString(), R"({"list":[1,"two"]})");
    EXPECT_EQ(second.ToString(), R"({"list":[1,"two",3.5],"more":null})");
    EXPECT_THROW(second.Add(1), JsonError);
}

TEST(Json, RefusesWhatIsNoJson) {
    // The byte sequences near the end are malformed UTF-8: an overlong slash, an encoded
    // surrogate, a code point above U+10FFFF, a character cut short, a lone continuation byte, and
    // a character cut off by the end of input.
    for (const char* text : {"",
                             " ",
                             "{",
                             "[1,]",
                             "{\"a\":1,}",
                             "{a:1}",
                             "'a'",
                             "01",
                             "+1",
                             "1.",
                             ".5",
                             "-",
                             "1e",
                             "NaN",
                             "tru",
                             "nulll",
                             "[1 2]",
                             "{\"a\" 1}",
                             "1 2",
                             "\"\\x\"",
                             "\"\\u12g4\"",
                             "\"a\nb\"",
                             "\"\xC0\xAF\"",
                             "\"\xED\xA0\x80\"",
                             "\"\xF5\x80\x80\x80\"",
                             "\"\xE2\x82\"",
                             "\"\x80\"",
                             "[\"\xF0\x9F\x98"})
        EXPECT_THROW(Json::Parse(text), JsonError) << text;
    // The outer brace closes with the last character, so every shorter piece of Sample is
    // incomplete.
    for (size_t length = 0; length < Sample.size(); ++length)
        EXPECT_THROW(Json::Parse(std::string_view(Sample).substr(0, length)), JsonError) << length;
    try {
        Json::Parse("{\"a\": x}");
        FAIL();
    } catch (const JsonError& error) {
        // Offsets count from 0, which puts the x at 6.
        EXPECT_EQ(error.offset, 6u);
    }
}

TEST(Json, ReadsSurrogatePairsAndReplacesHalves) {
    EXPECT_EQ(Json::Parse(R"("\ud83d\ude00")").AsText(), "\xF0\x9F\x98\x80");
    EXPECT_EQ(Json::Parse(R"("\ud83d!\ude00\ud83d\u0041")").AsText(), "\uFFFD!\uFFFD\uFFFDA");
    // Parsing refuses broken UTF-8, but a value built in code may contain it; writing then
    // replaces both bytes separately.
    EXPECT_EQ(Json("\xF0\x9F").ToString(), "\"\uFFFD\uFFFD\"");
}

TEST(Json, BoundsDepthAndSize) {
    // A depth limit applies by default, so this input ends in an error instead of exhausting the
    // stack. Numbers inside arrays add no depth: [[1]] fits into 2.
    EXPECT_THROW(Json::Parse(std::string(1'000'000, '[')), JsonError);
    EXPECT_NO_THROW(Json::Parse("[[1]]", {.depth = 2}));
    EXPECT_THROW(Json::Parse("[[[]]]", {.depth = 2}), JsonError);
    EXPECT_THROW(Json::Parse("[1,2,3]", {.bytes = 6}), JsonError);
}

TEST(Json, SurvivesRandomDamage) {
    // The fixed seed repeats the same damage on each run, so a failure can be reproduced.
    std::mt19937 random(7);
    static constexpr std::string_view Pieces = "{}[]\",:\\u0dD8e+-.19tfn \x80\xF0\xE2";
    for (int round = 0; round < 5'000; ++round) {
        std::string text = Sample;
        for (unsigned i = random() % 4 + 1; i > 0; --i) {
            size_t at = random() % text.size();
            char piece = Pieces[random() % Pieces.size()];
            // Erasing up to seven characters, inserting one and overwriting one are about equally
            // likely.
            if (random() % 3 == 0)
                text.erase(at, random() % 8);
            else if (random() % 2)
                text.insert(at, 1, piece);
            else
                text[at] = piece;
            // The next edit takes a remainder by the size, which must not be zero.
            if (text.empty()) text = "0";
        }
        try {
            std::string written = Json::Parse(text).ToString(true);
            // Damaged text may still be valid but spaced differently or with repeated names, so
            // the written form is compared with its own rewrite, not with the input. JsonError is
            // the one exception accepted here.
            ASSERT_EQ(Json::Parse(written).ToString(true), written) << text;
        } catch (const JsonError&) {
        }
    }
}

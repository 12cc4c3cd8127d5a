/*
 * Feeds rules as text to JsonLogic::Apply and compares the printed result, so the type of a number
 * counts as well as its value. Give turns an absent result into none, which differs from false.
 * One table holds rules with a settled answer, the other rules that can't be worked out; those
 * give false and write a log line.
 */
#include "game/core/jsonlogic/JsonLogic.h"

#include "tests/support/Test.h"

using namespace engine;
using namespace core;

namespace {

std::string Give(std::string_view rule, std::optional<std::string_view> data = std::nullopt) {
    auto result = JsonLogic::Apply(rule, data);
    return result ? result->ToString() : "none";
}

}

TEST(JsonLogic, GivesWhatTheRulesRelyOn) {
    TestApp app;
    struct Case {
        const char* rule;
        const char* result;
        const char* data = "{}";
    };
    // Arithmetic yields floating point, so 2 * 3 prints 6.0 and 1 + 2 is not equal to the whole 3,
    // while a single factor stays 4. Comparisons go part by part at the dot: 1.10 is above 1.9, as
    // 10 is above 9. 3 / 0 is infinite and above 2, but 0 / 0 is not at least 2. An if list runs
    // in pairs, with a lone last value as the else. The operator substr isn't carried out, and its
    // rule comes back unchanged.
    for (const Case& one : {
             Case{R"({"==": [1, 1]})", "true"},
             {R"({"==": [1, 1.0]})", "false"},
             {R"({"==": [{"+": [1, 2]}, 3]})", "false"},
             {R"({"===": [null, null]})", "true"},
             {R"({"==": [[1], [1]]})", "false"},
             {R"({"!=": ["", "a"]})", "false"},
             {R"({"!=": [1, 2]})", "true"},
             {R"({">": ["5", 3]})", "true"},
             {R"({">": ["1.10", "1.9"]})", "true"},
             {R"({">": ["1.2.1", "1.2"]})", "true"},
             {R"({">": [2.5, 2.25]})", "false"},
             {R"({">": [3, 2, 1]})", "true"},
             {R"({">": [3, 1, 2]})", "false"},
             {R"({">=": [3, 9, 2]})", "true"},
             {R"({">=": [true, 1]})", "true"},
             {R"({"<": [5]})", "true"},
             {R"({"<=": ["", 1]})", "false"},
             {R"({"and": []})", "true"},
             {R"({"or": []})", "false"},
             {R"({"or": [false, {"var": "rich"}]})", "true", R"({"rich": 7})"},
             {R"({"!": {"var": "flag"}})", "false"},
             {R"({"!!": [0]})", "false"},
             {R"({"in": ["ab", "cabd"]})", "true"},
             {R"({"in": [2, [1, 2, 3]]})", "true"},
             {R"({"in": [2, [1, 2.0]]})", "false"},
             {R"({"cat": ["a", 1, true, null, 2.5]})", R"("a1True2.5")"},
             {R"({"merge": [[1, 2], 3, [4]]})", "[1,2,4]"},
             {R"({"missing": ["a", "b"]})", R"(["b"])", R"({"a": 1})"},
             {R"({"missing_some": [1, ["a"]]})", "true", R"({"a": 1})"},
             {R"({"var": "a.b"})", "5", R"({"a": {"b": 5}})"},
             {R"({"var": "a[1]"})", "4", R"({"a": [3, 4]})"},
             {R"({"var": 1})", "8", R"({"list": [7, 8]})"},
             {R"({"var": ["absent", 3]})", "none"},
             {R"({"all": [[], {"var": ""}]})", "true"},
             {R"({"some": [{"var": "levels"}, {">": [{"var": ""}, 5]}]})", "true", R"({"levels": [2, 9]})"},
             {R"({"none": [{"var": "levels"}, {">": [{"var": ""}, 5]}]})", "false", R"({"levels": [2, 9]})"},
             {R"({"if": [false, 1, true, 2, 3]})", "2"},
             {R"({"if": [false, 1, 3]})", "3"},
             {R"({"?:": [false, 1]})", "none"},
             {R"({"*": [4]})", "4"},
             {R"({"*": [2, 3]})", "6.0"},
             {R"({"-": [5]})", "-5.0"},
             {R"({"%": [-7, 3]})", "-1.0"},
             {R"({">": [{"/": [3, 0]}, 2]})", "true"},
             {R"({">=": [{"/": [0, 0]}, 2]})", "false"},
             {R"({"min": [3, 2.5, 4]})", "2.5"},
             {R"({"max": ["a", "b"]})", R"("b")"},
             {R"({"max": []})", "none"},
             {R"({"substr": ["a"]})", R"({"substr":["a"]})"},
             {"{}", "none"},
         })
        EXPECT_EQ(Give(one.rule, one.data), one.result) << one.rule;
    // Give leaves the data out here; the rule still runs and finds both names missing.
    EXPECT_EQ(Give(R"({"missing": ["a", "b"]})"), R"(["a","b"])");
}

TEST(JsonLogic, AWrongRuleIsFalseAndNeverACrash) {
    TestApp app;
    // Broken text, absent variables, wrong operands and numbers that are too large end alike:
    // 3000000000 is beyond a signed 32-bit number, the long one beyond 64 bits.
    for (const char* rule : {
             "no json",
             "[1]",
             R"({"and": [true, {"var": "absent"}]})",
             R"({"==": []})",
             R"({">": ["abc", 3]})",
             R"({"+": [{}]})",
             R"({"+": [{"map": 1}]})",
             R"({"in": [null, "a"]})",
             R"({"some": [1, true]})",
             R"({"all": [[1], 5]})",
             R"({"merge": [[[1]]]})",
             R"({"min": [[1], 2]})",
             R"({"var": 9})",
             R"({"*": [3000000000]})",
             R"({"!": [99999999999999999999]})",
         }) {
        EXPECT_EQ(Give(rule), "false") << rule;
        // The log line is looked for after a frame has passed; it carries the whole rule.
        app.Step(0);
        EXPECT_TRUE(app.Logged(std::string("json not valid ") + rule)) << rule;
    }
}

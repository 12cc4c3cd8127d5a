#include "engine/ui/Label.h"

#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

TEST(RichText, TakesOutTheTagsThatLabelsKnow) {
    const std::pair<const char*, const char*> cases[] = {
        {"plain", "plain"},
        {"<b>Win</b> <color=#FF0000>5<size=80%>x</size></color>", "Win 5x"},
        {"<#FF0000>red</color>", "red"},
        {"I <3 you, a < b > c", "I <3 you, a < b > c"},
        {"one<br>two", "one\ntwo"},
        {"<sprite=\"coins\" index=3>25", "25"},
        {"<link=\"https://a.b/?c=d\"><u>here</u></link>", "here"},
        {"open <b", "open <b"},
        {"é<b>ü</b>", "éü"},
    };
    for (auto [text, plain] : cases) EXPECT_EQ(RichText::Parse(text).Plain(), plain) << text;
}

struct LabelTest : testing::Test {
    TestApp app;
    Ref<Label> label = MakeLabel("label", MakeCanvas("canvas")->Owner(), "");

    LabelTest() {
        label->fontSize = 10;
        label->GetRect().sizeDelta = {50, 100};
    }
};

TEST_F(LabelTest, MeasuresWithAndWithoutWrapping) {
    struct Case {
        const char* text;
        Vec2 size;
    };
    // Ten characters to a line, each line 12 high.
    for (Case test : {Case{"", {0, 0}}, Case{"<b>ten chars</b>", {45, 12}}, Case{"two\nlines", {25, 24}},
                      Case{"the words wrap here", {95, 24}}, Case{"averyverylongword", {85, 24}},
                      Case{"a verylongword", {70, 36}}, Case{"a\n", {5, 24}}}) {
        label->text = test.text;
        EXPECT_EQ(Vec2(label->PreferredWidth(), label->PreferredHeight()), test.size) << test.text;
    }
    label->margins = {.left = 3, .bottom = 7};
    label->text = "ab";
    EXPECT_EQ(label->Measure(50), Vec2(13, 19));
}

TEST_F(LabelTest, GlyphsKeepTheirColoursUntilTheTextChanges) {
    label->text = "a b";
    label->color = Color{1, 0, 0, 0};
    label->maxVisibleCharacters = 2;
    auto& glyphs = label->Glyphs();
    ASSERT_EQ(glyphs.size(), 3u);
    EXPECT_TRUE(glyphs[0].visible && !glyphs[1].visible && !glyphs[2].visible);
    EXPECT_EQ(glyphs[0].colors[3], (Pixel{255, 0, 0, 0}));
    EXPECT_EQ(glyphs[0].corners[0], Vec3(-25, 38, 0));

    glyphs[0].colors[0].a = 36;
    EXPECT_EQ(label->Glyphs()[0].colors[0].a, 36);
    label->text = "abc";
    EXPECT_TRUE(label->Changed());
    EXPECT_EQ(label->Glyphs()[0].colors[0].a, 0);
    EXPECT_FALSE(label->Changed());
}

TEST_F(LabelTest, FindsTheLinkUnderAPoint) {
    label->text = "see <link=\"https://a.example\">this</link> or <link=\"b\">that</link>";
    label->wrapping = false;
    label->Place().SetLocalScale(2);
    auto at = [&](int character) {
        auto& corners = label->Glyphs()[static_cast<size_t>(character)].corners;
        return label->LinkAt(Vec2(label->Place().ToWorld((corners[0] + corners[2]) * 0.5f)));
    };
    EXPECT_EQ(at(0), -1);
    ASSERT_EQ(at(4), 0);
    EXPECT_EQ(label->LinkId(0), "https://a.example");
    EXPECT_EQ(at(9), -1);
    EXPECT_EQ(label->LinkId(at(12)), "b");
    EXPECT_EQ(label->LinkAt({0, 0}), -1);
}

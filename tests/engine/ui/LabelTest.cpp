/*
 * Checks how rich text is taken apart and how a label measures, wraps, shrinks, cuts and places
 * it. The parser tests work on RichText alone; the others share a label of font size 10 in a box
 * 50 wide and 100 high. Even() swaps the letters for ones of a known width, half the font size, so
 * that ten fill a line and the expected sizes can be worked out by hand. Text that has been set
 * reaches the glyphs when they are next asked for.
 */
#include "engine/ui/Label.h"

#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"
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

// Added to the code of an ASCII letter, and taken away again to read it back: 'a' is 0x61 and
// becomes 0x461.
constexpr char32_t EvenLetters = 0x400;

/// The same text in letters that are all half a font size wide, so that one can reckon with it. Tags stay.
std::string Even(std::string_view text) {
    std::string even;
    bool isTag = false;
    for (char sign : text) {
        // Set before the sign is copied and cleared after it, so that both brackets count as part
        // of the tag.
        isTag |= sign == '<';
        // Line breaks and the bytes of longer UTF-8 signs are copied as they are. Whether char is
        // signed or not, such a byte is either below the blank or above the tilde.
        if (isTag || sign < ' ' || sign > '~')
            even += sign;
        else
            AppendUtf8(even, sign == ' ' ? U'\t' : EvenLetters + static_cast<char32_t>(sign));
        isTag &= sign != '>';
    }
    return even;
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
        // The width is that of the longest line without wrapping, the height that of the text
        // wrapped into the box. "a verylongword" has 14 letters, so 70, and breaks into "a",
        // "verylongwo" and "rd", so 36. A break at the end opens another line.
        label->text = Even(test.text);
        EXPECT_EQ(Vec2(label->PreferredWidth(), label->PreferredHeight()), test.size) << test.text;
    }
    label->margins = {.left = 3, .bottom = 7};
    label->text = Even("ab");
    // Margins come on top of the text: 2 * 5 + 3 wide and 12 + 7 high.
    EXPECT_EQ(label->Measure(50), Vec2(13, 19));
}

TEST_F(LabelTest, EachLetterTakesItsOwnRoom) {
    auto width = [&](const char* text) {
        label->text = text;
        return label->PreferredWidth();
    };
    EXPECT_LT(width("ill"), width("Wow"));
    EXPECT_LT(width("Wow"), width("<b>Wow"));
    EXPECT_LT(width("It’s"), width("Itas")) << "typographic marks are narrow too";
    EXPECT_LT(width("łı"), width("tt"));
    EXPECT_GT(width("🎾1"), 10 + width("1")) << "figures don't stick to pictures";
    // The small letters are measured last, so the label still holds "wow" when upperCase and then
    // bold are switched on.
    float capitals = width("WOW"), small = width("wow");
    label->upperCase = true;
    EXPECT_EQ(label->PreferredWidth(), capitals);
    label->upperCase = false;
    label->bold = true;
    EXPECT_GT(label->PreferredWidth(), small);
}

TEST_F(LabelTest, GlyphsKeepTheirColoursUntilTheTextChanges) {
    label->text = "a b";
    label->color = Color{1, 0, 0, 0};
    label->maxVisibleCharacters = 2;
    auto& glyphs = label->Glyphs();
    ASSERT_EQ(glyphs.size(), 3u);
    // The blank has a glyph but is not visible, and the third character lies beyond the limit of
    // two.
    EXPECT_TRUE(glyphs[0].visible && !glyphs[1].visible && !glyphs[2].visible);
    EXPECT_EQ(glyphs[0].colors[3], (Pixel{255, 0, 0, 0}));
    // The lower left corner of the first letter: the box reaches from -25 to the right and from 50
    // downwards, and the line is 12 high.
    EXPECT_EQ(glyphs[0].corners[0], Vec3(-25, 38, 0));

    // Code may fade single glyphs by writing into them, and asking again hands back the same ones.
    // New text builds them anew from the label's colour, whose alpha is 0.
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
    // Takes the middle between two opposite corners of a glyph and carries it through the label's
    // scale into the world. The index counts characters without the tags.
    auto at = [&](int character) {
        auto& corners = label->Glyphs()[static_cast<size_t>(character)].corners;
        return label->LinkAt(Vec2(label->Place().ToWorld((corners[0] + corners[2]) * 0.5f)));
    };
    // Gives the number of the link, or -1 for none. In "see this or that" the links begin at 4 and
    // 12, and 9 is the "o" between them.
    EXPECT_EQ(at(0), -1);
    ASSERT_EQ(at(4), 0);
    EXPECT_EQ(label->LinkId(0), "https://a.example");
    EXPECT_EQ(at(9), -1);
    EXPECT_EQ(label->LinkId(at(12)), "b");
    EXPECT_EQ(label->LinkAt({0, 0}), -1);
}

TEST(RichText, CharactersCarryWhatTheOpenTagsSay) {
    // A closing tag without an opening one is passed over. An unknown colour keeps the red around
    // it, yet still pairs with its own closing tag; otherwise that tag would end the red too early
    // for "e".
    auto text = RichText::Parse("</b>a<b><color=red>b<color=nonsense><u>c</u></color><#00F>d</color>e</color></b>f");
    const Color red{1, 0, 0, 1}, blue{0, 0, 1, 1};
    std::vector<std::optional<Color>> colors;
    std::string styles;
    for (auto& character : text.characters) {
        colors.push_back(character.color);
        styles += character.style.underlined ? 'u' : character.style.bold ? 'b' : '-';
    }
    EXPECT_THAT(colors, testing::ElementsAre(std::nullopt, red, red, blue, red, std::nullopt));
    EXPECT_EQ(styles, "-bubb-");
}

TEST(RichText, SpriteTagsNameTheirPicture) {
    const std::pair<const char*, const char*> cases[] = {
        {"<sprite=coin>", "coin"},
        {"<sprite=\"coins\" index=3>", "coins"},
        {"<sprite index=3 tint=1>", "3"},
        {"<sprite=\"sheet\" name=\"gold coin\" color=#FFF>", "gold coin"},
        {"<sprite>", ""},
    };
    // A sprite tag makes a character of its own. Its name goes before the sheet, and the index
    // serves when neither is given.
    for (auto [text, sprite] : cases) EXPECT_EQ(RichText::Parse(text).characters.at(0).sprite, sprite) << text;
}

TEST_F(LabelTest, AutoSizeTakesTheLargestSizeThatFitsWithoutBreakingAWord) {
    label->autoSize = true;
    label->fontSizeMin = 4, label->fontSizeMax = 40;
    for (auto [text, size] : {std::pair("Go", 40),
                              {"Deuce", 20},
                              {"Match point", 20},
                              {"a\nb\nc\nd", 20},
                              {"🎾🎾", 20},
                              {"awordthatneverfitsatanysizeatall", 4}}) {
        label->text = Even(text);
        // A letter is half the size wide: five of them fit into 50 at 20, two would fit at 50 but
        // the maximum is 40. Four lines of 1.2 times the size fit into 100 up to 20.8, which gives
        // 20. The last word has 32 letters and needs 64 even at size 4, so the minimum stays.
        EXPECT_EQ(label->UsedFontSize(), size) << text;
    }
    label->text = Even("Deuce");
    label->GetRect().sizeDelta.x = 75;
    EXPECT_EQ(label->UsedFontSize(), 30);
}

TEST_F(LabelTest, CutsWhatHasNoRoom) {
    using enum Label::Overflow;
    struct Case {
        const char* text;
        bool wrapping;
        Label::Overflow overflow;
        const char* shown;
    };
    label->GetRect().sizeDelta = {51, 30}; // two lines of ten characters; "…" is a little wider
    for (Case test :
         {Case{"Maximiliane", false, Ellipsis, "Maximilia…"}, Case{"Maximilian", false, Ellipsis, "Maximilian"},
          Case{"Maximiliane", false, Truncate, "Maximilian"}, Case{"Maximiliane", false, Overflow, "Maximiliane"},
          Case{"the words wrap here again", true, Ellipsis, "the words wrap here…"}}) {
        label->text = Even(test.text);
        label->wrapping = test.wrapping;
        label->overflow = test.overflow;
        std::string shown;
        for (auto& glyph : label->Glyphs()) AppendUtf8(shown, glyph.character);
        // Eleven letters need 55 of the 51. Truncating keeps ten; the ellipsis costs one more
        // letter, as it needs room itself. In the wrapped text a third line would end at 36 of 30,
        // so the mark goes behind the second line in place of its last blank.
        EXPECT_EQ(shown, Even(test.shown)) << test.text;
    }
}

TEST_F(LabelTest, ALayoutMaySqueezeOnlyWhatCanWrapShrinkOrBeCut) {
    label->text = Even("ten chars!");
    // Axis 0 is the width. Text that can wrap or be cut has no least width; otherwise it is the
    // full 10 * 5, or 10 * 2 once the size may shrink to 4.
    EXPECT_EQ(label->Wish(0).min, 0);
    label->wrapping = false;
    EXPECT_EQ(label->Wish(0).min, 50);
    label->autoSize = true;
    label->fontSizeMin = 4, label->fontSizeMax = 10;
    EXPECT_EQ(label->Wish(0).min, 20);
    label->overflow = Label::Overflow::Ellipsis;
    EXPECT_EQ(label->Wish(0).min, 0);
}

TEST_F(LabelTest, WrappedLinesAreCentredWithoutTheirLastBlank) {
    label->text = Even("abcdef ghijkl");
    label->alignment = Align::UpperCenter;
    // Six letters are 30 wide and begin at -15. Were the blank at the break counted, the first
    // line would begin at -17.5. Glyph 7 is the "g", because the blank keeps its place in the
    // list.
    EXPECT_EQ(label->Glyphs()[0].corners[0].x, -15);
    EXPECT_EQ(label->Glyphs()[7].corners[0].x, -15);
}

TEST_F(LabelTest, IndentedTextKeepsItsDistanceOnEveryLine) {
    // Ten characters to a line, so one for every 10%. A dot is a place that was skipped.
    const std::pair<const char*, const char*> cases[] = {
        {"-<indent=20%>one two three</indent>\nend", "-.one two |..three |end"},
        {"<indent=10%>-<indent=30%><b>α</b>b</indent>\nc</indent>\nd", ".-.?b |.c |d"},
        {"100<indent=20%>abcd efgh", "100abcd |..efgh"},
        {"<indent=50%>abcdefg", ".....abcde|.....fg"},
        {"</indent>a<indent=200%>b<indent=wide>c", "abc"},
    };
    // An indent is a column to go to, not a gap to add: in "100<indent=20%>" the text is already
    // past column 2, so "abcd" follows at once, and the next line begins at column 2. Indents of
    // 200% or without a number are ignored.
    for (auto [text, expected] : cases) {
        label->text = Even(text);
        std::vector<std::string> lines;
        float baseline = 1000;
        for (auto& glyph : label->Glyphs()) {
            // A new baseline means a new line. The starting value lies far outside the box, so the
            // first glyph opens a line as well.
            if (std::exchange(baseline, glyph.baseline) != glyph.baseline) lines.emplace_back();
            // The distance from the left edge, in letters of 5, is the column. Padding the line up
            // to it shows skipped places as dots.
            lines.back().resize(static_cast<size_t>(std::lround((glyph.corners[0].x + 25) / 5)), '.');
            bool isEven = glyph.character > EvenLetters;
            lines.back() += !glyph.visible ? ' ' : isEven ? static_cast<char>(glyph.character - EvenLetters) : '?';
        }
        EXPECT_EQ(Join(lines, "|"), expected) << text;
        EXPECT_EQ(label->PreferredHeight(), 12 * lines.size()) << text;
    }
}

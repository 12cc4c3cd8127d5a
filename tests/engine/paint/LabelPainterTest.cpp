/*
 * Draws labels, pictures and an input field on the fixture's black screen and judges them by their
 * pixels. Most tests change a widget, capture the screen and then count a colour or compare whole
 * bitmaps, so they need no stored reference pictures.
 */
#include "engine/data/Json.h"
#include "engine/data/JsonType.h"
#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/ui/InputField.h"
#include "tests/engine/paint/PaintTest.h"

using namespace engine;

using LabelPainterTest = PaintTest;

TEST_F(LabelPainterTest, LettersStandWhereTheyAreMeasuredInTheirOwnColours) {
    auto label = Write("HH<color=red>H</color>", {50, 100, 100, 36});
    const auto& letters = label->Glyphs();
    // Gives the strip of screen that the measured corners promise to a run of letters. Corners are
    // taken relative to the first letter, which is expected at the label's left edge, x = 50. If
    // the count inside the strip equals the count on the whole screen, no pixel of that colour
    // strayed.
    auto room = [&](size_t first, size_t last) {
        float left = letters[first].corners[0].x, right = letters[last].corners[3].x;
        return Area{50 + left - letters[0].corners[0].x, 106, right - left, 24};
    };
    EXPECT_GT(Count(White), 40);
    EXPECT_EQ(Count(White, room(0, 1)), Count(White));
    EXPECT_GT(Count(Red), 20);
    EXPECT_EQ(Count(Red, room(2, 2)), Count(Red));
}

TEST_F(LabelPainterTest, StylesScriptsAndPicturesAllLookDifferent) {
    auto label = Write("");
    std::vector<Bitmap> pictures;
    // Each picture is compared with all before it. The empty text comes first, so the others must
    // also draw something, even the sprites without a known picture.
    for (const char* text : {"", "a", "<b>a", "<i>a", "<u>a", "Ж", "Я", "中", "文", "🇩🇪", "🇩🇰", "👍", "👍🏿",
                             "<sprite=coin>", "<sprite=unlisted>", "<sprite=unknown>"}) {
        label->text = text;
        Bitmap picture = Capture(200, 200);
        EXPECT_EQ(std::ranges::count(pictures, picture), 0) << text;
        pictures.push_back(std::move(picture));
    }
}

TEST_F(LabelPainterTest, TwoFlagLettersAreOneFlag) {
    Write("🇨🇭");
    EXPECT_GT(Count(Red, {0, 0, 30, 36}), 200);
    // The flag fits into the first 30 pixels, the font size; a second sign would leave something
    // other than black to the right of it.
    EXPECT_EQ(Count(Black, {30, 0, 170, 36}), 170 * 36);
}

TEST_F(LabelPainterTest, TheShippedTableDrawsAPictureForEveryName) {
    auto image = Put<Image>({0, 0, 200, 200});
    Bitmap empty(20, 20, ToPixel(Black));
    for (auto& [name, sign] :
         FromJson<std::map<std::string, std::string>>(Packaged().ReadText("pictures.json").value())) {
        image->sprite = std::make_shared<Sprite>(name);
        EXPECT_FALSE(Capture(20, 20) == empty) << name;
    }
}

TEST_F(LabelPainterTest, TextsStayRightWhenTheSheetOfLettersRunsFull) {
    Write("first");
    Bitmap before = Capture(200, 200);
    std::string many;
    for (char letter = '!'; letter <= '~'; ++letter) many += letter;
    // Lies at x = 300, beyond the screen of 200, so its hundreds of big letters need room on the
    // sheet without changing the picture that is compared.
    Write(many + "<b>" + many + "<i>" + many, {300, 0, 100, 100})->fontSize = 250;
    // Looks twice: at the capture that has to draw the big letters, and at the one after it.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(Capture(200, 200) == before);
}

TEST_F(LabelPainterTest, AFieldKeepsALongTextInsideAndItsCaretInSight) {
    auto back = Put<Image>({50, 0, 100, 36}, Black);
    auto field = back->Owner().Add<InputField>([&](InputField& made) {
        made.label = Write(back->Owner(), "", {0, 0, 100, 36});
        made.placeholder = Write(back->Owner(), "HHH", {0, 0, 100, 36}, Green);
    });
    EXPECT_GT(Count(Green), 0);
    EXPECT_EQ(Count(White), 0);
    field->Focus();
    // In an empty field the caret stands at the left edge, x = 50. With the long text it stands in
    // the last column, 149, and no white may show outside 50 to 149.
    EXPECT_THAT(At(50, 1), Shows(White));

    field->Type("a text that is much too long");
    EXPECT_THAT(At(149, 1), Shows(White));
    EXPECT_EQ(Count(White, {50, 0, 100, 36}), Count(White));
    EXPECT_EQ(Count(Green), 0);
    app.Run(0.7);
    EXPECT_THAT(At(149, 1), Shows(Black)) << "it blinks";
}

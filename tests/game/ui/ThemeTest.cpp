/*
 * Checks how colours and gradients are looked up by name in the theme and how they reach images
 * and text. The Themes fixture fills a theme, hands it to the configuration and then adds the
 * theme manager. The painting tests add a graphic or gradient first, then the component that feeds
 * it a theme entry, and read the outcome from the graphic's colour or from its mesh corners. Since
 * the fixture shares its theme pointer with the configuration, a test can change an entry while
 * the app runs.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/Widgets.h"
#include "game/core/configuration/GameConfigData.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/theme/AngledGradientThemeColor.h"
#include "game/ui/theme/CornerGradientThemeColor.h"
#include "game/ui/theme/FontsHolder.h"
#include "game/ui/theme/Gradient2Theme.h"
#include "game/ui/theme/GradientExtensions.h"
#include "game/ui/theme/GradientTheme.h"
#include "game/ui/theme/GraphicTheme.h"
#include "game/ui/theme/GraphicThemeColor.h"
#include "game/ui/theme/PellmarImage.h"
#include "game/ui/theme/PellmarThemedText.h"
#include "game/ui/theme/ThemeManager.h"
#include "tests/support/Test.h"

using namespace ui;
using core::GameConfigData;
using core::GameConfigManager;
using testing::ElementsAre;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, Black{0, 0, 0, 1}, Nothing{0, 0, 0, 0};

/// An app whose configuration has a theme.
struct Themes : TestApp {
    std::shared_ptr<Theme> theme = std::make_shared<Theme>();
    Ref<Canvas> canvas = MakeCanvas("Screen");

    Themes() {
        theme->errorTextColor = theme->generalTextColor = Red;
        theme->plainBGColor = Blue;
        theme->commonBGGradient = {Red, Green, Blue, Black};
        // One colour is too few for a two-colour gradient; UIGradient's test relies on this entry
        // staying that short.
        theme->bgGradient02 = {Red};
        theme->bgGradient01.colorKeys = {{Red, 0}, {Blue, 1}};
        // The theme is put into the configuration before ThemeManager is added, so the manager
        // finds it there from the start.
        SceneObject::Make("settings")->Add<GameConfigManager>([&](GameConfigManager& made) {
            made.configData = std::make_shared<GameConfigData>();
            made.configData->theme = theme;
        });
        SceneObject::Make("themes")->Add<ThemeManager>();
    }

    Ref<Image> MakeImage() { return MakeWidget<Image>("image", canvas->Owner()); }
};

/// Bottom left, top left, top right, bottom right.
std::vector<Pixel> Corners(const Ref<Image>& image) {
    // One colour is taken per vertex in mesh order, so the four-corner reading holds for an image
    // drawn as a single quad.
    std::vector<Pixel> colors;
    for (const UiVertex& corner : image->Mesh()) colors.push_back(corner.color);
    return colors;
}

}

TEST(ThemeManager, FindsEntriesByTheirExactName) {
    Themes app;
    EXPECT_EQ(ThemeManager::GetColor("errorTextColor"), Red);
    EXPECT_EQ(ThemeManager::GetColor("ErrorTextColor"), Color());
    // This entry exists but is a list of colours. GetColor answers with the default colour and
    // logs nothing, just as for a misspelt name.
    EXPECT_EQ(ThemeManager::GetColor("commonBGGradient"), Color());
    EXPECT_EQ(ThemeManager::Get<Color>("ErrorTextColor"), Nothing);
    EXPECT_EQ(ThemeManagerFactory::Default->get<Gradient>("bgGradient01"), app.theme->bgGradient01);
    app.Step(0);
    EXPECT_FALSE(app.Logged("[Theme]"));

    app.Expect("[Theme] Invalid currentTheme");
    // Unlike a misspelt name, an existing entry of another type makes Get log the message,
    // although both return the transparent colour.
    EXPECT_EQ(ThemeManager::Get<Color>("commonBGGradient"), Nothing);
    app.Step(0);
    EXPECT_TRUE(app.Logged("[Theme] Invalid currentTheme"));
}

TEST(ThemeManager, WithoutAThemeEveryColourIsWhiteOrNothing) {
    TestApp app;
    app.Expect("[Theme] Invalid currentTheme");
    // The two lookups differ in what they give on failure: GetColor returns the default white, Get
    // a colour with all four channels at zero.
    EXPECT_EQ(ThemeManager::GetColor("errorTextColor"), Color());
    EXPECT_EQ(ThemeManager::Get<Color>("errorTextColor"), Nothing);
    app.Step(0);
    EXPECT_TRUE(app.Logged("[Theme] Invalid currentTheme"));
}

TEST(ThemeManager, StaysWhenTheSceneChanges) {
    Themes app;
    Scenes::Register("Next", [] {});
    Scenes::Load("Next");
    app.Step(0);
    app.Step(0);
    // The canvas belonged to the old scene and is gone, which proves that the change took place
    // before the manager is looked at.
    EXPECT_FALSE(app.canvas);
    EXPECT_TRUE(*ThemeManagerFactory::Default);
}

TEST(GraphicThemeColor, AppliesItsColourOnceOrWheneverItIsEnabled) {
    Themes app;
    for (bool always : {false, true}) {
        auto image = app.MakeImage();
        // The first pass leaves Green in the shared theme, so Blue is put back before the second.
        app.theme->plainBGColor = Blue;
        auto applier = image->Owner().Add<GraphicThemeColor>([&](GraphicThemeColor& made) {
            made.themeColor = "plainBGColor";
            made.updateThemeWhenEnabled = always;
        });
        EXPECT_EQ(image->color, Blue);
        app.theme->plainBGColor = Green;
        image->Owner().SetActive(false);
        image->Owner().SetActive(true);
        // Re-enabling reads the theme again just when the flag is set: Blue stays in the first
        // pass and Green arrives in the second.
        EXPECT_EQ(image->color, always ? Green : Blue);
        // Naming another entry repaints at once, whatever the flag says.
        applier->SetThemeColor(ThemeColor::errorTextColor);
        EXPECT_EQ(image->color, Red);
    }
}

TEST(PellmarImage, WithoutAnEntryOfItsOwnItTakesTheBackgroundsColour) {
    Themes app;
    auto object = SceneObject::Make("themed", &app.canvas->Owner());
    object->Add<GraphicTheme>();
    EXPECT_EQ(object->Add<PellmarImage>()->color, Blue);
    auto text = SceneObject::Make("text", &app.canvas->Owner());
    text->Add<GraphicTheme>();
    // Without an entry name, text falls back to a text colour, not to the background's Blue.
    EXPECT_EQ(text->Add<PellmarThemedText>()->color, Red);
}

TEST(UIGradient, RunsAlongItsAngle) {
    Themes app;
    auto image = app.MakeImage();
    auto gradient = image->Owner().Add<UIGradient>();
    auto applier = image->Owner().Add<AngledGradientThemeColor>(
        [](AngledGradientThemeColor& made) { made.themeColor = "commonBGGradient"; });
    Pixel first = ToPixel(Red), second = ToPixel(Green);
    // Of the four theme colours the first two are used. At the starting angle Red lies along the
    // top and Green along the bottom.
    EXPECT_THAT(Corners(image), ElementsAre(second, first, first, second));
    gradient->m_angle = 90;
    EXPECT_THAT(Corners(image), ElementsAre(second, second, first, first));
    // In a wide graphic the same angle on the screen crosses more of its height.
    gradient->m_angle = 45;
    gradient->m_ignoreRatio = false;
    image->GetRect().sizeDelta = {300, 100};
    // At 45 degrees a square's top left corner would lie halfway between the colours. Here the
    // sides are 3 to 1 and 1 / sqrt(10) is about 0.316, so the corner is 0.184 of the way from
    // Green to Red.
    EXPECT_EQ(Corners(image)[1], ToPixel(Lerp(Green, Red, 0.5f - 1 / std::sqrt(10.0f))));
    // Too few colours change nothing.
    applier->SetThemeColor(ThemeColor::bgGradient02);
    EXPECT_EQ(gradient->m_color2, Green);
}

TEST(UICornersGradient, EachCornerHasItsColour) {
    Themes app;
    auto image = app.MakeImage();
    auto gradient = image->Owner().Add<UICornersGradient>();
    image->Owner().Add<CornerGradientThemeColor>(
        [](CornerGradientThemeColor& made) { made.themeColor = "commonBGGradient"; });
    // The theme's list runs clockwise from the top left, while Corners starts at the bottom left,
    // so Black, the last entry, comes first here.
    EXPECT_THAT(Corners(image), ElementsAre(ToPixel(Black), ToPixel(Red), ToPixel(Green), ToPixel(Blue)));
    // A white vertex in the middle takes an equal share of all four corners: red, green and blue
    // each occur once, giving 1 / 4 per channel, and alpha stays 1.
    std::vector<UiVertex> middle{{{0, 0}, ToPixel(Color())}};
    gradient->ChangeMesh(middle);
    EXPECT_EQ(middle[0].color, ToPixel({0.25f, 0.25f, 0.25f, 1}));
}

TEST(GradientTheme, GradientsComeFromTheTheme) {
    Themes app;
    auto image = app.MakeImage();
    image->Owner().Add<TwoColorGradient>();
    image->Owner().Add<GradientTheme>([](GradientTheme& made) { made.themeColor = "commonBGGradient"; });
    EXPECT_THAT(Corners(image), ElementsAre(ToPixel(Green), ToPixel(Red), ToPixel(Red), ToPixel(Green)));

    // A fresh image keeps the two-colour gradient above from tinting this one as well.
    image = app.MakeImage();
    auto curve = image->Owner().Add<CurveGradient>();
    curve->Owner().Add<Gradient2Theme>([](Gradient2Theme& made) { made.themeColor = "bgGradient01"; });
    // Key time 0 is the left edge and 1 the right, so both left corners are Red and both right
    // ones Blue.
    EXPECT_THAT(Corners(image), ElementsAre(ToPixel(Red), ToPixel(Red), ToPixel(Blue), ToPixel(Blue)));
    // An empty first argument resets the component to a default gradient instead of keeping the
    // old one. The call after it has no object to work on and must simply return.
    GradientExtensions::GetGradient2AndUpdate({}, &curve->Owner());
    EXPECT_EQ(curve->gradient, Gradient());
    GradientExtensions::GetGradient2AndUpdate({}, nullptr);
}

TEST(FontsHolder, KnowsTheFontOfEachWeight) {
    EXPECT_EQ(FontsHolder::GetFontAsset(FontType::BOLD), "FontAssets/Bold");
    EXPECT_EQ(FontsHolder::GetFontAsset(FontType::DIGITAL), "FontAssets/Digital");
}

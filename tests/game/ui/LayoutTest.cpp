/*
 * Checks how widgets are fitted to the part of the screen that is free of cut-outs, and how a
 * canvas made in code is layered. The safe area is given in pixels and the results are read as
 * anchors, which are fractions of the screen. Each table row gets its own app, because a fit
 * changes the anchors of the panel and the filler.
 */
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "game/ui/layout/CanvasCreator.h"
#include "game/ui/layout/SafeAreaManager.h"
#include "tests/support/Test.h"

using namespace ui;

namespace {

/// A screen of 1000 x 2000 pixels with a widget that fills it and a filler.
struct Notched : TestApp {
    Ref<Canvas> canvas;
    Ref<Rect> panel, filler;

    explicit Notched(Area safe) {
        // Size and safe area are set before the canvas is made, so that all that is built
        // afterwards finds them in place.
        Screen::Current->width = 1000;
        Screen::Current->height = 2000;
        Screen::Current->safeArea = safe;
        canvas = MakeCanvas("Hud");
        panel = MakeFilling("panel");
        filler = MakeFilling("filler");
    }

    Ref<Rect> MakeFilling(const char* name) {
        auto made = MakeWidget<Rect>(name, canvas->Owner());
        made->anchorMin = {0, 0};
        made->anchorMax = {1, 1};
        return made;
    }
    Ref<SafeAreaManager> Fit(const std::function<void(SafeAreaManager&)>& setup) {
        return canvas->Owner().Add<SafeAreaManager>([&](SafeAreaManager& made) {
            made.targetRectTransfromList = {panel};
            made.fillerRT = filler;
            // Runs last, so a test can replace the targets set above as well as choose options.
            setup(made);
        });
    }
};

void ExpectAnchors(const Ref<Rect>& rect, Vec4 expected) {
    // Packs left, bottom, right and top into one vector, so a single distance covers all four.
    Vec4 anchors{rect->anchorMin, rect->anchorMax};
    EXPECT_LT(glm::distance(anchors, expected), 1e-5f) << testing::PrintToString(anchors);
}

}

TEST(UiSafeArea, WidgetsLeaveTheCoveredStripsToTheFiller) {
    // Position comes first, then size. On 2000 pixels a top of 1900 gives 0.95 and a bottom of 60
    // gives 0.03; in the last area 60 + 1840 is again 1900.
    constexpr Area top{0, 0, 1000, 1900}, bottom{0, 60, 1000, 1940}, both{0, 60, 1000, 1840};
    struct Case {
        Area safe;
        bool maxFirst, fillBottom;
        Vec4 panel, filler;
    };
    const Case cases[] = {
        {{0, 0, 1000, 2000}, false, false, {0, 0, 1, 1}, {0, 1, 1, 1}},
        {top, false, false, {0, 0, 1, 0.95f}, {0, 1, 1, 1}},
        {top, true, false, {0, 0, 1, 0.95f}, {0, 0.95f, 1, 1}},
        {bottom, false, true, {0, 0.03f, 1, 1}, {0, 0, 1, 0.03f}},
        {both, true, true, {0, 0.03f, 1, 0.95f}, {0, 0, 1, -0.05f}},
    };
    for (const Case& one : cases) {
        // Names the row by its index when a check fails.
        SCOPED_TRACE(&one - cases);
        Notched app(one.safe);
        app.Fit([&](SafeAreaManager& made) {
            made.updateMaxAnchorFirst = one.maxFirst;
            made.fillBottom = one.fillBottom;
        });
        ExpectAnchors(app.panel, one.panel);
        ExpectAnchors(app.filler, one.filler);
    }
}

TEST(UiSafeArea, OptionsLeaveSidesOut) {
    // The area of 100, 200, 800, 1700 used below gives 100 / 1000 and 200 / 2000 for the lower
    // corner, and 900 / 1000 and 1900 / 2000 for the upper one.
    constexpr Vec4 fitted{0.1f, 0.1f, 0.9f, 0.95f};
    struct Case {
        // A pointer to the member lets each row change one option while the others keep their
        // defaults.
        bool SafeAreaManager::* option;
        bool value;
        Vec4 panel;
    };
    const Case cases[] = {
        {&SafeAreaManager::fillBottom, true, fitted},
        {&SafeAreaManager::onlyHorizontal, true, {0.1f, 0, 0.9f, 0.95f}},
        {&SafeAreaManager::onlyVertical, true, {0, 0.1f, 0.9f, 0.95f}},
        {&SafeAreaManager::respectOnlyTopSide, true, {0.1f, 0.1f, 1, 0.95f}},
        {&SafeAreaManager::updateMinAnchor, false, {0, 0, 0.9f, 0.95f}},
        {&SafeAreaManager::updateMaxAnchor, false, {0.1f, 0.1f, 1, 1}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(&one - cases);
        Notched app({100, 200, 800, 1700});
        app.Fit([&](SafeAreaManager& made) { made.*one.option = one.value; });
        ExpectAnchors(app.panel, one.panel);
    }
}

TEST(UiSafeArea, EveryFitStartsFromTheTargetsOwnAnchors) {
    Notched app({0, 60, 1000, 1840});
    auto background = app.MakeFilling("background");
    background->Owner().tag = "NotSafeArea";
    // The message comes from the null target and ends with the name of the canvas. The targets
    // after it must still be handled: the tagged one keeps its anchors and the panel is fitted.
    app.Expect("RT IS NULL Hud");
    auto fitter =
        app.Fit([&](SafeAreaManager& made) { made.targetRectTransfromList = {nullptr, background, app.panel}; });
    EXPECT_TRUE(app.Logged("RT IS NULL Hud"));
    ExpectAnchors(background, {0, 0, 1, 1});
    ExpectAnchors(app.panel, {0, 0.03f, 1, 0.95f});

    // Enabled again while the panel is already fitted, and with a target that came later.
    fitter->targetRectTransfromList[0] = app.MakeFilling("late");
    fitter->SetEnabled(false);
    fitter->SetEnabled(true);
    // From here on there is no safe area, which counts as the whole screen. FaceUp must not cause
    // a new fit, so the panel keeps its old anchors until the turn to landscape.
    Screen::Current->safeArea.reset();
    fitter->HandleOrientationChange(Orientation::FaceUp);
    ExpectAnchors(app.panel, {0, 0.03f, 1, 0.95f});
    fitter->HandleOrientationChange(Orientation::LandscapeLeft);
    // Full anchors show that the fit began from the original values and not from the 0.03 and 0.95
    // of the fit before.
    ExpectAnchors(app.panel, {0, 0, 1, 1});
    ExpectAnchors(fitter->targetRectTransfromList[0], {0, 0, 1, 1});
}

TEST(CanvasCreator, ItsCanvasLiesAboveThoseOfLowerOrderAndTakesTouches) {
    TestApp app;
    auto module = CanvasCreator::CreateCanvas(7);
    // Made later but with the lower order, so the hit below is decided by the order and not by
    // age.
    auto below = MakeCanvas("other", 6);
    for (SceneObject* canvas : {module.Get(), &below->Owner()})
        MakeWidget<Image>("image", *canvas)->GetRect().FillParent();
    app.Step(0);
    EXPECT_EQ(HitAt({500, 500}), module->Child(0));
    EXPECT_EQ(module->name, "Module");
    EXPECT_EQ(module->layer, 5);
    EXPECT_EQ(module->Get<CanvasScaler>()->referenceResolution, Vec2(750, 1335));
}

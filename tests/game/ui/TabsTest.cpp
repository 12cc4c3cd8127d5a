/*
 * Tests the tab bar, its height helper and the swipe detector with simulated touches. A tap on a
 * tab goes through the controller, which reports it to listeners, switches the content if the tab
 * is available and blocks the screen for a moment. The detector turns drag points into directions,
 * as one swipe for each drag or as a running series. Two fixtures record the reports in lists, so
 * the tests can check their order and number as well as the final state.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/ui/tabs/AdjustTabDynamicHeight.h"
#include "game/ui/tabs/SwipeDetector.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace ui;
using testing::ElementsAre;

namespace {

constexpr Color Open{0, 1, 0, 1}, Closed{1, 0, 0, 1};

/// Three tabs, and a loading screen that can block touches.
struct Tabs : TestApp {
    Ref<Canvas> canvas = MakeCanvas("Lobby");
    Ref<SceneObject> blocker = SceneObject::Make("blocker");
    Ref<SceneObject> row = SceneObject::Make("row", &canvas->Owner());
    std::vector<Ref<TabItem>> tabs;
    Ref<TabController> controller;
    std::vector<std::string> clicks;
    Subscription hearing;

    Tabs() {
        blocker->SetActive(false);
        SceneObject::Make("loading")->Add<LoadingScreen>([&](LoadingScreen& made) { made.blockerScreen = blocker; });
        for (const char* name : {"Stats", "Gear", "Skills"}) tabs.push_back(MakeTab(name));
        tabs[2]->tabAvailable = false;
        // The controller is given no list of tabs; it sits on the row whose children they are, so
        // they are made before it.
        controller = row->Add<TabController>();
        hearing = controller->OnTabSelected.Add([this](int index, Text name, bool available) {
            clicks.push_back(fmt::format("{} {} {}", index, name, available));
        });
    }

    Ref<TabItem> MakeTab(const char* name) {
        auto button = MakeButton(name, *row, name);
        // The child count grows with each tab, which gives every button a height of its own and
        // lets a tap hit just one.
        button->GetRect().anchoredPosition.y = static_cast<float>(row->ChildCount()) * 100;
        return button->Owner().Add<TabItem>([&](TabItem& tab) {
            tab.tabName = name;
            tab.selectedImage = MakeWidget<Image>("selected", button->Owner());
            // The image lies on the button and would otherwise take the tap meant for it.
            tab.selectedImage->catchesTouches = false;
            // The content hangs on the canvas, not on the row, so it does not add to the row's
            // child count.
            tab.tabContent = SceneObject::Make("content", &canvas->Owner());
            tab.tabTitle = button->Owner().GetInChildren<Label>();
            tab.availableColor = Open;
            tab.unavailableColor = Closed;
        });
    }
    /// The names of the tabs whose content is seen.
    std::string Shown() const {
        std::string shown;
        for (const auto& tab : tabs)
            if (tab->IsSelected() && tab->tabContent->ActiveSelf()) shown += tab->tabName.Str();
        return shown;
    }
};

struct Swipes : TestApp {
    Ref<Canvas> canvas = MakeCanvas("Lobby");
    Ref<SwipeDetector> area = MakeWidget<Image>("area", canvas->Owner())->Owner().Add<SwipeDetector>();
    std::vector<SwipeDirection> directions;
    SwipeData last;
    // Members are initialized in the order they are declared, so area has to stand above this
    // line.
    Subscription hearing = area->OnSwipe.Add([this](SwipeData swipe) {
        last = swipe;
        directions.push_back(swipe.Direction);
    });

    /// One drag over these points.
    void Drag(const std::vector<Vec2>& points) {
        area->OnPointerDown({});
        area->OnBeginDrag({.position = points.front()});
        for (Vec2 point : points) area->OnDrag({.position = point});
        area->OnEndDrag({.position = points.back()});
    }
};

}

TEST(TabController, AClickShowsTheTabAndBlocksTheScreenForAMoment) {
    Tabs app;
    EXPECT_EQ(app.Shown(), "Stats");
    // Stats is already selected, so this tap neither blocks the screen nor reports a click.
    Tap(app.tabs[0]);
    EXPECT_FALSE(app.blocker->ActiveSelf());
    Tap(app.tabs[1]);
    EXPECT_EQ(app.Shown(), "Gear");
    EXPECT_TRUE(app.blocker->ActiveSelf());
    // The screen comes free also when the tabs are gone by then.
    Destroy(app.row);
    // The block outlasts 0.5 seconds and has ended by 0.7, although the row was destroyed in
    // between.
    app.Run(0.5);
    EXPECT_TRUE(app.blocker->ActiveSelf());
    app.Run(0.2);
    EXPECT_FALSE(app.blocker->ActiveSelf());
    EXPECT_THAT(app.clicks, ElementsAre("1 Gear true"));
}

TEST(TabController, AnUnavailableTabOnlyReportsItsClick) {
    Tabs app;
    Tap(app.tabs[2]);
    EXPECT_EQ(app.Shown(), "Stats");
    // The screen is blocked and the click reported as for any tab, but the selection stays where
    // it was.
    EXPECT_TRUE(app.blocker->ActiveSelf());
    EXPECT_THAT(app.clicks, ElementsAre("2 Skills false"));
}

TEST(TabController, FindsTabsByNameInAnyLetterCase) {
    Tabs app;
    app.controller->Initialize("gEAR");
    EXPECT_EQ(app.Shown(), "Gear");
    // Part of a name is enough: "EA" is found in Gear, whatever the case of the letters.
    EXPECT_TRUE(app.controller->IsTabSelected("EA"));
    EXPECT_FALSE(app.controller->IsTabSelected("stats"));
    // Set up twice, a click is still reported once.
    Tap(app.tabs[0]);
    EXPECT_THAT(app.clicks, ElementsAre("0 Stats true"));

    bool told = false;
    // No tab is called Shop. Selecting the index found for it clears the selection, sets
    // SelectedIndex to -1 and does not run the callback.
    app.controller->SetSelected(app.controller->GetTabIndexByName("Shop"), [&] { told = true; });
    EXPECT_EQ(app.Shown(), "");
    EXPECT_EQ(app.controller->SelectedIndex, -1);
    EXPECT_FALSE(told || app.controller->IsTabSelected("Stats") || app.controller->GetTab("Shop"));
}

TEST(TabItem, ATabThatComesSoonSaysSoAndCannotBePressed) {
    Tabs app;
    auto tab = app.tabs[1];
    tab->tabComingSoonText = MakeLabel("soon", tab->Owner(), "");
    tab->tabComingSoon = true;
    // The tab was changed after the controller had set it up, so a new Initialize is needed to
    // bring the text and the color on the screen.
    app.controller->Initialize({});
    EXPECT_EQ(tab->tabComingSoonText->text, "Coming Soon");
    EXPECT_EQ(tab->tabBackground->color, Closed);
    // Unlike an unavailable tab, one that comes soon does not even report the tap.
    Tap(tab);
    EXPECT_TRUE(app.clicks.empty());
    tab->SetTabComingSoon(false);
    EXPECT_FALSE(tab->tabComingSoonText->Owner().ActiveSelf());
    EXPECT_EQ(tab->tabBackground->color, Open);
    Tap(tab);
    EXPECT_EQ(app.Shown(), "Gear");
}

TEST(TabItem, DimsItsTitleByItsOption) {
    using enum DimTabOption;
    constexpr Color bright{1, 1, 0, 1}, dim{0, 0, 1, 1}, start{0, 0, 0, 1};
    struct Case {
        DimTabOption option;
        bool available, selected, recolors;
        Color title;
    };
    // Fading halves the alpha of the title's color. When recolors is set, a deselected title takes
    // the dim color at full alpha instead, even on an unavailable tab. A selected one turns bright
    // only if its tab is available; otherwise its old color is faded.
    const Case cases[] = {
        {None, false, false, false, start},
        {OnUnavailable, true, false, false, start},
        {OnUnavailable, false, true, false, start.WithAlpha(0.5f)},
        {OnDeselect, false, true, false, start},
        {OnDeselect, true, false, false, start.WithAlpha(0.5f)},
        {OnUnavailableOrDeselect, true, true, true, bright},
        {OnUnavailableOrDeselect, true, false, true, dim},
        {OnUnavailableOrDeselect, false, true, true, start.WithAlpha(0.5f)},
        {OnUnavailable, false, false, true, dim},
    };
    Tabs app;
    auto tab = app.tabs[0];
    tab->selectedFontColor = bright;
    tab->unSelectedFontColor = dim;
    for (const Case& one : cases) {
        // The pointer difference is the index of the case, which a failure message then shows.
        SCOPED_TRACE(&one - cases);
        tab->dimTitleOption = one.option;
        tab->tabAvailable = one.available;
        tab->isFontColorChangeRequired = one.recolors;
        // Reset for each case, since the expected colors build on start and not on what the last
        // case left.
        tab->tabTitle->color = start;
        tab->SetIsSelected(one.selected);
        EXPECT_EQ(tab->tabTitle->color, one.title);
    }
}

TEST(AdjustTabDynamicHeight, TheContentGetsWhatTheOtherPartsLeave) {
    TestApp app;
    auto canvas = MakeCanvas("Lobby");
    auto column = MakeWidget<VerticalLayout>("column", canvas->Owner(), {300, 1000});
    column->padding.top = 50;
    column->spacing = -10;
    auto part = [&](float height) { return MakeWidget<Rect>("part", column->Owner(), {300, height}); };
    auto adjust = column->Owner().Add<AdjustTabDynamicHeight>([&](AdjustTabDynamicHeight& made) {
        made.tabContentParent = &column->GetRect();
        made.tabParentLayoutGroup = column;
        made.allTabContent = {part(100), part(200), part(400)};
        made.tabContent = MakeWidget<Rect>("content", canvas->Owner(), {280, 1});
    });
    // An inactive part takes no room, so its 400 must not be subtracted.
    adjust->allTabContent[2]->Owner().SetActive(false);
    adjust->AdjustTabHeight();
    // The height is 1000 - 50 - 320 = 630, where 320 is 100 + 200 for the active parts plus 20 for
    // the spacing. The width of 280 is left alone.
    EXPECT_EQ(adjust->tabContent->Size(), Vec2(280, 1000 - 50 - (300 + 2 * 10)));
}

TEST(SwipeDetector, NamesTheDirectionOfAnAngle) {
    using enum SwipeDirection;
    // The cases sit on the borders: the four main directions span 50 degrees each, borders
    // included, and the diagonals get the 40 degrees between them. Right wraps around zero, from
    // 335 to 25.
    const std::pair<float, SwipeDirection> cases[] = {
        {0, Right},  {25, Right},     {26, UpRight}, {65, Up},    {115, Up},        {116, UpLeft}, {155, Left},
        {205, Left}, {206, DownLeft}, {245, Down},   {295, Down}, {296, DownRight}, {335, Right},  {360, Right}};
    for (auto [angle, direction] : cases) EXPECT_EQ(SwipeDetector::DirectionOf(angle), direction) << angle;
}

TEST(SwipeDetector, SendsOneSwipeForADragThatIsLongEnough) {
    using enum SwipeDirection;
    Swipes app;
    // This drag is about 23.4 long, yet it is no swipe: the threshold applies to each axis, and
    // neither exceeds 20. Exactly 20 is not enough either, as the next drag shows.
    app.Drag({{0, 0}, {15, 18}});
    app.Drag({{0, 0}, {20, 0}});
    EXPECT_TRUE(app.directions.empty());
    // The swipe goes out at the second point, so the long move up afterwards changes neither its
    // direction nor its end position.
    app.Drag({{0, 0}, {21, 0}, {21, 100}});
    EXPECT_THAT(app.directions, ElementsAre(Right));
    EXPECT_EQ(app.last.Angle, 0);
    EXPECT_EQ(app.last.EndPosition, Vec2(21, 0));
    app.area->detectSwipeOnlyAfterRelease = true;
    // With release mode on, only start and end count: from (0, 0) to (0, -100) is 270 degrees, and
    // the detour to the right is ignored.
    app.Drag({{0, 0}, {21, 0}, {0, -100}});
    EXPECT_THAT(app.directions, ElementsAre(Right, Down));
    EXPECT_EQ(app.last.Angle, 270);
}

TEST(SwipeDetector, AContinuousDragSendsEachChangeOfDirection) {
    using enum SwipeDirection;
    Swipes app;
    app.area->detectSwipeContinuously = true;
    // The move to (60, 0) keeps the direction and sends nothing. The last step is measured from
    // there, which gives Up; measured from the start it would be about 27 degrees, an UpRight.
    app.Drag({{0, 0}, {30, 0}, {60, 0}, {60, 30}});
    EXPECT_THAT(app.directions, ElementsAre(Right, Up));
}

TEST(SwipeDetector, ATapIsAClickAndDoesNotSwallowTheNextSwipe) {
    using enum SwipeDirection;
    Swipes app;
    auto view = MakeScrollView("view", app.canvas->Owner(), {100, 100});
    // The view stands away from the area, so the drag can move it only through parentScrollRect.
    view->Owner().transform.GetRect()->anchoredPosition = {0, 500};
    view->content->sizeDelta = {300, 100};
    app.area->parentScrollRect = view;
    Tap(app.area);
    Vec2 middle = MiddleOf(app.area);
    Drag(middle, middle - Vec2(60, 0));
    EXPECT_THAT(app.directions, ElementsAre(Click, Left));
    // The same drag is both reported as a swipe and passed on to the scroll view, which has 300 -
    // 100 = 200 to scroll.
    EXPECT_GT(view->Offset(0), 0);
}

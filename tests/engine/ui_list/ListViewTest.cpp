/*
 * Checks a list that keeps items only for the rows near its window and uses them again as it
 * scrolls. The fixture's provider, Row, takes an item from the list, fills it and notes the index,
 * so that Asked tells which rows were filled since the last look and Shown which ones are there
 * now. Tests call Init first, then move the list by code or finger and compare indexes and
 * offsets. Most numbers follow from rows of 100 in a window of 400.
 */
#include "engine/ui/list/ListView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

namespace {

/// A window 400 high over rows of 100.
struct ListViewTest : testing::Test {
    TestApp app;
    Ref<Canvas> canvas = MakeCanvas("canvas");
    Ref<ListView> list = MakeScrollView("list", canvas->Owner(), {300, 400})->Owner().Add<ListView>();
    /// For which indexes the list asked, since the last look.
    std::vector<int> asked;
    // Heights of single rows; the others are 100 high.
    std::map<int, float> heights;
    // How many items were newly made rather than used again.
    int made = 0;

    ListViewTest() {
        auto row = MakeLabel("Row", canvas->Owner(), "");
        row->GetRect().SetSize({300, 100});
        // The templates are only there to be copied and must not be seen themselves.
        row->Owner().SetActive(false);
        auto header = MakeLabel("Header", canvas->Owner(), "");
        header->GetRect().SetSize({300, 50});
        header->Owner().SetActive(false);
        list->templates = {&row->Owner(), &header->Owner()};
        list->scroll->inertia = false;
        // Without a margin around the window, the rows shown can be worked out from the offset
        // alone.
        list->buildDistance = list->recycleDistance = 0;
        app.Step(0);
    }

    Ref<ListItem> Row(int index) {
        asked.push_back(index);
        auto item = list->NewItem("Row");
        if (item->FirstUse()) ++made;
        // The text comes from the item's own index, not from the argument, so Shown also proves
        // that the list sets the index before the item is filled.
        item->Get<Label>()->text = fmt::format("row {}", item->Index());
        // Set each time, because an item used again still has the height of its former row.
        item->GetRect().sizeDelta.y = heights.contains(index) ? heights[index] : 100;
        return item;
    }
    void Init(int count) {
        list->Init(count, [this](int index) { return Row(index); });
    }

    // Hands out the notes and empties them in one go, so each call covers only what came since the
    // one before.
    std::vector<int> Asked() { return std::exchange(asked, {}); }
    /// Which items are shown, from top to bottom, and that each shows its own thing.
    std::vector<int> Shown() {
        std::vector<int> shown;
        // Goes through the whole count, not just the window, so that an item left behind somewhere
        // would be noticed.
        for (int i = 0; i < list->Count(); ++i) {
            auto item = list->ShownItem(i);
            if (!item) continue;
            EXPECT_TRUE(item->Owner().ActiveInHierarchy());
            EXPECT_EQ(item->Get<Label>()->text, fmt::format("row {}", i));
            EXPECT_EQ(item->GetRect().anchoredPosition.y, list->PlaceOf(i).y);
            shown.push_back(i);
        }
        return shown;
    }
    void DragUp(float units) {
        Vec2 middle = MiddleOf(list);
        // The first ten pixels only show that it is a drag.
        Drag(middle, middle + Vec2(0, units * canvas->ScaleFactor()), 100);
    }
    // Axis 1 is vertical and axis 0 horizontal; the negated flag picks the one that the list
    // scrolls along.
    float Top() { return list->scroll->Offset(0 + !list->horizontal); }
};

using Indexes = std::vector<int>;

}

TEST_F(ListViewTest, HasItemsOnlyForWhatIsInView) {
    Init(10000);
    EXPECT_EQ(Shown(), (Indexes{0, 1, 2, 3}));
    EXPECT_EQ(Asked(), (Indexes{0, 1, 2, 3}));
    EXPECT_EQ(list->scroll->content->Height(), 1000000);

    // The window now begins between 200 and 300 and ends between 600 and 700, which takes in rows
    // 2 to 6. Rows 2 and 3 were there before and are not filled again.
    DragUp(250);
    EXPECT_EQ(Shown(), (Indexes{2, 3, 4, 5, 6}));
    EXPECT_EQ(Asked(), (Indexes{4, 5, 6}));

    list->MoveTo(9000);
    EXPECT_EQ(Shown(), (Indexes{9000, 9001, 9002, 9003}));
    // The last row cannot stand at the top, as the content ends there, so the last four fill the
    // window.
    list->MoveTo(9999);
    EXPECT_EQ(Shown(), (Indexes{9996, 9997, 9998, 9999}));
    // Never more than five rows are in view, so after jumps over thousands of rows there are still
    // only a few items.
    EXPECT_LE(made, 6);
    Asked();
    app.Run(0.1);
    EXPECT_EQ(Asked(), Indexes());
}

TEST_F(ListViewTest, BuildsAndRecyclesAtItsDistances) {
    list->buildDistance = 150;
    list->recycleDistance = 250;
    Init(100);
    // Built down to 400 + 150 = 550, and row 5 begins at 500.
    EXPECT_EQ(Shown(), (Indexes{0, 1, 2, 3, 4, 5}));
    // Row 0 ends 100 above the window and stays. After the next move it is 300 above, beyond the
    // 250, while row 1 at 200 still stays.
    list->MoveTo(2);
    EXPECT_EQ(Shown().front(), 0);
    list->MoveTo(4);
    EXPECT_EQ(Shown().front(), 1);

    // Only what reaches ten units into the view.
    list->buildDistance = -10;
    list->recycleDistance = 0;
    // The window begins at 2000 - 5 = 1995. Row 19 reaches only 5 units into it, less than the 10
    // that it takes to be built.
    list->MoveTo(20, 5);
    EXPECT_EQ(Shown(), (Indexes{20, 21, 22, 23}));
}

TEST_F(ListViewTest, FillsItemsAgainOnlyWhenAsked) {
    Init(3);
    auto first = list->ShownItem(0);
    Asked();
    // Row 3 fits into the window and is the only one asked for. Row 4 would begin at 400, just
    // outside.
    list->SetCount(5);
    EXPECT_EQ(Asked(), (Indexes{3}));
    list->Refresh();
    EXPECT_EQ(Asked(), (Indexes{0, 1, 2, 3}));
    EXPECT_EQ(list->ShownItem(0), first);

    // The position stays when the count changes, as far as there still is something.
    list->SetCount(50);
    list->MoveTo(10);
    list->SetCount(60);
    EXPECT_EQ(Shown().front(), 10);
    // Twelve rows are 1200 high, so the offset falls back to 1200 - 400 = 800, which is row 8.
    list->SetCount(12);
    EXPECT_EQ(Shown(), (Indexes{8, 9, 10, 11}));
    list->SetCount(0);
    EXPECT_EQ(Shown(), Indexes());

    list->SetCount(3);
    // Cleared items stay away while frames pass, until a refresh brings them back.
    list->ClearShown();
    app.Run(0.1);
    EXPECT_EQ(Shown(), Indexes());
    list->Refresh();
    EXPECT_EQ(Shown(), (Indexes{0, 1, 2}));
}

// Cards that play or count while they are shown must not begin anew when the list is refreshed.
TEST_F(ListViewTest, ItemsStayAwakeWhileTheyAreUsedAgain) {
    struct Sleeper : Component {
        int naps = 0;
        void OnDisabled() override { ++naps; }
    };
    list->Init(2, [&](int index) {
        auto item = Row(index);
        item->Owner().GetOrAdd<Sleeper>();
        return item;
    });
    auto last = list->ShownItem(1)->Get<Sleeper>();
    // The item must be filled again in place: switching it off and on in between would count as a
    // nap.
    list->Refresh();
    EXPECT_EQ(last->naps, 0);
    // Now the item has no row any more and is really put away.
    list->SetCount(1);
    EXPECT_EQ(last->naps, 1);
}

TEST_F(ListViewTest, ItemsOfDifferingHeightsNeverJump) {
    // Each third row differs: row 0 is 30 high and row 120 is 150. The list learns such a height
    // only when the row is filled.
    for (int i = 0; i < 200; i += 3) heights[i] = 30 + static_cast<float>(i);
    list->spacing.y = 10;
    list->paddingStart = 20;
    Init(200);
    EXPECT_EQ(list->PlaceOf(0).y, -20);
    // 20 of padding, then 30 + 10 for row 0 and 100 + 10 for row 1.
    EXPECT_EQ(list->PlaceOf(2).y, -20 - 40 - 110);

    list->MoveTo(120);
    EXPECT_EQ(Top(), -list->PlaceOf(120).y);
    // Those above turn out to have other heights than thought; what is seen goes only as far as the finger.
    float place = list->PlaceOf(120).y + Top();
    DragUp(-300);
    // Place and offset together give where the row is seen. Both may change as heights above
    // become known, but their sum has to follow the finger; the 12 allow for the start of the
    // drag.
    EXPECT_NEAR(list->PlaceOf(120).y + Top(), place - 300, 12);
    EXPECT_FALSE(Shown().empty());

    // A card opens.
    float next = list->PlaceOf(121).y;
    list->MoveTo(120);
    list->ShownItem(120)->GetRect().sizeDelta.y += 70;
    // The list takes up the new height in its next frame and moves the rows below.
    app.Step(0.02);
    EXPECT_EQ(list->PlaceOf(121).y, list->PlaceOf(120).y - 10 - 150 - 70);
    EXPECT_NE(list->PlaceOf(121).y, next);

    list->MoveTo(199);
    EXPECT_EQ(Shown().back(), 199);
    EXPECT_EQ(list->scroll->VerticalPosition(), 0);
}

TEST_F(ListViewTest, MovesToItemsAsTheyAreAligned) {
    Init(50);
    // Row 20 spans 2000 to 2100. Aligned at 0.5, its middle lies in the window's middle: 2050 -
    // 200 = 1850. At 1 the lower edges meet: 2100 - 400 = 1700. A positive offset moves the row
    // down, so it is taken from the result.
    for (auto [alignment, offset, top] : std::vector<std::array<float, 3>>{
             {0, 0, 2000}, {0, 15, 1985}, {0.5f, 0, 1850}, {1, 0, 1700}, {1, -15, 1715}}) {
        list->alignment = alignment;
        list->MoveTo(20, offset);
        EXPECT_EQ(Top(), top);
    }
    list->alignment = 0;
    // An index below 0 ends at the start.
    list->MoveTo(-5);
    EXPECT_EQ(Top(), 0);

    list->ScrollTo(10, 0.5, Ease::Linear);
    app.Run(0.25);
    EXPECT_NEAR(Top(), 500, 20);
    app.Run(0.3);
    EXPECT_EQ(Top(), 1000);
    list->ScrollTo(0, 5);
    app.Step(0.1);
    // Ends the five second movement at once, at its target and not where it happens to be.
    list->FinishSnap();
    EXPECT_EQ(Top(), 0);

    // Without snaps there is nothing more to finish.
    list->paddingEnd = 30;
    DragUp(250);
    list->MoveTo(49);
    list->FinishSnap();
    // 50 rows and the padding make 5030, less the window 4630. FinishSnap must not pull the list
    // away from there.
    EXPECT_EQ(Top(), 4630);
}

TEST_F(ListViewTest, ShowsAGridOfColumnsOrRows) {
    for (auto& object : list->templates) object->Get<Rect>()->SetSize({90, 100});
    list->lanes = 3;
    list->spacing = {10, 20};
    Init(100);
    // Lines begin every 120, so four of them, with three items each, reach into the 400.
    EXPECT_EQ(Shown().size(), 12);
    // Item 5 is the third of the second line: 2 * (90 + 10) to the right and 120 down.
    EXPECT_EQ(list->ShownItem(5)->GetRect().anchoredPosition, Vec2(200, -120));
    EXPECT_EQ(list->scroll->content->Height(), 34 * 120 - 20);
    list->MoveTo(32);
    EXPECT_EQ(Shown().front(), 30);

    list->horizontal = true;
    list->scroll->content->SetSize({300, 400});
    Init(7);
    // Lanes are now rows: item 5 is the third in the second column, 100 to the right and 2 * 120
    // down.
    EXPECT_EQ(list->ShownItem(5)->GetRect().anchoredPosition, Vec2(100, -240));
    // Seven items need three columns: 3 * 100 less the last gap of 10.
    EXPECT_EQ(list->scroll->content->Width(), 290);
}

TEST_F(ListViewTest, StandsStillWhateverItsSizes) {
    int moves = 0;
    auto listening = list->scroll->onChanged.Add([&](Vec2) { ++moves; });
    for (bool snaps : {false, true}) {
        list->snaps = snaps;
        list->alignment = 0.3f;
        list->spacing.y = 0.7f;
        // Heights such as 33.3 + 1/9 have no exact float. Rounding must not make the list correct
        // itself a little in each frame.
        for (int i = 0; i < 127; ++i) heights[i] = 33.3f + static_cast<float>(i % 7) / 9;
        Init(127);
        for (int index : {1, 60, 100, 126}) {
            list->MoveTo(index);
            app.Run(0.05);
            // What the move itself caused is left out; only changes after it has settled count.
            moves = 0;
            app.Run(0.2);
            EXPECT_EQ(moves, 0) << index;
        }
    }
}

// Cards slide aside or jump while the list stands still.
TEST_F(ListViewTest, LeavesItemsWhereCodeMovedThem) {
    Init(3);
    auto& rect = list->ShownItem(1)->GetRect();
    rect.anchoredPosition.y += 30;
    app.Step(0.02);
    // Moved from -100 to -70, and a frame without changes in the list leaves it there.
    EXPECT_EQ(rect.anchoredPosition.y, -70);
    list->Refresh();
    EXPECT_EQ(rect.anchoredPosition.y, -100);
}

// A header card may find out, while it is filled, that the list has changed.
TEST_F(ListViewTest, StaysWholeWhenItsProviderChangesOrFails) {
    bool grow = true;
    list->Init(3, [&](int index) {
        // Only the first call changes the list, while the list is still in the middle of filling
        // it. Later calls go straight on.
        if (std::exchange(grow, false)) {
            list->SetCount(4);
            list->Refresh();
        }
        if (index == 1) throw std::runtime_error("no data");
        return index == 2 ? Ref<ListItem>() : Row(index);
    });
    app.Expect("no data");
    // Row 1 threw and row 2 gave no item; neither keeps row 0 from being shown. The change made
    // during the filling takes effect in the next frame.
    EXPECT_EQ(Shown(), (Indexes{0}));
    app.Step(0.02);
    EXPECT_EQ(Shown(), (Indexes{0, 3}));
    // The two rows without items still take up 100 each.
    EXPECT_EQ(list->PlaceOf(3).y, -300);

    app.Expect("there is no template Unknown");
    EXPECT_FALSE(list->NewItem("Unknown"));
}

TEST_F(ListViewTest, AWheelComesToRestAtAnItem) {
    std::vector<int> selected;
    auto listening = list->onSelected.Add([&](int index) { selected.push_back(index); });
    list->snaps = true;
    list->alignment = 0.5f;
    Init(31);
    app.Step(0.02);
    // The first stands in the middle.
    EXPECT_EQ(list->ShownItem(0)->Position(), 0.5f);
    // A row of 100 is a quarter of the window, so the next one stands at 0.5 + 0.25.
    EXPECT_EQ(list->ShownItem(1)->Position(), 0.75f);

    DragUp(270);
    // About 2.7 rows are nearest to row 3. It is told on release, before the list has come to rest
    // there.
    EXPECT_EQ(selected, (Indexes{3}));
    app.Run(0.4);
    EXPECT_EQ(list->ShownItem(3)->Position(), 0.5f);

    list->ScrollTo(30, 0.35, Ease::OutCubic);
    EXPECT_EQ(selected, (Indexes{3, 30}));
    app.Run(0.4);
    EXPECT_EQ(list->ShownItem(30)->Position(), 0.5f);

    // A shorter month.
    list->SetCount(28);
    app.Step(0.02);
    // The former choice, 30, is gone, and the last row takes its place without a call to
    // onSelected.
    EXPECT_EQ(list->Selected(), 27);
    EXPECT_EQ(list->ShownItem(27)->Position(), 0.5f);
    EXPECT_EQ(selected.size(), 2);

    // Thrown, it runs on before it snaps.
    list->scroll->inertia = true;
    Vec2 middle = MiddleOf(list);
    Drag(middle, middle - Vec2(0, 150 * canvas->ScaleFactor()), 5);
    app.Run(3);
    ASSERT_EQ(selected.size(), 3);
    // The finger alone moves 1.5 rows, from 27 to no less than 25. Anything lower comes from the
    // throw.
    EXPECT_LT(selected.back(), 25);
    EXPECT_EQ(list->ShownItem(selected.back())->Position(), 0.5f);
}

TEST_F(ListViewTest, RowsThatAskForARefreshGetOneEachFrame) {
    list->Init(3, [this](int index) {
        // A refresh asked for during a refresh waits for the next frame; done at once it would
        // never end.
        list->Refresh();
        return Row(index);
    });
    app.Run(0.1);
    Asked();
    app.Step(0.02);
    EXPECT_EQ(Asked(), (std::vector{0, 1, 2}));
}

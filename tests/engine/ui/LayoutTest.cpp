/*
 * Checks where rows, columns and grids place their children and what sizes they ask for. Make()
 * builds a group with children of given sizes, and Places() reads the result back as left, top,
 * width and height. ForceRebuild() lays a group out at once, while changes and MarkForRebuild()
 * wait for the next step of the app. Groups may hold groups, whose sizes have to be settled before
 * the outer one can place what follows.
 */
#include "engine/ui/Layout.h"

#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

struct LayoutTest : testing::Test {
    TestApp app;
    Ref<Canvas> canvas = MakeCanvas("canvas");

    template <class Group>
    Ref<Group> Make(Vec2 size, std::vector<Vec2> items) {
        auto group = MakeWidget<Group>("group", canvas->Owner(), size);
        for (Vec2 item : items) MakeWidget<Rect>("item", group->Owner(), item);
        return group;
    }

    /// Each child's left and top edge, counted from the group's, and its size.
    static std::vector<Vec4> Places(const Component& group) {
        std::vector<Vec4> places;
        const Rect& own = *group.Get<Rect>();
        for (auto& child : group.Owner().Children()) {
            const Rect& rect = *child->Get<Rect>();
            // The lower left corner of the child, counted from that of the group. Heights grow
            // upwards, so the next line turns this into a distance from the top.
            Vec2 place = Vec2(child->transform.LocalPosition()) + rect.Min() - own.Min();
            places.push_back({place.x, own.Height() - place.y - rect.Height(), rect.Width(), rect.Height()});
        }
        return places;
    }
};

using Places4 = std::vector<Vec4>;

}

TEST_F(LayoutTest, ARowPlacesItsChildrenByTheirOwnSizes) {
    auto row = Make<HorizontalLayout>({400, 100}, {{50, 20}, {100, 60}});
    row->spacing = 10;
    row->padding = {.left = 5, .right = 15, .top = 8};
    ForceRebuild(row);
    // The second child begins at 5 + 50 + 10 = 65. The row asks for the right padding too, 65 +
    // 100 + 15 = 180, and for the highest child below the top padding, 8 + 60.
    EXPECT_EQ(Places(*row), (Places4{{5, 8, 50, 20}, {65, 8, 100, 60}}));
    EXPECT_EQ(row->PreferredWidth(), 180);
    EXPECT_EQ(row->PreferredHeight(), 68);

    row->reverse = true;
    row->childAlignment = Align::LowerRight;
    ForceRebuild(row);
    // Reversed, the first child stands at the right: 400 - 15 - 50 = 335, and the other at 335 -
    // 10 - 100 = 225. Both rest on the lower edge.
    EXPECT_EQ(Places(*row), (Places4{{335, 80, 50, 20}, {225, 40, 100, 60}}));

    // Each gets half of what is left over, and stands in its part as the alignment says.
    row->childAlignment = Align::Center;
    row->padding = {};
    row->reverse = false;
    row->expandWidth = true;
    ForceRebuild(row);
    // 400 - 50 - 100 - 10 leaves 240, so the parts are 170 and 220 wide. Centred in them, the
    // children begin at 60 and at 180 + 60.
    EXPECT_EQ(Places(*row), (Places4{{60, 40, 50, 20}, {240, 20, 100, 60}}));
}

TEST_F(LayoutTest, AGroupThatControlsSizesGivesWhatIsAskedFor) {
    auto column = Make<VerticalLayout>({100, 300}, {{1, 1}, {1, 1}});
    column->controlWidth = column->controlHeight = column->expandWidth = true;
    auto fixed = column->Owner().Child(0)->Add<LayoutElement>();
    fixed->preferredHeight = 100;
    fixed->minHeight = 40;
    auto flexible = column->Owner().Child(1)->Add<LayoutElement>();
    flexible->preferredHeight = 60;
    flexible->flexibleHeight = 1;
    ForceRebuild(column);
    // The column has 300 - 160 = 140 to spare, and the one flexible child takes it all.
    EXPECT_EQ(Places(*column), (Places4{{0, 0, 100, 100}, {0, 100, 100, 200}}));

    // Too little room: all shrink alike between the preferred and the least size.
    column->GetRect().sizeDelta.y = 100;
    ForceRebuild(column);
    // The least heights are 40 and 0, the preferred ones 100 and 60. The 60 left above the least
    // is half of the 120 wished for, so each gets half its span: 40 + 30 and 0 + 30.
    EXPECT_EQ(Places(*column), (Places4{{0, 0, 100, 70}, {0, 70, 100, 30}}));

    fixed->ignoreLayout = true;
    ForceRebuild(column);
    EXPECT_EQ(Places(*column)[1], Vec4(0, 0, 100, 100));
}

TEST_F(LayoutTest, AGridFillsItsCells) {
    using Grid = GridLayout;
    struct Case {
        const char* name;
        std::function<void(Grid&)> set;
        std::vector<Vec2> cells;
    };
    // Five cells of 100 in a room for three beside one another; the numbers are columns and rows.
    const Case cases[] = {
        {"as many as fit", [](Grid&) {}, {{0, 0}, {1, 0}, {2, 0}, {0, 1}, {1, 1}}},
        {"reversed", [](Grid& grid) { grid.reverse = true; }, {{1, 1}, {0, 1}, {2, 0}, {1, 0}, {0, 0}}},
        {"two columns",
         [](Grid& grid) { grid.constraint = Grid::Constraint::FixedColumns; },
         {{0, 0}, {1, 0}, {0, 1}, {1, 1}, {0, 2}}},
        {"two rows, column by column",
         [](Grid& grid) {
             // The count isn't set here, so these cases also rest on its default of two.
             grid.constraint = Grid::Constraint::FixedRows;
             grid.startAxis = Grid::Axis::Vertical;
         },
         {{0, 0}, {0, 1}, {1, 0}, {1, 1}, {2, 0}}},
        {"from the lower right",
         [](Grid& grid) { grid.startCorner = Grid::Corner::LowerRight; },
         {{2, 1}, {1, 1}, {0, 1}, {2, 0}, {1, 0}}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        // The children's own size of 7 must not show in the result, since the grid sets it. After
        // the padding 325 remain: three cells with gaps need 320, a fourth doesn't fit.
        auto grid = Make<Grid>({330, 330}, std::vector<Vec2>(5, Vec2(7)));
        grid->spacing = {10, 10};
        grid->padding.left = 5;
        test.set(*grid);
        ForceRebuild(grid);
        Places4 expected;
        for (Vec2 cell : test.cells) expected.push_back({5 + cell.x * 110, cell.y * 110, 100, 100});
        EXPECT_EQ(Places(*grid), expected);
    }
}

TEST_F(LayoutTest, AGridAsksForTheHeightOfItsRows) {
    auto grid = Make<GridLayout>({500, 10}, std::vector<Vec2>(7, Vec2(1)));
    grid->constraint = GridLayout::Constraint::FixedColumns;
    grid->constraintCount = 3;
    grid->spacing.y = 20;
    grid->padding = {.top = 5, .bottom = 6};
    // Seven cells in three columns make three rows: 3 * 100 + 2 * 20 + 5 + 6. Without children the
    // padding is left, and no gap is taken off.
    EXPECT_EQ(grid->PreferredHeight(), 351);
    DestroyChildren(&grid->Owner());
    EXPECT_EQ(grid->PreferredHeight(), 11);
}

// A chat bubble: the text decides how high the card is, and the card where the next one begins.
TEST_F(LayoutTest, SizesAreRightAtOnceThroughNestedGroups) {
    auto list = Make<VerticalLayout>({300, 1000}, {});
    auto bubble = MakeWidget<VerticalLayout>("bubble", list->Owner(), {300, 1});
    bubble->controlHeight = bubble->controlWidth = true;
    bubble->padding = {.top = 10, .bottom = 10};
    bubble->Owner().Add<ContentSizeFitter>()->vertical = ContentSizeFitter::Fit::Preferred;
    auto text = MakeLabel("text", bubble->Owner(), "hello");
    text->fontSize = 20;
    MakeWidget<Rect>("next", list->Owner(), {300, 50});

    ForceRebuild(list);
    // One line of size 20 is 24 high, plus 20 of padding. The longer text wraps into two lines, 48
    // + 20 = 68. The list leaves the bubble's height to its fitter, which must be done before
    // "next" is placed.
    EXPECT_EQ(bubble->GetRect().Height(), 44);
    EXPECT_EQ(Places(*list)[1], Vec4(0, 44, 300, 50));
    text->text = "a text that needs more than just one line of this width";
    ForceRebuild(list);
    EXPECT_EQ(bubble->GetRect().Height(), 68);
    EXPECT_EQ(Places(*list)[1], Vec4(0, 68, 300, 50));
}

TEST_F(LayoutTest, AChildThatCodeMovesStaysUntilSomethingChanges) {
    auto row = Make<HorizontalLayout>({400, 100}, {{50, 20}, {100, 60}});
    app.Step(0);
    auto first = row->Owner().Child(0)->Get<Rect>();
    first->anchoredPosition.x = 300;
    app.Step(0);
    EXPECT_EQ(first->anchoredPosition.x, 300);

    row->Owner().Child(1)->SetActive(false);
    app.Step(0);
    // Switching the neighbour off is a change, so the row is laid out again. 25 is half the width
    // of the first child, whose left edge is back at 0.
    EXPECT_EQ(first->anchoredPosition.x, 25);

    first->anchoredPosition.x = 300;
    MarkForRebuild(row);
    // Marking alone moves nothing; the child goes back in the step that follows.
    EXPECT_EQ(first->anchoredPosition.x, 300);
    app.Step(0);
    EXPECT_EQ(first->anchoredPosition.x, 25);
    EXPECT_EQ(row->GetRect().Rebuilds(), 1);

    // Off and on again is another way to ask for it.
    first->anchoredPosition.x = 300;
    row->SetEnabled(false);
    row->SetEnabled(true);
    app.Step(0);
    EXPECT_EQ(first->anchoredPosition.x, 25);
}

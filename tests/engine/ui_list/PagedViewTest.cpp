/*
 * Leads a view through three pages by code and by finger, and checks the page in view, the
 * matching toggle and what onSelected tells. Pages and toggles belong together by their order, so
 * the test adds one of each per turn. Movements take time, so it runs the app before it looks.
 */
#include "engine/ui/list/PagedView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

TEST(PagedView, ShowsOnePageAfterTheOther) {
    TestApp app;
    auto canvas = MakeCanvas("canvas");
    auto view = MakeScrollView("slides", canvas->Owner(), {300, 200})->Owner().Add<PagedView>();
    view->scroll->inertia = false;
    view->pagination = SceneObject::Make("dots", &canvas->Owner());
    app.Step(0);
    std::vector<int> told;
    auto listening = view->onSelected.Add([&](int page) { told.push_back(page); });
    for (auto name : {"a", "b", "c"}) {
        view->AddPage(&MakeWidget<Image>(name, canvas->Owner())->Owner());
        MakeWidget<Toggle>(name, *view->pagination);
    }
    app.Step(0.02);
    // Equal middles mean that the page has come fully to rest, not just that it is visible.
    auto isInView = [&](int page) { return MiddleOf(view->ShownItem(page)) == MiddleOf(view); };
    auto isOn = [&](int page) { return view->pagination->Child(page)->Get<Toggle>()->Value(); };
    EXPECT_TRUE(isInView(0) && isOn(0));
    // The pages were made without a size and take on that of the view.
    EXPECT_EQ(view->ShownItem(2)->GetRect().Size(), Vec2(300, 200));

    view->GoTo(2);
    app.Run(0.5);
    EXPECT_TRUE(isInView(2) && isOn(2) && !isOn(0));

    float scale = canvas->ScaleFactor();
    // 200 of 300 to the right is enough to reach the page before.
    Drag(MiddleOf(view), MiddleOf(view) + Vec2(200, 0) * scale);
    app.Run(0.5);
    EXPECT_TRUE(isInView(1) && isOn(1));
    // Too short for another page.
    Drag(MiddleOf(view), MiddleOf(view) + Vec2(100, 0) * scale);
    app.Run(0.5);
    EXPECT_TRUE(isInView(1));
    // Neither the first page nor the drag that fell back to page 1 is told.
    EXPECT_EQ(told, (std::vector<int>{2, 1}));

    auto pages = view->RemoveAll();
    // The pages come back in order and without a parent, and the caller has to destroy them.
    ASSERT_EQ(pages.size(), 3);
    EXPECT_EQ(pages[0]->name, "a");
    EXPECT_FALSE(pages[0]->Parent());
    for (auto& page : pages) Destroy(page);
    app.Step(0.02);
    EXPECT_EQ(view->scroll->content->Owner().ChildCount(), 0);
}

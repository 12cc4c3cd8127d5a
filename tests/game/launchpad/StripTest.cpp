/*
 * Exercises the pages that slide in a strip side by side: their moves, the items that enter and
 * leave with them, their sub-tabs, and the platform's lobby with its footer. The page types here
 * supply only the answers the base classes ask for, so the movement and tab logic under test is
 * the game's own. Callbacks are counted or noted along with positions, because when and how often
 * they run matters as much as where a page ends up. The fixture makes the panel manager and shared
 * views first, and app.Run carries the transitions on.
 */
#include "engine/input/Screen.h"
#include "engine/ui/ToggleGroup.h"
#include "engine/ui/Widgets.h"
#include "game/launchpad/spare/lobby/LaunchpadFooter.h"
#include "game/launchpad/spare/lobby/LaunchpadPanel.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/LaunchpadItemsTransitioner.h"
#include "game/ui/tabs/LaunchpadTabControllerBase.h"
#include "game/ui/tabs/LaunchpadTransitionFadeItem.h"
#include "game/ui/tabs/LaunchpadTransitionMoveItemOnce.h"
#include "game/ui/tabs/LaunchpadTransitionPgChampItem.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

using namespace launchpad;
using testing::ElementsAre;

namespace {

// The base is a parameter so that plain pages and pages with sub-tabs get the same answers; the
// page can be set after construction.
template <class Base>
class TestPage : public Base {
public:
    UiPage page = UiPage::None;

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::None; }
    UiPage GetUiPage() const override { return page; }
};

class Inventory : public TestPage<LaunchpadTabControllerBase> {
public:
    std::vector<std::string> filled;

    std::function<void()> GetTabInitializer(const Text& name) override {
        // The name is noted when the initializer runs and not when it is asked for, so the list
        // tells which tabs were really filled. The function holds a pointer to this page and must
        // not outlive it.
        return [this, name] { filled.push_back(name.Str()); };
    }
};

class Strip : public SignedInPlayer {
protected:
    Strip() {
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
    }

    Ref<LaunchpadtabBase> AddPage(SceneObject& parent, UiPage page) {
        LobbyPage made = MakeLobbyPage(parent, "Page");
        // The enum's name as a title makes it plain in a saved picture which page is in view.
        Write(made.body, std::string(EnumName(page)), Title);
        return made.root.Add<TestPage<LaunchpadtabBase>>([&](auto& tab) { tab.page = page; });
    }
    static float Middle() { return static_cast<float>(Screen::Current->width / 2); }

    SceneObject& screen = MakeLayer("Screen", 0);
};

TEST_F(Strip, AMoveThatOvertakesAnotherEndsItAndCallsItsOwnCallbackTwice) {
    auto page = AddPage(screen, UiPage::Playground);
    std::vector<float> arrivals;
    // The overtaken move must never call its own callback, not even when it is cut short.
    page->MoveTo(100, UiPage::Playground, false, [] { FAIL(); });
    app.Run(0.1);
    EXPECT_TRUE(page->IsInTransition);
    page->MoveTo(700, UiPage::Playground, false, [&] { arrivals.push_back(std::round(page->Place().Position().x)); });
    app.Run(0.4);
    // The second callback runs first when the old move is brought to its end at 100, and again on
    // arrival at 700. What is passed to MoveTo therefore has to bear being called twice.
    EXPECT_THAT(arrivals, ElementsAre(100, 700));
}

TEST_F(Strip, ItemsComeAndGoTogetherAndLeaveTheWayTheyCame) {
    auto page = AddPage(screen, UiPage::Playground);
    SceneObject& root = page->Owner();
    auto banner = MakeWidget<LaunchpadTransitionMoveItem>("Banner", root);
    banner->directionToHideTo.direction = TransitionDirection::Up;
    auto logo = MakeWidget<LaunchpadTransitionMoveItemOnce>("Logo", root);
    auto button = MakeWidget<LaunchpadTransitionFadeItem>("Button", root);
    // The slowest item by intent: the banner is in place after 0.5 seconds, but the shared
    // callback has to wait for this fade.
    button->fadeDuration = 1;
    // An item outside the page's own tree is not found by looking through its children, so it is
    // handed over explicitly.
    root.Add<LaunchpadItemsTransitioner>()->externalTransitionItems = {
        MakeWidget<LaunchpadTransitionPgChampItem>("Champs", screen)};
    app.Run(0.1);

    int ends = 0;
    page->TransitionItems(true, [&] { ++ends; });
    // The banner is moved out and switched off at once, before time runs, so it is not seen in its
    // final place first.
    EXPECT_EQ(banner->Get<Rect>()->anchoredPosition, Vec2(-750, 0));
    EXPECT_FALSE(banner->Owner().ActiveSelf());
    app.Run(0.5);
    EXPECT_EQ(banner->Get<Rect>()->anchoredPosition, Vec2(0, 0));
    EXPECT_TRUE(banner->Owner().ActiveSelf());
    EXPECT_EQ(ends, 0);
    app.Run(0.6);
    EXPECT_EQ(ends, 1);

    page->TransitionItems(false, [&] { ++ends; });
    app.Run(1.1);
    EXPECT_EQ(ends, 2);
    // It leaves to the spot it came from, (-750, 0), although its hide direction is set to Up.
    EXPECT_EQ(banner->Get<Rect>()->anchoredPosition, Vec2(-750, 0));
    EXPECT_FALSE(banner->Owner().ActiveSelf());
    // Unlike the banner, this item comes in but does not go out with the others.
    EXPECT_TRUE(logo->Owner().ActiveSelf());
    EXPECT_EQ(button->Get<CanvasGroup>()->alpha, 0);
}

TEST_F(Strip, APageOpensTheChosenSubTabOnceAndFillsOnlyAvailableOnes) {
    LobbyPage made = MakeLobbyPage(screen, "Inventory");
    auto page = made.root.Add<Inventory>();
    page->tabController = TabBar(made.body);
    for (const char* name : {"Champs", "Gear", "Passes"}) AddTab(page->tabController, name);
    page->RegisterEvents();
    page->tabController->Initialize({});
    // Has to be set before the page is shown, and holds for that one showing.
    page->SetTabToInitialize("Gear");
    page->ShowTab("shop");
    // Tabs count from 0, so this is "Passes"; tapping it below adds nothing to the list.
    page->tabController->SetTabAvailable(2, false);
    for (const char* name : {"Passes", "Champs", "Gear"}) {
        app.Run(0.7);
        TapButton(name);
    }
    EXPECT_EQ(page->SelectedTabIndex, 1);
    page->HideTab();
    page->ShowTab("bottom_menu");
    // "Gear" by choice, "Champs" and "Gear" by tapping, then "Champs" because the second showing
    // has no chosen tab left and opens the first one.
    EXPECT_THAT(page->filled, ElementsAre("Gear", "Champs", "Gear", "Champs"));
}

/// The first button is that of no page.
Ref<SceneObject> MakePlatformFooter(SceneObject& row) {
    row.Add<ToggleGroup>();
    row.Add<platform::LaunchpadFooter>([&](platform::LaunchpadFooter& footer) {
        for (const char* name : {"", "Play", "Contests"}) {
            SceneObject& box = FixSize(Share(Row(row, {.color = Tone::Card(), .align = Align::Center})), {-1, 110});
            box.SetActive(*name);
            // Names and toggles are filled in the same pass and must stay in step, as they belong
            // together by index. With the extra button in front, the page at index 0 has its
            // toggle at index 1.
            footer.toggleNames.push_back(Write(box, name, Large));
            footer.toggles.push_back(box.Add<Toggle>([&](Toggle& toggle) {
                toggle.group = row.Get<ToggleGroup>();
                toggle.colors = {.normal = Tone::Dim(), .selected = Tone::Text()};
            }));
        }
    });
    return &row;
}

TEST_F(Strip, ThePlatformsLobbyOpensOnTheContestsAndEndsTheFirstSteps) {
    auto lobby = MakePanel<platform::LaunchpadPanel>(PanelType::LaunchpadPanel, {}, [&](auto& panel, Page& page) {
        SceneObject& strip = Stretch(MakeWidget<Rect>("Strip", page.sheet)->Owner());
        strip.SetSiblingIndex(0);
        // The contests button leads to the Quests page, the second in this list.
        panel.launchpadtabs = {AddPage(strip, UiPage::Playground), AddPage(strip, UiPage::Quests)};
        panel.launchpadFooterGO = MakePlatformFooter(page.footer);
    });
    auto isAt = [&](UiPage page) {
        return std::ranges::all_of(lobby->launchpadtabs, [&](const auto& tab) {
            // True for a page exactly when being in the middle agrees with being the one asked
            // for, so two pages in the middle fail the check just as none does.
            return (std::abs(tab->Place().Position().x - Middle()) < 1) == (tab->GetUiPage() == page);
        });
    };
    PanelManager::ShowPanel(PanelType::LaunchpadPanel);
    EXPECT_TRUE(isAt(UiPage::Quests));
    EXPECT_EQ(*UiManager::TriggerSource, "onboarding");
    app.Run(0.5);
    SavePictureIfAsked("platform-lobby");
    TapButton("Play");
    app.Run(0.5);
    EXPECT_TRUE(isAt(UiPage::Playground));

    lobby->ShowChooseContest("offer");
    // No time runs between the call and this check: the page has to jump there without sliding,
    // and the footer has to follow at once.
    EXPECT_TRUE(isAt(UiPage::Quests));
    EXPECT_EQ(LabelReading("Contests")->color, Tone::Text());
    EXPECT_EQ(LabelReading("Play")->color, Tone::Dim());

    int ends = 0;
    auto listening = platform::LaunchpadPanel::OnFueCompleted->Add([&] { ++ends; });
    lobby->launchpadtabs[0]->OnNoFueEventFound(true);
    SetRemote("fue_enabled", "true");
    // The same call as two lines above, with only the remote setting switched on in between; of
    // the two, just one may complete the steps.
    lobby->launchpadtabs[0]->OnNoFueEventFound(true);
    EXPECT_EQ(ends, 1);
}

}

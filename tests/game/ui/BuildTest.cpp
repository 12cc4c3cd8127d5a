/*
 * Exercises the functions that build screens from parts: pages, lists, tabs, fields, panels,
 * popups and themed texts. The tests put a screen together, let the app lay it out, then act on it
 * with taps, drags and typing and look at what shows. Panels and popups go through registered
 * templates, so these tests also cover the path from a name to a finished view. Many of them let
 * the general screen check look for faults as well, which is why some texts and lists are made
 * long on purpose.
 */
#include "game/ui/build/Build.h"

#include "engine/input/Screen.h"
#include "engine/text/Fill.h"
#include "engine/ui/HitTest.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/ui/SharedViews.h"
#include "game/ui/layout/CanvasCreator.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"
#include "game/ui/theme/GraphicThemeColor.h"
#include "game/ui/widgets/LoadingButton.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"
#include "tests/support/Touch.h"

using namespace ui;
using testing::Contains;

namespace {

class Build : public testing::Test {
protected:
    // The services come first, then the panel manager and the shared views that the screens build
    // on. The app is a member and so exists before any of this runs.
    Build() {
        StartServices();
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
    }

    TestApp app;
};

// Returns the row and not its label, so the caller can add a control behind it. The label grows to
// take up the free width, which pushes that control to the far end.
SceneObject& Setting(SceneObject& list, const char* name) {
    SceneObject& row = Row(list, {.inset = 16, .color = Tone::Card()});
    Grow(Write(row, name));
    return row;
}

}

TEST_F(Build, EveryKindOfPartCanBeSeenAndReached) {
    Page page = MakePage("Settings", {.title = "Settings of a long name", .back = true});
    Pill(page.header, "<sprite=coin> 12,450");
    auto tabs = TabBar(page.body);
    for (const char* name : {"Game", "Account", "Help"}) AddTab(tabs, name);
    tabs->Initialize("Game");
    SceneObject& list = List(page.body, {.gap = 16});
    Switch(Setting(list, "Music"))->Set(true);
    auto vibration = Switch(Setting(list, "Vibration"));
    Grow(ProgressBar(Setting(list, "Level 7")))->Set(0.6f);
    auto name = TextField(list, "Your name");
    TextField(list, "Invite code");
    CheckBox(list, "Send me the news")->Set(true);
    Divider(list);
    SceneObject& buttons = Row(list);
    Share(Tappable(buttons, "Buy", Tone::Gold()));
    // A disabled button is included so that the screen check sees that look as well.
    Share(Tappable(buttons, "Locked", Tone::Good()))->interactable = false;
    WithLoading(Share(Tappable(buttons, "Save")));
    IconButton(buttons, "settings");
    LinkButton(list, "Terms of use");
    SceneObject& grid = Grid(list, {160, 160});
    for (const char* picture : {"gem", "gift", "ticket", "star", "crown"})
        Icon(Row(grid, {.color = Tone::Card(), .align = Align::Center}), picture, 96);
    // The first pair spells out the type, which lets the others be plain braces.
    for (auto [picture, text] : {std::pair("home", "Home"), {"events", "Events"}, {"shop", "Shop"}})
        Tab(page.footer, picture, text);
    // Gives the layout time to settle, as taps go to positions on the screen.
    app.Run(0.1);
    Tap(vibration);
    // The field needs the focus before it can take the typed text.
    Tap(name);
    name->Type("Robin");
    EXPECT_TRUE(vibration->Value());
    EXPECT_THAT(ShownTexts(), Contains("Robin"));
    // The hint must disappear once there is text in the field.
    EXPECT_FALSE(LabelReading("Your name"));
    ExpectNoScreenFaults("parts");
    TapButton("Help");
    // Indexes count from 0 in the order in which the tabs were added, so "Help" is 2.
    EXPECT_EQ(tabs->SelectedIndex, 2);
}

TEST_F(Build, ListsScrollToTheirEndAlsoFromAButton) {
    Page page = MakePage("Lists");
    SceneObject& list = List(page.body);
    for (int i = 0; i < 20; ++i) Tappable(list, Fill("Short {0}", i));
    // The short list holds real children, whereas this one makes rows on request from a template,
    // so 5000 entries don't need 5000 objects.
    auto longList = LongList(page.body, {}, [](SceneObject& row) { Write(row, ""); });
    longList->Init(5000, [&](int index) {
        auto item = longList->NewItem(LongListItem);
        LabelOf(item)->text = Fill("Long {0}", index);
        return item;
    });
    ExpectNoScreenFaults("lists");
    Vec2 start = MiddleOf(ButtonReading("Short 3"));
    // The drag starts on a button, and the list must scroll all the same. A distance of 3000 is
    // more than enough to reach the end.
    Drag(start, start + Vec2(0, 3000));
    longList->MoveTo(4999);
    app.Run(0.1);
    // Looks up what a tap at that spot would hit, so a button that exists but is covered or cut
    // off fails.
    EXPECT_EQ(TapTargetAt(MiddleOf(ButtonReading("Short 19"))), &ButtonReading("Short 19")->Owner());
    EXPECT_FLOAT_EQ(LabelReading("Long 4999")->Owner().Parent()->Get<Rect>()->Width(), longList->GetRect().Width());
}

TEST_F(Build, APanelFromATemplateFillsTheScreenAndItsArrowGoesBackOnce) {
    for (PanelType type : {PanelType::LaunchpadPanel, PanelType::SettingsPanel, PanelType::WalletPanel}) {
        std::string name(EnumName(type));
        // The lookup below maps the type to the name under which the template is registered here;
        // showing the panel needs both.
        RegisterPanel<Panel>(type, name, {.title = name, .back = true},
                             [](Panel&, Page& page) { Share(Tappable(page.footer, "Continue")); });
        (*core::ContentPanelLookup::panelsLookup)[type] = name;
        // One panel gets a canvas of its own as parent, to show that it fills the screen there
        // too.
        bool belowACanvas = type == PanelType::SettingsPanel;
        PanelManager::ShowContentPanel(type, true, belowACanvas ? CanvasCreator::CreateCanvas(0) : nullptr);
        ExpectNoScreenFaults("panel-" + name);
        EXPECT_THAT(ShownTexts(), Contains(name));
        // The button takes the whole footer, so its middle lies at the middle of the screen only
        // if the panel has the full width.
        EXPECT_NEAR(MiddleOf(ButtonReading("Continue")).x, Screen::Current->width / 2, 1);
    }
    auto arrow = ButtonReading("‹");
    Tap(arrow);
    // A second click while the panel is already leaving. Acted upon, it would close the settings
    // panel too and leave the launchpad on top.
    arrow->onClick();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::SettingsPanel);
}

TEST_F(Build, AFeaturePopupComesToTheMiddleAndLeavesStraightDown) {
    Templates::Register("popup", [] {
        auto fill = [](PopupBase&, PopupCard& card) {
            Icon(card.body, "gift", 160);
            Write(card.body, "Come back tomorrow for more.");
            Share(Tappable(card.buttons, "Claim", Tone::Good()));
        };
        return Ref(&MakeFeaturePopup<PopupBase>("Gift", {.title = "Daily Gift", .close = true}, fill)->Owner());
    });
    auto popup = Instantiate("popup")->Get<PopupBase>();
    popup->Show(0);
    ExpectNoScreenFaults("feature-popup");
    Vec2 middle = Screen::Current->Size() / 2.0f;
    // Allows one pixel of rounding.
    EXPECT_NEAR(glm::distance(MiddleOf(popup->popupRoot), middle), 0, 1);
    TapButton("×");
    app.Run(0.5);
    EXPECT_NEAR(MiddleOf(popup->popupRoot).x, middle.x, 1);
    // This is an upper corner, so a value below 0 means that the whole popup has left through the
    // bottom edge. The check before it shows that it did not drift sideways.
    EXPECT_LT(popup->popupRoot->WorldCorners()[1].y, 0);
}

TEST_F(Build, ThemedTextsTakeTheShippedColours) {
    auto label = Write(MakePage("Page").body, "Hello");
    label->Owner().Add<GraphicThemeColor>([](GraphicThemeColor& made) { made.themeColor = "errorTextColor"; });
    // Tests the character of the colour, opaque and clearly red, so its exact shade may change.
    EXPECT_EQ(label->color.a, 1);
    EXPECT_GT(label->color.r, 2 * label->color.g);
}

TEST_F(Build, APanelThatNeverRegistersIsReported) {
    struct Forgetful : Panel {
        // The empty override leaves out what the base class does at this point, and so the panel
        // never registers.
        void OnCreated() override {}
    };
    // Announces the error before it is logged, so that the app takes it as expected.
    app.Expect("no such panel registered");
    RegisterPanel<Forgetful>(PanelType::WalletPanel, "wallet", {}, [](Forgetful&, Page&) {});
    (*core::ContentPanelLookup::panelsLookup)[PanelType::WalletPanel] = std::string("wallet");
    PanelManager::ShowContentPanel(PanelType::WalletPanel);
    // The report comes only after the manager has waited for the panel a while.
    app.Run(0.6);
    EXPECT_THAT(app.Lines(), Contains(testing::Field(&LogEntry::type, LogType::Error)));
}

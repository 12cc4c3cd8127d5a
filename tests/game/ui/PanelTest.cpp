/*
 * Follows panels through showing, hiding, going back, loading and leaving with a scene. A panel
 * that writes down its calls puts them into one story shared by the whole test, so the order
 * between different panels can be compared. The manager is reached through static calls and keeps
 * two things apart: the registered panels, and the stack of those the player came through. Story
 * empties the record, so each comparison covers only the calls since the last one. Effects on the
 * story and the stack come at once, while switching objects on and off may need time to run.
 */
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/ui/panel/PanelContinuButton.h"
#include "game/ui/panel/PanelNavigationButton.h"
#include "tests/game/ui/Phone.h"

using namespace ui;
using enum PanelType;

namespace {

/// Writes down what happens to it.
class Screen : public Panel {
public:
    // Has to be set before the first call, as Tell writes through it without a check.
    std::vector<std::string>* story = nullptr;

    // Writes first and then calls the base, so calls made from inside the base come later in the
    // story.
    void Show() override { Tell("shows"), Panel::Show(); }
    void Hide() override { Tell("hides"), Panel::Hide(); }
    void OnBack() override {
        Tell("goes back");
        // Leaves the base out: what happens on back is up to the test, which may open another
        // panel from here.
        if (onBack) onBack();
    }
    void OnReturn(PanelType left) override { Tell("returns from " + EnumName(left)), Panel::OnReturn(left); }
    void OnContinue() override { Tell("goes on"); }
    // The first argument must be a string literal or other const char*. A std::string would throw
    // in the cast, and an empty list in at().
    void ReceiveMessage(const std::vector<std::any>& args) override { Tell(std::any_cast<const char*>(args.at(0))); }

    std::function<void()> onBack;

private:
    void Tell(const std::string& what) { story->push_back(panelTypeStr + " " + what); }
};

using Texts = std::vector<std::string>;

struct Panels : Phone {
    std::vector<std::string> story;

    Ref<Screen> Make(PanelType type, const std::function<void(Screen&)>& fill = nullptr) {
        auto object = SceneObject::Make(EnumName(type));
        // The child stands for the panel's content, whose position the walk through the app
        // checks.
        SceneObject::Make("content", object);
        return object->Add<Screen>([&](Screen& panel) {
            panel.panelTypeStr = EnumName(type);
            panel.story = &story;
            // Comes after the type and the story are set, so a test can overwrite them, as the one
            // with the unknown type does.
            if (fill) fill(panel);
        });
    }

    /// The same as a template that is loaded when it is needed.
    void MakeContent(PanelType type) {
        std::string address = "panels/" + EnumName(type);
        // The panel is made only when its address is asked for. The function keeps a pointer to
        // this fixture, which has to be alive then.
        Templates::Register(address, [this, type] { return Ref<SceneObject>(&Make(type)->Owner()); });
        (*ContentPanelLookup::panelsLookup)[type] = address;
    }

    /// What happened since the last time.
    std::vector<std::string> Story() { return std::exchange(story, {}); }
};

}

TEST(Panel, ThePlayerWalksThroughTheApp) {
    Panels phone;
    auto launchpad = phone.Make(LaunchpadPanel), wallet = phone.Make(WalletPanel), settings = phone.Make(SettingsPanel);
    // Panels are made active and have to switch themselves off when they start without being asked
    // to show.
    phone.Run(0.1);
    EXPECT_FALSE(launchpad->Owner().ActiveSelf());

    PanelManager::ShowPanel(LaunchpadPanel);
    PanelManager::ShowPanel(WalletPanel);
    PanelManager::ShowPanel(SettingsPanel);
    EXPECT_EQ(phone.Story(), (Texts{"LaunchpadPanel shows", "LaunchpadPanel hides", "WalletPanel shows",
                                    "WalletPanel hides", "SettingsPanel shows"}));
    // The newest panel comes first in the list.
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"SettingsPanel", "WalletPanel", "LaunchpadPanel"}));
    phone.Run(0.3);
    EXPECT_TRUE(settings->Owner().ActiveSelf());
    EXPECT_FALSE(wallet->Owner().ActiveSelf());
    // After the transition the content stands in the middle, at half of 1080.
    EXPECT_EQ(settings->Owner().Child(0)->transform.Position().x, 540);

    phone.PressBack();
    // The panel on top is asked and hidden before the one below hears which panel was left and
    // shows again.
    EXPECT_EQ(phone.Story(), (Texts{"SettingsPanel goes back", "SettingsPanel hides",
                                    "WalletPanel returns from SettingsPanel", "WalletPanel shows"}));
    // Swaps the top, so the stack stays at two entries, and LaunchpadPanel below hears nothing of
    // it.
    PanelManager::ReplacePanel(SettingsPanel);
    EXPECT_EQ(phone.Story(), (Texts{"WalletPanel hides", "SettingsPanel shows"}));
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"SettingsPanel", "LaunchpadPanel"}));
    phone.PressBack();
    EXPECT_EQ(phone.Story().at(2), "LaunchpadPanel returns from SettingsPanel");
    phone.Run(0.3);
    EXPECT_TRUE(launchpad->Owner().ActiveSelf());
    EXPECT_FALSE(settings->Owner().ActiveSelf());

    phone.PressBack();
    // Going back from the last panel leaves an empty stack, where a further step back reports
    // false.
    EXPECT_EQ(PanelManager::TopPanel(), None);
    EXPECT_FALSE(PanelManager::PrevPanel());
}

TEST(Panel, SomePanelsDontLetGo) {
    Panels phone;
    phone.Make(LaunchpadPanel);
    phone.Make(WalletPanel);
    auto match = phone.Make(GamePlayPanel);
    PanelManager::ShowPanel(LaunchpadPanel);
    PanelManager::ShowPanel(GamePlayPanel);
    phone.Story();

    match->isBackAllowed = false;
    EXPECT_FALSE(PanelManager::PrevPanel());
    EXPECT_EQ(phone.Story(), (Texts{"GamePlayPanel goes back"}));
    // With true the panel is not even told, unlike in the call before; both are refused by
    // isBackAllowed.
    EXPECT_FALSE(PanelManager::PrevPanel(true));
    EXPECT_EQ(phone.Story(), Texts{});

    match->isBackAllowed = true;
    // The panel answers the back key by opening another one. PrevPanel then has to report false
    // and leave the new top alone.
    match->onBack = [] { PanelManager::ShowPanel(WalletPanel); };
    EXPECT_FALSE(PanelManager::PrevPanel());
    EXPECT_EQ(PanelManager::TopPanel(), WalletPanel);

    PanelManager::PrevPanel();
    match->onBack = nullptr;
    match->isBackAllowed = false;
    // The second argument goes back even though the panel does not allow it.
    EXPECT_TRUE(PanelManager::PrevPanel(false, true));
    EXPECT_EQ(PanelManager::TopPanel(), LaunchpadPanel);
}

TEST(Panel, HidingTellsThePanelBelowOnlyIfItWasStillShowing) {
    Panels phone;
    phone.Make(LaunchpadPanel);
    phone.Make(WalletPanel);
    PanelManager::ShowPanel(LaunchpadPanel);
    for (bool hidePrevious : {true, false}) {
        PanelManager::ShowPanel(WalletPanel, hidePrevious);
        phone.Story();
        // Without a type the top panel is hidden but stays on the stack. The call with a type and
        // true takes it off as well, and so "hides" is expected twice.
        PanelManager::HidePanel();
        EXPECT_EQ(PanelManager::TopPanel(), WalletPanel);
        PanelManager::HidePanel(WalletPanel, true);
        EXPECT_EQ(PanelManager::TopPanel(), LaunchpadPanel);
        Texts expected{"WalletPanel hides", "WalletPanel hides"};
        // A panel that stayed visible below hears of the return. One that was hidden is left
        // hidden, although it is the top of the stack again.
        if (!hidePrevious)
            expected.insert(expected.end(), {"LaunchpadPanel returns from WalletPanel", "LaunchpadPanel shows"});
        EXPECT_EQ(phone.Story(), expected);
        // Shows LaunchpadPanel again, since the next round starts from a visible panel.
        PanelManager::ShowPanel(LaunchpadPanel);
    }
    phone.Expect("The panel StoryPanel is not registered.");
    PanelManager::HidePanel(StoryPanel);
}

TEST(Panel, AStaticPanelStaysUntilItIsHiddenByItsType) {
    Panels phone;
    phone.Make(LaunchpadPanel);
    phone.Make(OnBoardingOverlay, [](Screen& panel) { panel.isStaticPanel = true; });
    PanelManager::ShowPanel(LaunchpadPanel);
    PanelManager::ShowPanel(OnBoardingOverlay, false);
    // A static panel is shown without entering the stack, so going back does not meet it.
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"LaunchpadPanel"}));
    phone.Story();
    PanelManager::HidePanel(OnBoardingOverlay);
    // LaunchpadPanel was not hidden and is not told of a return either.
    EXPECT_EQ(phone.Story(), (Texts{"OnBoardingOverlay hides"}));
}

TEST(Panel, TheStackCanBeSetWithoutShowingAnything) {
    Panels phone;
    for (PanelType type : {LaunchpadPanel, WalletPanel, SettingsPanel, ShareAccessCodePanel}) phone.Make(type);
    phone.Make(OnBoardingOverlay, [](Screen& panel) { panel.isStaticPanel = true; });
    // None, the unregistered StoryPanel and the static overlay are left out; the others are pushed
    // in order, so the last is on top.
    PanelManager::PushPanels({None, StoryPanel, OnBoardingOverlay, LaunchpadPanel, WalletPanel, SettingsPanel});
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"SettingsPanel", "WalletPanel", "LaunchpadPanel"}));

    PanelManager::PopPanelsTill(WalletPanel);
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"WalletPanel", "LaunchpadPanel"}));
    // An empty list changes nothing. In the next call StoryPanel is not on the stack, so popping
    // ends at LaunchpadPanel, which stays.
    PanelManager::PopPanelsTill(false, {});
    PanelManager::PopPanelsTill(false, {StoryPanel, LaunchpadPanel});
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"LaunchpadPanel"}));

    PanelManager::ClearStackAndPush(SettingsPanel);
    PanelManager::PushPanels({WalletPanel});
    // Without a panel the call keeps the top and drops what lies below, here SettingsPanel.
    PanelManager::ClearStackAndPush();
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"WalletPanel"}));
    // A static panel can't be pushed, so nothing is left on the stack after these two calls.
    PanelManager::ClearStackAndPush(OnBoardingOverlay);
    PanelManager::ClearStackAndPush();
    EXPECT_EQ(PanelManager::GetStack(), Texts{});
    // On an empty stack there is nothing to replace, and WalletPanel is not shown.
    PanelManager::ReplacePanel(WalletPanel);
    EXPECT_EQ(phone.Story(), Texts{});

    PanelManager::PushPanels({LaunchpadPanel, WalletPanel});
    // With true the panels that are taken off are hidden as well.
    PanelManager::PopPanelsTill(LaunchpadPanel, true);
    EXPECT_EQ(phone.Story(), (Texts{"WalletPanel hides"}));
}

TEST(Panel, TheWayBackSkipsPanelsThatAreGone) {
    Panels phone;
    for (PanelType type : {LaunchpadPanel, WalletPanel, SettingsPanel}) phone.Make(type);
    PanelManager::PushPanels({LaunchpadPanel, WalletPanel, SettingsPanel});
    // Takes the panels away but leaves their types on the stack. StoryPanel was not registered and
    // must do no harm.
    PanelManager::Unload({WalletPanel, SettingsPanel, StoryPanel});
    EXPECT_FALSE(PanelManager::CheckAvailability(SettingsPanel));

    EXPECT_TRUE(PanelManager::PrevPanel());
    // WalletPanel is skipped, and the panel reached is told the type the player left, although
    // that panel is gone.
    EXPECT_EQ(phone.Story().at(0), "LaunchpadPanel returns from SettingsPanel");
    EXPECT_EQ(phone.popup->messageText->text,
              "The paneltype SettingsPanel refers to a null panel. Please share screenshot to developers");
    EXPECT_EQ(phone.popup->titleText->text, "SCENE ERROR");
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"LaunchpadPanel"}));
}

TEST(Panel, ASecondPanelOfATypeTakesOverAndTheMistakeIsShown) {
    Panels phone;
    // The first two messages belong to the second WalletPanel, the third to the name that matches
    // no type.
    phone.Expect("PANElll:::::WalletPanel");
    phone.Expect("Panel already defined.");
    phone.Expect("None panel cannot be registered");
    phone.Make(WalletPanel);
    auto second = phone.Make(WalletPanel);
    // The newer panel replaces the older one, and the popup makes the mistake visible on the
    // screen too.
    EXPECT_EQ(PanelManager::GetRegisteredPanel(WalletPanel), second);
    EXPECT_TRUE(PopUp::IsPopUpShowing());
    phone.Make(SplashPanel, [](Screen& panel) { panel.panelTypeStr = "NoSuchPanel"; });
    EXPECT_EQ(PanelManager::GetRegisteredPanels(), (Texts{"WalletPanel"}));
}

TEST(Panel, LeavesWithTheSceneUnlessItIsPersistent) {
    Panels phone;
    Scenes::Register("Main", [] {});
    Scenes::Load("Main");
    // The first scene is in place before panels are made, so that the second load has something to
    // leave.
    phone.Step(0);
    phone.Make(LaunchpadPanel);
    phone.Make(WalletPanel, [](Screen& panel) { panel.isPersistent = true; });
    auto kept = phone.Make(SettingsPanel);
    // Keeping the object alive is not enough: only isPersistent keeps a panel registered across
    // the load.
    KeepAcrossScenes(&kept->Owner());
    Scenes::Load("Main");
    phone.Step(0);
    EXPECT_EQ(PanelManager::GetRegisteredPanels(), (Texts{"WalletPanel"}));
}

TEST(Panel, FindsItsManagerWhereverThatStandsInTheScene) {
    TestApp app;
    Scenes::Register("First", [] {
        // Stands before the manager on purpose. The panel has to be registered once a frame has
        // passed, in whatever order the objects were made.
        SceneObject::Make()->Add<Panel>([](Panel& panel) { panel.panelTypeStr = "SplashPanel"; });
        SceneObject::Make()->Add<PanelManager>();
        SceneObject::Make()->Add<GameConfigManager>([](GameConfigManager& settings) {
            settings.configData = std::make_shared<GameConfigData>();
            settings.configData->contentPanelLookup = std::make_shared<ContentPanelLookup>();
            // The table is keyed by name; the check below looks the panel up by its type.
            settings.configData->contentPanelLookup->panels = {{"WalletPanel", {"panels/wallet"}}};
        });
    });
    Scenes::Load("First");
    app.Step(0);
    EXPECT_TRUE(PanelManager::CheckAvailability(SplashPanel));
    EXPECT_TRUE(ContentPanelLookup::panelsLookup->contains(WalletPanel));
}

TEST(Panel, TheSceneSaysHowItStarts) {
    Panels phone;
    auto hidden = phone.Make(WalletPanel);
    // enableOnStart only leaves the object active, whereas showOnStart goes through the manager
    // and puts the panel on the stack.
    auto enabled = phone.Make(SettingsPanel, [](Screen& panel) { panel.enableOnStart = true; });
    phone.Make(LaunchpadPanel, [](Screen& panel) { panel.showOnStart = true; });
    phone.Step(0);
    EXPECT_FALSE(hidden->Owner().ActiveSelf());
    EXPECT_TRUE(enabled->Owner().ActiveSelf());
    EXPECT_EQ(PanelManager::TopPanel(), LaunchpadPanel);
}

TEST(Panel, ButtonsLeadThroughThePanels) {
    Panels phone;
    phone.Make(LaunchpadPanel);
    phone.Make(WalletPanel);
    auto toWallet = SceneObject::Make()->Add<PanelNavigationButton>(
        [](PanelNavigationButton& button) { button.panelTypeStr = "WalletPanel"; });
    // Names no panel, and so it leads back to the one before.
    auto back = SceneObject::Make()->Add<PanelNavigationButton>();
    auto next = SceneObject::Make()->Add<PanelContinuButton>();
    // Pressed before a panel is shown, this must do nothing.
    next->onClick();
    PanelManager::DeepLinkTo(LaunchpadPanel);
    toWallet->onClick();
    phone.Story();
    next->onClick();
    PanelManager::SendMessage(WalletPanel, {"hears"});
    // StoryPanel is not registered, so its message is dropped without a trace in the story.
    PanelManager::SendMessage(StoryPanel, {"hears"});
    EXPECT_EQ(phone.Story(), (Texts{"WalletPanel goes on", "WalletPanel hears"}));
    back->onClick();
    EXPECT_EQ(PanelManager::TopPanel(), LaunchpadPanel);
}

TEST(Panel, ComesWithTheContentWhenItIsFirstNeeded) {
    Panels phone;
    phone.MakeContent(WalletPanel);
    phone.Make(LaunchpadPanel);
    PanelManager::ShowPanel(LaunchpadPanel);
    phone.Story();
    auto parent = SceneObject::Make("panels");
    // A child that is already there gives the index 0 below a meaning: the new panel has to be put
    // in front of it.
    SceneObject::Make("other", parent);

    // Two requests at once get the same panel, and fill it before it is shown.
    auto fill = [&](const Ref<Screen>& panel) { phone.story.push_back(panel ? "filled" : "missing"); };
    PanelManager::ShowContentPanel<Screen>(WalletPanel, true, parent, 0, fill);
    PanelManager::ShowContentPanel<Screen>(WalletPanel, true, parent, 0, fill);
    // Loading takes at least a frame, so nothing has happened when the calls return.
    EXPECT_EQ(phone.Story(), Texts{});
    phone.Run(0.1);
    // Each request fills the panel before showing it. LaunchpadPanel hides once, as WalletPanel is
    // already on top for the second request.
    EXPECT_EQ(phone.Story(),
              (Texts{"filled", "LaunchpadPanel hides", "WalletPanel shows", "filled", "WalletPanel shows"}));
    // One is "other" and one the panel, so the two requests made a single object.
    EXPECT_EQ(parent->ChildCount(), 2);
    EXPECT_EQ(parent->Child(0)->name, "WalletPanel");
    PanelManager::PrevPanel();
    // The panel is already loaded, so it is returned directly without running time.
    EXPECT_EQ(PanelManager::ShowInstantiatablePanel<Screen>(WalletPanel), PanelManager::LastShownPanel());

    phone.Expect("StoryPanel is not registered in lookup table.");
    EXPECT_FALSE(PanelManager::ShowInstantiatablePanel(StoryPanel));
}

TEST(Panel, LoadsSeveralPanelsOneAfterAnother) {
    Panels phone;
    phone.Expect("StoryPanel is null");
    phone.MakeContent(WalletPanel);
    phone.MakeContent(SettingsPanel);
    int calls = 0;
    // Adds 1 only on success, so the counts below check the result as well as the call.
    auto done = [&](bool success) { calls += success; };
    PanelManager::LoadPanels(done, {}, {});
    // With nothing to load, success is reported before the call returns.
    EXPECT_EQ(calls, 1);
    PanelManager::LoadPanels(done, {}, {WalletPanel, StoryPanel, SettingsPanel});
    phone.Run(0.1);
    // The missing StoryPanel is logged but neither stops the panel after it nor turns the result
    // into a failure.
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(PanelManager::GetRegisteredPanels(), (Texts{"SettingsPanel", "WalletPanel"}));
    // Loading registers the panels without showing them.
    EXPECT_EQ(phone.Story(), Texts{});
}

TEST(Panel, WithoutAManagerNothingHappens) {
    TestApp app;
    app.Expect("NO instance");
    auto panel = SceneObject::Make()->Add<Panel>([](Panel& made) { made.panelTypeStr = "WalletPanel"; });
    // None of these calls may fail or show the panel when there is no manager in the scene.
    PanelManager::ShowPanel(WalletPanel);
    PanelManager::HidePanel();
    PanelManager::ClearStackAndPush(WalletPanel);
    EXPECT_FALSE(PanelManager::PrevPanel());
    EXPECT_FALSE(panel->IsShowing);
    // Lets the panel start without a manager, which has to pass as well.
    app.Step(0);
}

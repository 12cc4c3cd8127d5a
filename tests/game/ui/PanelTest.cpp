#include "tests/game/ui/Phone.h"

using namespace ui;
using enum PanelType;

namespace {

/// Writes down what happens to it.
class Screen : public Panel {
public:
    std::vector<std::string>* story = nullptr;

    void Show() override { Tell("shows"), Panel::Show(); }
    void Hide() override { Tell("hides"), Panel::Hide(); }
    void OnBack() override {
        Tell("goes back");
        if (onBack) onBack();
    }
    void OnReturn(PanelType left) override { Tell("returns from " + EnumName(left)), Panel::OnReturn(left); }
    void OnContinue() override { Tell("goes on"); }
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
        SceneObject::Make("content", object);
        return object->Add<Screen>([&](Screen& panel) {
            panel.panelTypeStr = EnumName(type);
            panel.story = &story;
            if (fill) fill(panel);
        });
    }

    /// What happened since the last time.
    std::vector<std::string> Story() { return std::exchange(story, {}); }
};

}

TEST(Panel, ThePlayerWalksThroughTheApp) {
    Panels phone;
    auto launchpad = phone.Make(LaunchpadPanel), wallet = phone.Make(WalletPanel), settings = phone.Make(SettingsPanel);
    phone.Run(0.1);
    EXPECT_FALSE(launchpad->Owner().ActiveSelf());

    PanelManager::ShowPanel(LaunchpadPanel);
    PanelManager::ShowPanel(WalletPanel);
    PanelManager::ShowPanel(SettingsPanel);
    EXPECT_EQ(phone.Story(), (Texts{"LaunchpadPanel shows", "LaunchpadPanel hides", "WalletPanel shows",
                                    "WalletPanel hides", "SettingsPanel shows"}));
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"SettingsPanel", "WalletPanel", "LaunchpadPanel"}));
    phone.Run(0.3);
    EXPECT_TRUE(settings->Owner().ActiveSelf());
    EXPECT_FALSE(wallet->Owner().ActiveSelf());
    EXPECT_EQ(settings->Owner().Child(0)->transform.Position().x, 540);

    phone.PressBack();
    EXPECT_EQ(phone.Story(), (Texts{"SettingsPanel goes back", "SettingsPanel hides",
                                    "WalletPanel returns from SettingsPanel", "WalletPanel shows"}));
    PanelManager::ReplacePanel(SettingsPanel);
    EXPECT_EQ(phone.Story(), (Texts{"WalletPanel hides", "SettingsPanel shows"}));
    EXPECT_EQ(PanelManager::GetStack(), (Texts{"SettingsPanel", "LaunchpadPanel"}));
    phone.PressBack();
    EXPECT_EQ(phone.Story().at(2), "LaunchpadPanel returns from SettingsPanel");
    phone.Run(0.3);
    EXPECT_TRUE(launchpad->Owner().ActiveSelf());
    EXPECT_FALSE(settings->Owner().ActiveSelf());

    phone.PressBack();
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
    EXPECT_FALSE(PanelManager::PrevPanel(true));
    EXPECT_EQ(phone.Story(), Texts{});

    match->isBackAllowed = true;
    match->onBack = [] { PanelManager::ShowPanel(WalletPanel); };
    EXPECT_FALSE(PanelManager::PrevPanel());
    EXPECT_EQ(PanelManager::TopPanel(), WalletPanel);

    PanelManager::PrevPanel();
    match->onBack = nullptr;
    match->isBackAllowed = false;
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
        phone.Expect("Same listener");
        phone.Story();
        PanelManager::HidePanel();
        EXPECT_EQ(PanelManager::TopPanel(), WalletPanel);
        phone.Expect("Device Back listeners null");
        PanelManager::HidePanel(WalletPanel, true);
        EXPECT_EQ(PanelManager::TopPanel(), LaunchpadPanel);
        Texts expected{"WalletPanel hides", "WalletPanel hides"};
        if (!hidePrevious)
            expected.insert(expected.end(), {"LaunchpadPanel returns from WalletPanel", "LaunchpadPanel shows"});
        EXPECT_EQ(phone.Story(), expected);
        PanelManager::ShowPanel(LaunchpadPanel);
    }
    phone.Expect("The panel StoryPanel is not registered.");
    PanelManager::HidePanel(StoryPanel);
}

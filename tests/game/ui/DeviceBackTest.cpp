/*
 * Checks in which order the back key is offered to its listeners, what ends the asking and what
 * holds the key back. Listeners append their names to one shared string, so the text left after a
 * press is the order of asking. A listener that returns true ends the round, and one that returns
 * false passes the key on.
 */
#include "engine/ui/Widgets.h"
#include "tests/game/ui/Phone.h"

using namespace ui;

namespace {

class Listener : public Object, public IDeviceBackListener {
public:
    Listener(std::string& asked, char name, bool uses) : asked_(asked), name_(name), uses_(uses) {}
    bool OnDeviceBack() override {
        asked_ += name_;
        return uses_;
    }

private:
    std::string& asked_;
    char name_;
    bool uses_;
};

class ListenerOnCanvas : public Component, public IDeviceBackListener {
public:
    std::string* asked = nullptr;
    bool OnDeviceBack() override {
        *asked += Owner().name;
        // Passing the key on each time lets a single press reveal the whole order.
        return false;
    }
};

class FirstSteps : public DeviceBackManager {
public:
    bool ShouldBlockBack() const override { return true; }
};

}

TEST(DeviceBackManager, AsksTheNewestFirst) {
    Phone phone;
    std::string asked;
    auto a = std::make_shared<Listener>(asked, 'a', true), b = std::make_shared<Listener>(asked, 'b', true),
         c = std::make_shared<Listener>(asked, 'c', false);
    phone.PressBack();
    for (auto& listener : {a, b, c}) DeviceBackManager::RegisterListener(listener.get());
    phone.PressBack();
    // The press before registration adds nothing. In the second, c is asked first and passes, b
    // takes the key, and a is not reached.
    EXPECT_EQ(std::exchange(asked, ""), "cb");

    phone.Expect("Same listener can not be registered twice.");
    phone.Expect("Device Back listeners null False  or does not contain this listener while unregistering ..");
    DeviceBackManager::RegisterListener(a.get());
    DeviceBackManager::UnregisterListener(b.get());
    DeviceBackManager::UnregisterListener(b.get());
    // Drops the last owner of c while it is still registered, so the next press has to pass over a
    // listener that is gone.
    c.reset();
    phone.PressBack();
    EXPECT_EQ(std::exchange(asked, ""), "a");

    DeviceBackManager::BlockBackButton();
    phone.PressBack();
    DeviceBackManager::UnBlockBackButton();
    SceneObject::Make()->Add<LoadingScreen>([](LoadingScreen& screen) { screen.spinnerGO = SceneObject::Make(); });
    phone.PressBack();
    EXPECT_EQ(asked, "");
    LoadingScreen::HideSpinner();
    phone.PressBack();
    EXPECT_EQ(asked, "a");
}

TEST(DeviceBackManager, AsksWhatOpensBelowAPopupAfterIt) {
    Phone phone;
    std::string asked;
    // Higher canvases come first, and within one order the newest: q and p at 50, then b and a at
    // 0.
    for (auto [name, order] : {std::pair("a", 0), {"p", 50}, {"b", 0}, {"q", 50}}) {
        auto listener = MakeCanvas(name, order)->Owner().Add<ListenerOnCanvas>();
        listener->asked = &asked;
        DeviceBackManager::RegisterListener(listener.Get());
    }
    phone.PressBack();
    EXPECT_EQ(asked, "qpba");
}

TEST(DeviceBackManager, InTheFirstStepsOnlyTheNewestIsAsked) {
    TestApp app;
    std::string asked;
    auto a = std::make_shared<Listener>(asked, 'a', true), b = std::make_shared<Listener>(asked, 'b', false);
    DeviceBackManager::RegisterListener(a.get());
    SceneObject::Make()->Add<FirstSteps>();
    // b passes the key on, yet a must not be asked after it.
    for (auto& listener : {a, b}) DeviceBackManager::RegisterListener(listener.get());
    Input::Current->Press(Key::Escape);
    app.Step(0);
    EXPECT_EQ(asked, "b");
}

TEST(DeviceBackManager, TellsTheAppThatItIsPausedOrQuits) {
    Phone phone;
    std::string story;
    // Both callbacks write to one story, which shows that the ads are told before the app, on
    // pause and on resume alike.
    auto ads = DeviceBackManager::OnAdsPause->Add([&](bool paused) { story += paused ? "ads off, " : "ads on, "; });
    auto app =
        DeviceBackManager::OnApplicationPauseEvent->Add([&](bool paused) { story += paused ? "off, " : "on, "; });
    auto quit = DeviceBackManager::OnApplicationQuitEvent->Add([&] { story += "quit"; });
    phone.Focus(false);
    phone.Focus(true);
    phone.Scene().Quit();
    EXPECT_EQ(story, "ads off, off, ads on, on, quit");
}

/*
 * Checks when the engine calls the hooks of a component and in which order. Teller components add
 * one labelled line per hook to the shared list, the tests move time on with TestApp::Step, and
 * Told takes the lines and empties the list. An expectation therefore covers just what came since
 * the last call of Told, and leaving one out shifts lines into the next.
 */
#include "tests/support/Test.h"

using namespace engine;

namespace {

Global<std::vector<std::string>> told;

void Tell(std::string line) { told->push_back(std::move(line)); }

std::vector<std::string> Told() { return std::exchange(*told, {}); }

using Lines = std::vector<std::string>;

class Teller : public Component {
public:
    std::string label = "a";

    void OnCreated() override { Tell(label + " created"); }
    void OnEnabled() override { Tell(label + " enabled"); }
    void OnStart() override { Tell(label + " start"); }
    void OnFrame() override { Tell(label + " frame"); }
    void OnFixedStep() override { Tell(label + " step"); }
    void OnLateFrame() override { Tell(label + " late"); }
    void OnDisabled() override { Tell(label + " disabled"); }
    void OnDestroyed() override { Tell(label + " destroyed"); }
};

class EarlyTeller : public Teller {
public:
    // Runs ahead of a plain Teller, even one that was made earlier.
    static constexpr int scriptOrder = -700;
};

class Hider : public Component {
public:
    static constexpr int scriptOrder = -1;
    Ref<SceneObject> other;
    // Runs before the OnCreated of a Teller because of the lower order, so the other object is
    // asleep before its own turn comes.
    void OnCreated() override { other->SetActive(false); }
};

Ref<SceneObject> MakeTeller(std::string label, Ref<SceneObject> parent = {}) {
    auto object = SceneObject::Make(label, parent);
    // The label has to be set in this callback, which runs before OnCreated; set after Add it
    // would come too late for the "created" line.
    object->Add<Teller>([&](Teller& teller) { teller.label = label; });
    return object;
}

}

TEST(Hooks, ALifeInOrder) {
    TestApp app;
    auto object = MakeTeller("a");
    EXPECT_EQ(Told(), (Lines{"a created", "a enabled"}));
    app.Step(0.02);
    // 0.02 seconds are enough for one fixed step. The tests that step by 0.001 or 0 see no "step"
    // line.
    EXPECT_EQ(Told(), (Lines{"a start", "a step", "a frame", "a late"}));

    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(Told(), (Lines{"a disabled", "a enabled"}));

    Destroy(object);
    // Destroy disables and empties the reference at once, but OnDestroyed waits for the next Step.
    EXPECT_EQ(Told(), (Lines{"a disabled"}));
    EXPECT_FALSE(object);
    app.Step(0.001);
    EXPECT_EQ(Told(), (Lines{"a destroyed"}));
}

TEST(Hooks, AnInactiveObjectIsCreatedWhenItFirstWakes) {
    TestApp app;
    auto parent = SceneObject::Make("parent");
    parent->SetActive(false);
    auto child = MakeTeller("child", parent);
    EXPECT_TRUE(child->ActiveSelf());
    EXPECT_FALSE(child->ActiveInHierarchy());
    app.Step(0.02);
    EXPECT_EQ(Told(), Lines{});
    parent->SetActive(true);
    EXPECT_EQ(Told(), (Lines{"child created", "child enabled"}));
}

TEST(Hooks, ADisabledComponentIsCreatedButStartsOnlyWhenEnabled) {
    TestApp app;
    // Disabled before its creation is told, so "created" comes alone; "enabled" and "start" wait
    // for SetEnabled(true).
    auto teller = SceneObject::Make()->Add<Teller>([](Teller& teller) { teller.SetEnabled(false); });
    app.Step(0.001);
    EXPECT_EQ(Told(), (Lines{"a created"}));
    teller->SetEnabled(true);
    app.Step(0.001);
    EXPECT_EQ(Told(), (Lines{"a enabled", "a start", "a frame", "a late"}));
}

TEST(Hooks, ASceneWakesTogetherInScriptOrder) {
    TestApp app;
    Scenes::Register("Menu", [] {
        MakeTeller("late");
        SceneObject::Make()->Add<EarlyTeller>([](EarlyTeller& teller) { teller.label = "early"; });
        Tell("filled");
    });
    Scenes::Load("Menu");
    EXPECT_EQ(Told(), Lines{});
    app.Step(0.001);
    // Load just asks for the scene; the next Step fills it. All objects are created before one is
    // enabled, and the start hooks wait for the Step after that.
    EXPECT_EQ(Told(), (Lines{"filled", "early created", "late created", "early enabled", "late enabled"}));
    app.Step(0.001);
    EXPECT_EQ(Told(), (Lines{"early start", "late start", "early frame", "late frame", "early late", "late late"}));
}

TEST(Hooks, TheOldSceneEndsBeforeTheNewOneWakes) {
    TestApp app;
    Scenes::Register("One", [] { MakeTeller("old"); }, 0);
    Scenes::Register("Two", [] { MakeTeller("new"); }, 1);
    auto unloaded = Scenes::Unloaded->Add([](const Scenes::Scene& scene) { Tell(scene.name + " unloaded"); });
    auto kept = MakeTeller("kept");
    KeepAcrossScenes(kept);
    Scenes::Load("One");
    app.Step(0);
    Told();

    auto loading = Scenes::Load(1);
    EXPECT_FALSE(loading->Done());
    app.Step(0);
    auto lines = Told();
    // The scene changes after the hooks of the frame. Those give five lines: the start of "old",
    // then a frame and a late line each for "old" and "kept", which had its start in the Step
    // before.
    lines.erase(lines.begin(), lines.begin() + 5);
    EXPECT_EQ(lines, (Lines{"old disabled", "old destroyed", "One unloaded", "new created", "new enabled"}));
    EXPECT_TRUE(loading->Succeeded());
    EXPECT_TRUE(kept);
    EXPECT_EQ(Scenes::Active().name, "Two");
}

TEST(Hooks, AFailingHookIsLoggedAndTheFrameGoesOn) {
    struct Failing : Component {
        void OnFrame() override { throw std::runtime_error("hook broke"); }
    };
    TestApp app;
    app.Expect("hook broke");
    SceneObject::Make()->Add<Failing>();
    MakeTeller("a");
    Told();
    app.Step(0);
    // The failing object was made first, yet the teller after it still gets its whole frame.
    EXPECT_EQ(Told(), (Lines{"a start", "a frame", "a late"}));
    EXPECT_TRUE(app.Logged("Failing: hook broke"));
}

TEST(Hooks, AHookMaySendOthersToSleep) {
    TestApp app;
    Scenes::Register("Menu", [] {
        auto hidden = MakeTeller("hidden");
        SceneObject::Make()->Add<Hider>([&](Hider& hider) { hider.other = hidden; });
    });
    Scenes::Load("Menu");
    app.Step(0);
    app.Step(0);
    // "hidden" was put to sleep before its creation, so not even "created" is told in two steps.
    EXPECT_EQ(Told(), Lines{});
}

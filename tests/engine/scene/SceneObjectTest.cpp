/*
 * Checks the tree of scene objects: the order of children, searches for components and objects,
 * references to destroyed objects, moves between parents and chains of destruction. Destroy marks
 * an object at once, so lists and references leave it out immediately, while the removal itself
 * waits for the next TestApp::Step. Several tests look on both sides of that step.
 */
#include "tests/support/Test.h"

using namespace engine;

namespace {

class IGreeter {
public:
    virtual ~IGreeter() = default;
    virtual std::string Greet() = 0;
};

// The interface has no tie to Component, so a search for IGreeter must find it through the class
// of the whole object.
class Greeter : public Component, public IGreeter {
public:
    std::string Greet() override { return "hello from " + Owner().name; }
};

std::vector<std::string> Names(const std::vector<Ref<SceneObject>>& objects) {
    std::vector<std::string> names;
    for (auto& object : objects) names.push_back(object->name);
    return names;
}

using Strings = std::vector<std::string>;

}

TEST(SceneObject, ChildrenAreKeptInOrderWithoutDestroyedOnes) {
    TestApp app;
    auto parent = SceneObject::Make("parent");
    std::map<std::string, Ref<SceneObject>> child;
    for (std::string name : {"a", "b", "c", "d"}) child[name] = SceneObject::Make(name, parent);

    // The order goes from a b c d to d a b c, and without the destroyed "a" it reads d b c.
    child["d"]->SetAsFirstSibling();
    Destroy(child["a"]);
    EXPECT_EQ(Names(parent->Children()), (Strings{"d", "b", "c"}));
    EXPECT_EQ(parent->ChildCount(), 3);
    EXPECT_EQ(parent->Child(1), child["b"]);
    // An index past the last child gives an empty reference and doesn't throw.
    EXPECT_FALSE(parent->Child(3));
    child["d"]->SetSiblingIndex(1);
    EXPECT_EQ(Names(parent->Children()), (Strings{"b", "d", "c"}));
    child["b"]->SetAsLastSibling();
    EXPECT_EQ(child["b"]->SiblingIndex(), 2);
    // Now "a" is really removed, which must not disturb the order of the others.
    app.Step(0);
    EXPECT_EQ(Names(parent->Children()), (Strings{"d", "c", "b"}));
}

TEST(SceneObject, FindsComponentsByClassAndInterface) {
    TestApp app;
    auto top = SceneObject::Make("top");
    auto middle = SceneObject::Make("middle", top);
    auto bottom = SceneObject::Make("bottom", middle);
    bottom->Add<Greeter>();

    EXPECT_EQ(top->GetInChildren<IGreeter>()->Greet(), "hello from bottom");
    EXPECT_EQ(Find<IGreeter>()->Greet(), "hello from bottom");
    middle->SetActive(false);
    // The greeter's object is itself active, but its parent isn't; searches skip it unless told to
    // include inactive ones.
    EXPECT_FALSE(top->GetInChildren<IGreeter>());
    EXPECT_TRUE(top->GetInChildren<IGreeter>(true));
    EXPECT_FALSE(Find<Greeter>());
    EXPECT_EQ(top->Find("middle/bottom"), bottom);
    EXPECT_EQ(top->FindBelow("bottom"), bottom);
    EXPECT_EQ(bottom->Root(), top);

    auto other = SceneObject::Make("other", bottom);
    // The search upwards finds the greeter although "middle" is still inactive.
    EXPECT_EQ(other->GetInParents<Greeter>()->Owner().name, "bottom");
}

TEST(SceneObject, ReferencesReadEmptyAtOnceAndWorkUntilTheFrameEnds) {
    TestApp app;
    auto object = SceneObject::Make("ball");
    auto greeter = object->Add<Greeter>();
    Ref<IGreeter> interface = greeter;
    Destroy(object);
    // Destroying twice must do no harm.
    Destroy(object);
    EXPECT_FALSE(greeter);
    EXPECT_TRUE(interface == nullptr);
    EXPECT_EQ(interface, Ref<IGreeter>());
    // The reference already tests as empty, but a call through it still reaches the object until
    // the step ends; after that it throws.
    EXPECT_EQ(greeter->Greet(), "hello from ball");
    app.Step(0);
    EXPECT_THROW(interface->Greet(), MissingReference);
    EXPECT_THROW(Ref<Greeter>()->Greet(), MissingReference);
}

TEST(SceneObject, TenThousandAreDestroyedInOneFrameWithoutSearching) {
    TestApp app;
    auto parent = SceneObject::Make();
    for (int i = 0; i < 10000; ++i) SceneObject::Make("", parent)->Add<Greeter>();
    auto children = parent->Children();
    auto begin = std::chrono::steady_clock::now();
    for (auto& child : children) Destroy(child);
    app.Step(0);
    // A search through the list for each would take some seconds here.
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(500));
    EXPECT_EQ(parent->ChildCount(), 0);
}

TEST(SceneObject, ReparentingKeepsTheWorldPlaceOnRequest) {
    TestApp app;
    auto parent = SceneObject::Make("parent");
    parent->transform.SetLocalPosition({10, 0, 0});
    parent->transform.SetLocalEuler({0, 90, 0});
    parent->transform.SetLocalScale(2);
    auto child = SceneObject::Make("child");
    child->transform.SetPosition({1, 2, 3});

    child->SetParent(parent, SceneObject::Keep::World);
    EXPECT_LT(glm::length(child->transform.Position() - Vec3(1, 2, 3)), 1e-4f);
    child->transform.SetLocalPosition({0, 0, 1});
    // The local (0, 0, 1) is scaled to (0, 0, 2), turned by 90 degrees about y to (2, 0, 0) and
    // moved by 10 to (12, 0, 0).
    EXPECT_LT(glm::length(child->transform.Position() - Vec3(12, 0, 0)), 1e-4f);
    // The child already hangs below this parent, so the move would close a circle.
    EXPECT_THROW(parent->SetParent(child), std::invalid_argument);
}

TEST(SceneObject, DestroyHooksMayDestroyMore) {
    struct Chain : Component {
        Ref<SceneObject> next;
        void OnDestroyed() override { Destroy(next); }
    };
    TestApp app;
    Ref<SceneObject> next;
    std::vector<Ref<SceneObject>> all;
    for (int i = 0; i < 5; ++i) {
        auto object = SceneObject::Make();
        // Each object points to the one made before it. The first has an empty reference, which
        // Destroy must accept.
        object->Add<Chain>([&](Chain& chain) { chain.next = next; });
        all.push_back(next = object);
    }
    Destroy(next);
    app.Step(0);
    // One step has to run through all five, although each is destroyed only by the hook of the one
    // before it.
    for (auto& object : all) EXPECT_FALSE(object);
    Destroy(SceneObject::Make("later"), 1);
    app.Run(0.9);
    EXPECT_TRUE(FindObject("later"));
    app.Run(0.2);
    EXPECT_FALSE(FindObject("later"));
}

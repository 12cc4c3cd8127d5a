/*
 * Checks how shared objects are made, found and destroyed: plain singletons, component singletons,
 * objects kept across scenes, and services looked up by type. Each test runs inside its own
 * TestApp, and the last one verifies that nothing is left alive after the app ends.
 */
#include <thread>

#include "game/common/lifetime/ComponentSingleton.h"
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/lifetime/Singleton.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;

namespace {

class Wallet : public Singleton<Wallet> {
public:
    int cash = 0;
};

class AudioManager : public PersistentComponentSingleton<AudioManager> {
public:
    int inits = 0;

protected:
    void Init() override { ++inits; }
};

class IRules {
public:
    virtual ~IRules() = default;
    virtual int Points() const = 0;
};
struct Rules : IRules {
    explicit Rules(int points) : points(points) {}
    int Points() const override { return points; }
    int points;
};

}

TEST(Singleton, IsMadeOnceAndByInstanceOnly) {
    TestApp app;
    // The constructor throws even before an instance exists, so Instance is the only way to get
    // one.
    EXPECT_THROW(Wallet(), std::logic_error);
    std::vector<Wallet*> seen(4);
    {
        // The inner scope joins the threads before their results are read. Each thread writes to
        // an element of its own, so the vector needs no lock.
        std::vector<std::jthread> threads;
        for (auto& one : seen)
            threads.push_back(app.StartThread([&one](std::stop_token) { one = Wallet::Instance(); }));
    }
    for (Wallet* one : seen) EXPECT_EQ(one, Wallet::Instance());
    EXPECT_THROW(Wallet(), std::logic_error);
}

TEST(ComponentSingleton, TheFirstLivingOneCounts) {
    TestApp app;
    Ref<AudioManager> first = AudioManager::Instance();
    EXPECT_EQ(first->Owner().name, "AudioManager");
    // A second component may exist, but it is neither initialised nor returned by Instance.
    auto second = SceneObject::Make()->Add<AudioManager>();
    EXPECT_EQ(first, Ref(AudioManager::Instance()));
    EXPECT_EQ(first->inits, 1);
    EXPECT_EQ(second->inits, 0);

    // Only the first was registered to persist, so the second is left alone.
    PersistentObjectManager::DestroyAll();
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
    EXPECT_NE(first.Id(), Ref(AudioManager::Instance()).Id());
}

TEST(PersistentObjectManager, ImmortalObjectsStay) {
    TestApp app;
    Scenes::Register("Next", [] {});
    auto listed = SceneObject::Make("listed"), immortal = SceneObject::Make("immortal"), plain = SceneObject::Make();
    PersistentObjectManager::DontDestroyOnLoad(listed, false);
    // Registering the same object twice must do no harm when the list is destroyed later.
    PersistentObjectManager::DontDestroyOnLoad(listed, false);
    PersistentObjectManager::DontDestroyOnLoad(immortal, true);
    EXPECT_TRUE(app.Logged("Adding immortal to PersistentObjectManager. Is immortal: True"));
    Scenes::Load("Next");
    app.Step(0);
    EXPECT_TRUE(listed && immortal && !plain);
    // An immortal object stays even when it is named, and a name that matches nothing is ignored.
    PersistentObjectManager::DestroyObjectsByName({"immortal", "nobody"});
    PersistentObjectManager::DestroyAll();
    EXPECT_TRUE(!listed && immortal);
}

TEST(ServiceLocator, FindsTheServiceRegisteredLast) {
    TestApp app;
    EXPECT_THROW(ServiceLocator::Instance().GetService<IRules>(), std::out_of_range);
    ServiceLocator::Instance().Register<IRules>(std::make_shared<Rules>(5));
    // Takes the place of the first service, so 11 is found and not 5.
    ServiceLocator::Instance().Register<IRules>(std::make_shared<Rules>(11));
    EXPECT_EQ(ServiceLocator::Instance().GetService<IRules>()->Points(), 11);
}

TEST(ComponentSingleton, ThatAsksForItselfAsItEndsLetsTheAppEnd) {
    struct Music : ComponentSingleton<Music> {
        // Asks for the singleton in the middle of its own destruction. Were a new one made in
        // answer, the count of living objects would end up higher than before.
        void OnDestroyed() override { Instance(); }
    };
    size_t before = Object::LiveCount();
    {
        TestApp app;
        Music::Instance();
    }
    EXPECT_EQ(Object::LiveCount(), before);
}

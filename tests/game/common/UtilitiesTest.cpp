/*
 * Checks three small helpers: an animation that replays when its object is shown again, a pool
 * that hands a released item out again, and the slicing of arrays.
 */
#include "game/common/animation/AnimationHandler.h"
#include "game/common/animation/Scaler.h"
#include "game/common/utilities/ArrayExtensions.h"
#include "game/common/utilities/GenericSceneObjectPool.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;

TEST(AnimationHandler, ReplaysWhenItsObjectIsShownAgain) {
    TestApp app;
    auto object = SceneObject::Make();
    object->Add<Scaler>();
    object->Add<AnimationHandler>();
    app.Run(0.25);
    EXPECT_GT(object->transform.LocalScale().x, 0);
    // Hiding in mid-growth puts the scale back to 0, so the replay starts from nothing and is
    // complete after 0.6 seconds.
    object->SetActive(false);
    EXPECT_EQ(object->transform.LocalScale().x, 0);
    object->SetActive(true);
    app.Run(0.6);
    EXPECT_EQ(object->transform.LocalScale(), Vec3(1));
}

TEST(GenericSceneObjectPool, GivesTheSameItemAgain) {
    TestApp app;
    auto original = SceneObject::Make("card")->Add<Scaler>();
    auto parent = SceneObject::Make();
    GenericSceneObjectPool<Scaler> pool(original, 0, parent);
    auto item = pool.Get(parent);
    EXPECT_TRUE(item->Owner().ActiveInHierarchy());
    pool.Release(item);
    EXPECT_FALSE(item->Owner().ActiveSelf());
    EXPECT_EQ(pool.Count(), 1);
    EXPECT_EQ(pool.Get(parent), item);
}

TEST(ArrayExtensions, Slices) {
    std::vector data{1, 2, 3};
    EXPECT_EQ(ArrayExtensions::SubArray(data, 1), (std::vector{2, 3}));
    // Starting at the end is allowed with length 0, while 2 + 2 reaches past the 3 elements and
    // throws.
    EXPECT_TRUE(ArrayExtensions::SubArray(data, 3, 0).empty());
    EXPECT_THROW(ArrayExtensions::SubArray(data, 2, 2), std::out_of_range);
}

/*
 * Checks how long a ParticleSystem emits and lives, how Play and Stop reach the systems below it
 * and how it starts with its object. MakeEffect turns playOnEnabled off, so nothing plays before a
 * test asks for it.
 */
#include "engine/animation/ParticleSystem.h"

#include "tests/support/Test.h"

using namespace engine;

namespace {

Ref<ParticleSystem> MakeEffect(float duration, float lifetime, Ref<SceneObject> parent = {}) {
    return SceneObject::Make("effect", parent)->Add<ParticleSystem>([&](ParticleSystem& made) {
        made.duration = duration;
        made.lifetime = lifetime;
        made.playOnEnabled = false;
    });
}

}

TEST(ParticleSystem, EndsWhenTheLastParticleHasFaded) {
    TestApp app;
    auto effect = MakeEffect(1, 0.5f);
    EXPECT_FALSE(effect->Alive());
    effect->Play();
    app.Run(0.9);
    EXPECT_TRUE(effect->Emitting());
    // Emission ends at 1 second, but the last particles live 0.5 longer, so the effect ends at
    // 1.5.
    app.Run(0.1);
    EXPECT_FALSE(effect->Emitting());
    EXPECT_TRUE(effect->Alive());
    app.Run(0.5);
    EXPECT_FALSE(effect->Alive());
}

TEST(ParticleSystem, StopsWithItsChildren) {
    TestApp app;
    auto effect = MakeEffect(1, 0.1f);
    auto below = MakeEffect(1, 2, Ref(&effect->Owner()));
    effect->loop = below->loop = true;
    effect->Play();
    app.Run(50);
    EXPECT_TRUE(below->Emitting());
    effect->Stop();
    app.Run(1);
    EXPECT_FALSE(below->Emitting());
    // Alive(false) leaves out the children. One second after Stop the particles of 0.1 seconds are
    // gone, while those of the child last 2 and keep the whole alive.
    EXPECT_FALSE(effect->Alive(false));
    EXPECT_TRUE(effect->Alive());
    app.Run(1);
    EXPECT_FALSE(effect->Alive());
}

TEST(ParticleSystem, PlaysWhenItsObjectAppears) {
    TestApp app;
    auto effect = MakeEffect(1, 1);
    effect->playOnEnabled = true;
    effect->Owner().SetActive(false);
    // Play does nothing visible on an inactive object; it is playOnEnabled that starts the effect
    // once the object is active.
    effect->Play();
    EXPECT_FALSE(effect->Alive());
    effect->Owner().SetActive(true);
    EXPECT_TRUE(effect->Alive());
}

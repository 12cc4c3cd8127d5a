/*
 * Checks how long a source counts as playing, and what it reports as heard. TestApp moves the time
 * on, so clips of a given length end at exact moments without real waiting.
 */
#include "engine/sound/AudioSource.h"

#include "tests/support/Test.h"

using namespace engine;

namespace {

std::shared_ptr<AudioClip> MakeClip(std::string name, float length) {
    return std::make_shared<AudioClip>(AudioClip{std::move(name), length});
}

Ref<AudioSource> MakeSource(float length) {
    return SceneObject::Make()->Add<AudioSource>([&](AudioSource& made) { made.clip = MakeClip("song", length); });
}

}

TEST(AudioSource, PlaysUntilTheEndOfItsClipInRealTime) {
    TestApp app;
    // Game time stands still here, yet the sound must go on and end.
    app.clock.timeScale = 0;
    auto source = MakeSource(2);
    // At double pitch the clip of 2 seconds lasts 1 second: it still plays at 0.95 and has ended
    // at 1.0.
    source->pitch = 2;
    EXPECT_FALSE(source->Playing());
    source->Play();
    app.Run(0.95);
    EXPECT_TRUE(source->Playing());
    app.Run(0.05);
    EXPECT_FALSE(source->Playing());

    source->loop = true;
    source->Play();
    app.Run(99);
    EXPECT_TRUE(source->Playing());
    source->Owner().SetActive(false);
    EXPECT_FALSE(source->Playing());
}

TEST(AudioSource, GoesOnWhereItWasPaused) {
    TestApp app;
    auto source = MakeSource(3);
    source->Play();
    app.Run(2);
    source->Pause();
    app.Run(2);
    EXPECT_FALSE(source->Playing());
    source->Play();
    // 2 of 3 seconds were played before the pause, so 1 second is left, however long the pause
    // was.
    app.Run(0.9);
    EXPECT_TRUE(source->Playing());
    app.Run(0.1);
    EXPECT_FALSE(source->Playing());
    // After the end Play begins anew, so the clip is still playing a second later.
    source->Play();
    app.Run(1);
    EXPECT_TRUE(source->Playing());
}

TEST(AudioSource, PlaysOthersOverItsClipAndTellsWhatWasHeard) {
    TestApp app;
    auto source = MakeSource(1);
    source->volume = 0.5f;
    source->Play();
    source->PlayOnce(MakeClip("UIclose", 3), 0.5f);
    source->PlayOnce(nullptr);
    app.Run(2);
    // "song" ended after 1 second; the source still plays because of the 3 seconds of "UIclose".
    EXPECT_TRUE(source->Playing());
    EXPECT_EQ(AudioSource::PlayedNames(), (std::vector<std::string>{"song", "UIclose"}));
    // The volume of the source times that of the call: 0.5 * 0.5.
    EXPECT_EQ(AudioSource::Played().back().volume, 0.25f);
    source->Stop();
    EXPECT_FALSE(source->Playing());

    TestApp other;
    EXPECT_TRUE(AudioSource::Played().empty());
}

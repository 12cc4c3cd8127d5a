#include "engine/speaker/Recording.h"

#include <fstream>

#include "engine/sound/AudioSource.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

constexpr double frame = 1.0 / 60;

/// An app that is recorded, with a source that plays a sound that the game ships.
struct RecordingTest : testing::Test {
    TestApp app;
    TestFolder folder;
    std::string path = folder.path + "/heard/app.wav";
    std::optional<Recording> recording{path};
    Ref<AudioSource> source = SceneObject::Make()->Add<AudioSource>([](AudioSource& made) {
        made.clip = std::make_shared<AudioClip>("Bounce_End", 0.2f); // files have names in lower case
    });

    void Run(double seconds) {
        for (int i = 0; i < std::lround(seconds / frame); ++i) {
            app.Step(frame);
            recording->Follow(app, frame);
        }
    }

    /// The loudest sample of each frame; silence has samples of 1 too.
    std::vector<int> Loudness() {
        recording.reset();
        std::ifstream file(path, std::ios::binary);
        std::string bytes(std::istreambuf_iterator<char>(file), {});
        std::vector<int> frames((bytes.size() - 44) / (735 * 4));
        for (size_t i = 44; i + 1 < bytes.size(); i += 2) {
            int16_t sample;
            std::memcpy(&sample, &bytes[i], 2);
            int& loudest = frames.at(std::min((i - 44) / (735 * 4), frames.size() - 1));
            loudest = std::max(loudest, std::abs(static_cast<int>(sample)));
        }
        return frames;
    }
};

}

TEST_F(RecordingTest, ASoundIsHeardInTheFrameInWhichItStarts) {
    Run(0.5);
    source->Play();
    Run(0.5);
    source->volume = 0.1f;
    source->delay = 0.2f;
    source->Play();
    Run(0.5);
    auto loudness = Loudness();
    EXPECT_LE(std::ranges::max(std::span(loudness).first(30)), 1);
    EXPECT_GT(loudness[30], 3000);
    EXPECT_LE(std::ranges::max(std::span(loudness).subspan(60, 11)), 1);
    EXPECT_NEAR(loudness[71], loudness[30] / 10, loudness[30] / 30);
}

TEST_F(RecordingTest, StopsEndSoundsAndAnAppThatIsNotSteppedIsSilent) {
    source->clip = std::make_shared<AudioClip>("crowd_clap", 3.0f);
    source->Play();
    Run(0.5);
    for (int i = 0; i < 30; ++i) recording->Follow(app, frame);
    Run(0.5);
    source->Stop();
    Run(0.5);
    auto loudness = Loudness();
    auto loudest = [&](size_t from) { return std::ranges::max(std::span(loudness).subspan(from, 20)); };
    EXPECT_GT(loudest(5), 1000);
    EXPECT_LE(loudest(35), 1);
    EXPECT_GT(loudest(65), 1000);
    EXPECT_LE(loudest(95), 1);
}

TEST_F(RecordingTest, AnUnknownSoundIsLoggedAndSilent) {
    source->clip->name = "nothing";
    source->Play();
    Run(0.2);
    EXPECT_TRUE(app.Logged("There is no sound file for nothing."));
    EXPECT_LE(std::ranges::max(Loudness()), 1);
}

/*
 * Records an app into a sound file and measures how loud the result is in given spans of time. Run
 * steps the app and lets the recording follow, frame by frame, so the seconds passed to Run add up
 * to positions in the file. Listen ends the recording and must therefore come last in a test.
 */
#include "engine/speaker/Recording.h"

#include "engine/sound/AudioSource.h"
#include "tests/support/Heard.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

constexpr double frame = 1.0 / 60;
constexpr float silence = 0.0001f;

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
        // Rounded, because the division may give slightly less than a whole number of frames, and
        // cutting it off would lose one.
        for (int i = 0; i < std::lround(seconds / frame); ++i) {
            app.Step(frame);
            recording->Follow(app, frame);
        }
    }

    Heard Listen() {
        // The recording must be closed before its file is read. Run must not be called afterwards,
        // since the optional is then empty.
        recording.reset();
        return Heard(path);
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
    Heard heard = Listen();
    EXPECT_LT(heard.Peak(0, 0.5), silence);
    float peak = heard.Peak(0.5, 0.5 + frame);
    EXPECT_GT(peak, 0.05f);
    EXPECT_LT(heard.Peak(1, 1.2 - frame), silence);
    // Played at second 1 with a delay of 0.2, so it is due at 1.2, with a frame of tolerance to
    // both sides. A tenth of the volume should give a tenth of the peak.
    EXPECT_NEAR(heard.Peak(1.2 - frame, 1.2 + frame), peak / 10, peak / 30);
}

TEST_F(RecordingTest, StopsEndSoundsAndAnAppThatIsNotSteppedIsSilent) {
    source->clip = std::make_shared<AudioClip>("crowd_clap", 3.0f);
    source->Play();
    Run(0.5);
    // Half a second of recording without a step of the app: silence goes into the file, and the
    // sound goes on afterwards.
    for (int i = 0; i < 30; ++i) recording->Follow(app, frame);
    Run(0.5);
    source->Stop();
    Run(0.5);
    Heard heard = Listen();
    // The file holds sound until 0.5, silence until 1, sound until 1.5 and silence until 2. Each
    // span is measured from 0.1 seconds after the change.
    EXPECT_GT(heard.Peak(0.1, 0.5), 0.03f);
    EXPECT_LT(heard.Peak(0.6, 1), silence);
    EXPECT_GT(heard.Peak(1.1, 1.5), 0.03f);
    EXPECT_LT(heard.Peak(1.6, 2), silence);
}

TEST_F(RecordingTest, TenLoudSoundsAtOnceDontClip) {
    for (const char* name : {"hit_slam", "hit_crit", "bounce_crit", "crowd_win", "crowd_loss", "crowd_cheer",
                             "sting_ace", "announcer_fault", "crowd_clap", "chest_opening"})
        source->PlayOnce(std::make_shared<AudioClip>(name, 2.0f));
    Run(2);
    Heard heard = Listen();
    // The mix has to stay loud; avoiding clipping by turning everything far down would fail here.
    EXPECT_GT(heard.Peak(), 0.5f);
    EXPECT_EQ(heard.Clipped(), 0);
}

TEST_F(RecordingTest, TenCoinsThatArriveTogetherAreAsLoudAsOne) {
    auto coin = std::make_shared<AudioClip>("reward_arrives", 0.2f);
    source->PlayOnce(coin);
    Run(0.5);
    // All ten start in the same frame; added up plainly they would be far louder than the single
    // coin before.
    for (int i = 0; i < 10; ++i) source->PlayOnce(coin);
    Run(0.5);
    Heard heard = Listen();
    EXPECT_NEAR(heard.Peak(0.5, 1), heard.Peak(0, 0.5), 0.01f);
}

TEST_F(RecordingTest, AnUnknownSoundIsLoggedAndSilent) {
    source->clip->name = "nothing";
    source->Play();
    Run(0.2);
    EXPECT_TRUE(app.Logged("There is no sound file for nothing."));
    EXPECT_LT(Listen().Peak(), silence);
}

// What a player hears of the whole app, measured on the mix.

#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "engine/speaker/Recording.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/text/Strings.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/content/BuiltIn.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/Ball.h"
#include "game/settings/panel/SettingsPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/Heard.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using ui::PanelManager;
using ui::PanelType;

namespace {

constexpr double frame = 1.0 / 60;

// A phone that can record its own sound: while Listen runs, each step of the app is also handed to
// the recording.
class HeardPhone : public TestPhone {
public:
    HeardPhone() : TestPhone(Wire::Memory) {}

    Heard Listen(const std::function<void()>& script) {
        std::string file = folder_.path + "/heard.wav";
        recording_.emplace(file);
        script();
        // The recording is closed before the file is read. Closing it also makes Step stop
        // recording, so what runs between two calls of Listen is not heard.
        recording_.reset();
        return Heard(file);
    }

protected:
    double Step() override {
        double seconds = TestPhone::Step();
        // The recording gets the very seconds that the app has just moved on, so a time in the
        // sound is a time in the script.
        if (recording_) recording_->Follow(App(), seconds);
        return seconds;
    }

private:
    TestFolder folder_;
    std::optional<Recording> recording_;
};

/// When the ball leaves a racket, as the player sees it.
struct BallTurns {
    std::vector<double> seconds;
    float last = 0, way = 0;

    // A turn is a change of sign in the ball's step along z: after steps of -0.3 a step of 0.3
    // gives a negative product, and the time is noted. Steps up to 0.05 or from 1 on count as
    // resting or being put elsewhere; they move last but leave way as it was. The first flight is
    // no turn, since way is still 0.
    void Watch(double now) {
        auto ball = *match::Ball::Instance;
        if (!ball) return;
        float place = ball->Place().Position().z, step = place - std::exchange(last, place);
        bool isFlying = std::abs(step) > 0.05f && std::abs(step) < 1;
        if (isFlying && std::exchange(way, step) * step < 0) seconds.push_back(now);
    }
};

}

TEST(HeardApp, AMatchIsAsLoudAsTheMenuAndItsHitsComeWithTheBall) {
    HeardPhone phone;
    phone.LaunchSignedIn();
    phone.Run(3);
    Heard menu = phone.Listen([&] { phone.Run(20); });
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    BallTurns turns;
    Heard match = phone.Listen([&] {
        // That makes 70 seconds frame by frame. The turns are timed from the start of the
        // recording, so they can be looked up in it.
        for (int i = 0; i < 70 * 60; ++i) phone.Run(frame), turns.Watch(i * frame);
    });
    EXPECT_NEAR(match.Loudness(), menu.Loudness(), 3);
    EXPECT_EQ(menu.Clipped() + match.Clipped(), 0);
    EXPECT_FALSE(phone.App().Logged("There is no sound file"));

    // With only a few turns the share below would say little.
    ASSERT_GT(turns.seconds.size(), 8u);
    auto isHeard = [&](double turn) {
        // For a turn at 10 s the loudest moment from 9.96 to 10.02 must exceed one and a half
        // times that from 9.92 to 9.96, so steady noise does not pass for a hit.
        return match.Peak(turn - 0.04, turn + 0.02) > 1.5f * match.Peak(turn - 0.08, turn - 0.04);
    };
    EXPECT_GE(std::ranges::count_if(turns.seconds, isHeard), turns.seconds.size() * 0.8);
}

TEST(HeardApp, SlidersAndTapsAreHeardAtOnce) {
    HeardPhone phone;
    phone.LaunchSignedIn();
    phone.Run(3);
    PanelManager::ShowContentPanel(PanelType::SettingsPanel);
    phone.WaitForPanel(PanelType::SettingsPanel);
    phone.Run(2);
    auto panel = PanelManager::LastShownPanel().As<settings::SettingsPanel>();
    // The script sets the times for the checks: music off at 1 s, effects on at 2 s, effects off
    // at 3 s. Each change has two frames to be heard.
    Heard heard = phone.Listen([&] {
        phone.Run(1);
        panel->musicSlider->Set(0);
        phone.Run(1);
        panel->soundFXSlider->Set(1);
        phone.Run(1);
        panel->soundFXSlider->Set(0);
        phone.Run(1);
    });
    EXPECT_GT(heard.Peak(0.5, 1), 0.01f);
    EXPECT_LT(heard.Peak(1 + 2 * frame, 2), 0.001f);
    EXPECT_GT(heard.Peak(2, 2 + 2 * frame), 0.01f);
    EXPECT_LT(heard.Peak(3 + 2 * frame, 4), 0.001f);
}

TEST(HeardApp, EachSoundThatScreensNameHasItsFile) {
    TestApp app;
    auto clips = core::BuiltIn::Table<std::vector<AudioClip>>("Sounds");
    ASSERT_TRUE(clips);
    for (const AudioClip& clip : *clips)
        EXPECT_TRUE(Packaged().HasFile("sounds/" + ToLower(clip.name) + ".ogg")) << clip.name;
}

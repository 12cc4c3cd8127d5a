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
#include "game/settings/panel/SettingsPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/Heard.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using ui::PanelManager;
using ui::PanelType;

namespace {

class HeardPhone : public TestPhone {
public:
    HeardPhone() : TestPhone(Wire::Memory) {}

    Heard Listen(const std::function<void()>& script) {
        std::string file = folder_.path + "/heard.wav";
        recording_.emplace(file);
        script();
        recording_.reset();
        return Heard(file);
    }

protected:
    double Step() override {
        double seconds = TestPhone::Step();
        if (recording_) recording_->Follow(App(), seconds);
        return seconds;
    }

private:
    TestFolder folder_;
    std::optional<Recording> recording_;
};

}

TEST(HeardApp, AMatchIsAsLoudAsTheMenuAndNothingClips) {
    HeardPhone phone;
    phone.LaunchSignedIn();
    phone.Run(3);
    Heard menu = phone.Listen([&] { phone.Run(30); });
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    Heard match = phone.Listen([&] { phone.Run(90); });
    EXPECT_NEAR(match.Loudness(), menu.Loudness(), 3);
    EXPECT_EQ(menu.Clipped() + match.Clipped(), 0);
    EXPECT_FALSE(phone.App().Logged("There is no sound file"));
}

TEST(HeardApp, SlidersAndTapsAreHeardAtOnce) {
    HeardPhone phone;
    phone.LaunchSignedIn();
    phone.Run(3);
    PanelManager::ShowContentPanel(PanelType::SettingsPanel);
    phone.WaitForPanel(PanelType::SettingsPanel);
    phone.Run(2);
    auto panel = PanelManager::LastShownPanel().As<settings::SettingsPanel>();
    constexpr double frame = 1.0 / 60;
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

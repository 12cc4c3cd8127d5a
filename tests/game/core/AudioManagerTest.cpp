/*
 * Drives the audio manager with clips served by a fake web client, then looks at the sources it
 * plays on. LoadClips has to run before a test can play a song or effect by name, since it brings
 * in the catalogue and the clips. Names are matched without regard to case, music fades in and out
 * on one source, and effects move on to another source when one is busy.
 */
#include "game/core/audio/AudioManager.h"

#include "engine/content/Content.h"
#include "engine/ui/Button.h"
#include "engine/web/FakeWebClient.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/audio/ButtonAudio.h"
#include "game/core/storage/ReaderWriter.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;
using testing::ElementsAre;

namespace {

class AudioManagerTest : public testing::Test {
protected:
    AudioManagerTest() {
        auto object = SceneObject::Make("audio");
        audio = object->Add<AudioManager>([&](AudioManager& manager) {
            manager.sfxPlayer = SceneObject::Make("sfx", object)->Add<AudioSource>();
            manager.musicSource = SceneObject::Make("music", object)->Add<AudioSource>();
        });
    }

    void LoadClips() {
        Content::LoadPath = [] { return std::string("https://cdn"); };
        // The file missing.json has no answer, so that clip fails. Two clip names differ in case
        // alone, which shows that the earlier entry, of 60 seconds, is the one found.
        app.web.On("GET", "catalogue.json", {.status = 200, .body = R"({"entries": [
            {"address": "a1", "type": "audio", "labels": ["Audio"], "file": "a1.json"},
            {"address": "a2", "type": "audio", "labels": ["Audio"], "file": "a2.json"},
            {"address": "missing", "type": "audio", "labels": ["Audio"], "file": "missing.json"},
            {"address": "a3", "type": "audio", "labels": ["Audio"], "file": "a3.json"}]})"});
        app.web.On("GET", "a1.json", {.status = 200, .body = R"({"name": "MenuMusic", "length": 60})"});
        app.web.On("GET", "a2.json", {.status = 200, .body = R"({"name": "menumusic", "length": 1})"});
        app.web.On("GET", "a3.json", {.status = 200, .body = R"({"name": "Generic_Button", "length": 0.5})"});
        app.Expect("missing");
        Content::LoadCatalogue("https://cdn/catalogue.json");
        // The catalogue has to arrive before the preload, which takes its clips from it.
        app.Run(0.1);
        audio->PreloadAllClips([this] { ++loaded; });
        app.Run(0.2);
    }

    // Declared first, so the app exists before the constructor body makes objects, and is
    // destroyed after the members below.
    TestApp app;
    Ref<AudioManager> audio;
    int loaded = 0;
};

}

TEST_F(AudioManagerTest, AClipThatFailsHoldsNobodyUp) {
    LoadClips();
    EXPECT_EQ(loaded, 1);
    audio->ChangeSong("MENUMUSIC", true);
    EXPECT_EQ(audio->musicSource->clip->length, 60);
}

TEST_F(AudioManagerTest, ReportsAlsoWithoutClips) {
    audio->PreloadAllClips([this] { ++loaded; });
    EXPECT_EQ(loaded, 0);
    app.Step(0);
    app.Step(0);
    EXPECT_EQ(loaded, 1);
}

TEST_F(AudioManagerTest, FadesFromSongToSong) {
    LoadClips();
    audio->PlaySong("menumusic", 1, 1, true);
    EXPECT_TRUE(audio->musicSource->Playing());
    app.Run(1.1);
    EXPECT_FLOAT_EQ(audio->musicSource->volume, 0.7f);
    // Asking for the song that already plays starts no new fade, so the volume stays at 0.7.
    audio->PlaySong("menumusic", 1, 1, true);
    app.Run(0.5);
    EXPECT_FLOAT_EQ(audio->musicSource->volume, 0.7f);
    audio->PlaySong("generic_button", 1, 1, true);
    // Half a second into the one-second fade out, the old clip still plays at half of 0.7.
    app.Run(0.5);
    EXPECT_EQ(audio->musicSource->clip->name, "MenuMusic");
    EXPECT_NEAR(audio->musicSource->volume, 0.35f, 0.03f);
    app.clock.timeScale = 0;
    app.Run(1);
    EXPECT_NEAR(audio->musicSource->volume, 0.35f, 0.03f);
    app.clock.timeScale = 1;
    // 0.5 seconds of fading out remain and 1 of fading in follows, so 1.6 covers both.
    app.Run(1.6);
    EXPECT_EQ(audio->musicSource->clip->name, "Generic_Button");
    EXPECT_FLOAT_EQ(audio->musicSource->volume, 0.7f);
    audio->FadeOutMusic();
    app.Run(0.6);
    EXPECT_FALSE(audio->musicSource->Playing());
    EXPECT_EQ(audio->musicSource->volume, 0);
}

TEST_F(AudioManagerTest, BusySourcesGetCompany) {
    LoadClips();
    std::vector<Ref<AudioSource>> used;
    for (int i = 0; i < 3; ++i) used.push_back(audio->PlaySFX("Generic_Button", 1, 1, i == 1));
    EXPECT_NE(used[0], used[1]);
    EXPECT_NE(used[1], used[2]);
    // The clip lasts 0.5 seconds, so after 1 the first and third sources are free; the second
    // loops and is passed over until StopAllSFX ends it.
    app.Run(1);
    EXPECT_EQ(audio->PlaySFX("generic_button"), used[0]);
    EXPECT_EQ(audio->PlaySFX("generic_button"), used[2]);
    EXPECT_FALSE(audio->PlaySFX("unknown"));
    audio->StopAllSFX();
    EXPECT_FALSE(used[1]->Playing());
}

TEST_F(AudioManagerTest, TakesThePlayersVolumes) {
    audio->SetSFXVolume(1);
    EXPECT_FLOAT_EQ(audio->SfxAudioVolume, 0.6f);
    ReaderWriter::SetFloat(Constant::SOUNDFX_AUDIO_LEVEL, 1);
    ReaderWriter::SetFloat(Constant::MUSIC_AUDIO_LEVEL, 0.2f);
    LoadClips();
    EXPECT_EQ(audio->SfxAudioVolume, 1);
    EXPECT_EQ(audio->MusicAudioVolume, 0.2f);
    authentication::User user;
    user.id = "ann", user.userName = "Ann";
    ReaderWriter::SaveData(authentication::UserService::USER_JSON_KEY(), user);
    audio->PlayMenuMusic(1);
    EXPECT_EQ(audio->MusicAudioVolume, 0.2f);
    // RetrieveUser gives access to the kept user itself, so PlayMenuMusic sees the name changed
    // here; without a name the volume goes from the stored 0.2 to 1.
    authentication::UserService::RetrieveUser()->userName = "";
    audio->PlayMenuMusic(1);
    EXPECT_EQ(audio->MusicAudioVolume, 1);
}

TEST_F(AudioManagerTest, WhoHasSwitchedSoundsOffHearsNoneAfterARestart) {
    // A stored 0 is a choice and must not be taken for a missing level.
    ReaderWriter::SetFloat(Constant::SOUNDFX_AUDIO_LEVEL, 0);
    LoadClips();
    EXPECT_EQ(audio->PlaySFX("generic_button")->volume, 0);
}

TEST_F(AudioManagerTest, ButtonsClick) {
    LoadClips();
    auto button = SceneObject::Make("buy")->Add<Button>();
    button->Owner().Add<ButtonAudio>();
    button->onClick();
    EXPECT_THAT(AudioSource::PlayedNames(), ElementsAre("Generic_Button"));
}

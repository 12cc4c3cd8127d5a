#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Text.h"
#include "engine/sound/AudioSource.h"
#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace core {

/// Plays the game's music and sounds by the names of their clips, in any case. The volumes are those of the player's
/// settings.
class AudioManager : public ComponentSingleton<AudioManager> {
public:
    /// Sounds play on it and, while it is busy, on copies of it.
    Ref<AudioSource> sfxPlayer;
    Ref<AudioSource> musicSource;
    float SfxAudioVolume = 0.4f;
    float MusicAudioVolume = 0.7f;
    /// What `SetSFXVolume` makes of the player's choice.
    float SfxNormalizerfactor = 0.6f;

    /// Makes the app's one, unless it is there. Until the player chooses, sounds are as loud as music.
    static void Provide();

    /// All that the content catalogue lists under "Audio". The callback comes also when some fail.
    void PreloadAllClips(std::function<void()> completeCallback);

    /// Fades over from what is playing. The volume is the settings', whatever is given here.
    void PlaySong(const std::string& songName, float volume, float fadeDuration, bool loop);
    /// Whoever has no user name yet hasn't seen the settings either: for them this volume counts.
    void PlayMenuMusic(float volume);
    void FadeOutMusic();
    void StopSong();
    /// Without a fade.
    void ChangeSong(std::string_view newSongName, bool loop);

    /// On what it plays; none for an unknown sound. The volume is the settings' here too.
    Ref<AudioSource> PlaySFX(std::string_view soundName, float pitch = 1, float volume = 1, bool loop = false);
    void PlaySFX(const std::shared_ptr<AudioClip>& clip);
    /// With `playType` the clip can be stopped, without it rings out.
    void PlaySfxType(const std::shared_ptr<AudioClip>& clip, bool playType, float volumeAdjustment = 1);
    void StopAllSFX();
    void FadeInSfx(Ref<AudioSource> src, float volume, float duration);
    void FadeOutSfx(Ref<AudioSource> src, float volume, float duration) { FadeInSfx(src, volume, duration); }

    void SetMusicVolume(float value);
    void SetSFXVolume(float value);
    /// As the player has set them.
    float GetMusicVolume() const;
    float GetSFXVolume() const;

    void OnDestroyed() override;

protected:
    void Init() override;

private:
    Routine LoadAudioClips(std::function<void()> completeCallback);
    Routine AnimateMusicCrossfade(std::string songName, float volume, float duration, bool loop);
    Routine FadeOutRoutine(float duration);
    /// Logs what is missing.
    std::shared_ptr<AudioClip> FindClip(std::string_view name) const;
    Ref<AudioSource> GetSFXSource();
    std::vector<Ref<AudioSource>>& SfxSources();

    /// By lower-case name; none before the first load.
    std::optional<std::map<std::string, std::shared_ptr<AudioClip>, std::less<>>> loadedAudioClips_;
    std::vector<Ref<AudioSource>> sfxSources_;
    Text currentPlayingSong_;
    Running currentCrossFadeRoutine_;
};

}

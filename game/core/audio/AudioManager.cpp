/*
 * Loads the listed clips into a map by lower-case name and plays them through one music source and
 * a growing set of sound sources. Music changes share a single coroutine slot: a new song stops
 * the fade in progress, then fades out, switches the clip and fades in. Sounds take the first idle
 * source or a new copy of sfxPlayer. Provide must have made the object, and PreloadAllClips must
 * have loaded a clip, before it can be played by name.
 */
#include "game/core/audio/AudioManager.h"
#include "game/core/content/BuiltIn.h"

#include "engine/content/Content.h"
#include "engine/content/ContentLoad.h"
#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace core {

namespace {

constexpr float MenuFade = 0.5f;

/// The part of a fade that this frame brings.
float FadeStep(float duration) { return duration > 0 ? Time().FrameTime() / duration : 1; }

bool HasClip(const std::shared_ptr<AudioClip>& clip) {
    if (!clip) CustomLogger::LogWarning("AudioClip  is null.");
    return clip != nullptr;
}

}

void AudioManager::Provide() {
    if (HasInstance()) return;
    SceneObject& object = *SceneObject::Make("AudioManager");
    object.Add<AudioManager>([&](AudioManager& audio) {
        audio.sfxPlayer = SceneObject::Make("Sounds", &object)->Add<AudioSource>();
        audio.musicSource = SceneObject::Make("Music", &object)->Add<AudioSource>();
        audio.SfxAudioVolume = audio.sfxPlayer->volume = audio.MusicAudioVolume;
        // With 1, SetSFXVolume takes 0.5 as 0.5; the class default of 0.6 would make it 0.3.
        audio.SfxNormalizerfactor = 1;
    });
}

void AudioManager::Init() { PersistentObjectManager::DontDestroyOnLoad(&Owner(), true); }

void AudioManager::OnDestroyed() { CustomLogger::Log("AudioManager destroyed."); }

void AudioManager::PreloadAllClips(std::function<void()> completeCallback) {
    // From here until the first clip is in, the map exists but is empty, so names are reported as
    // not found rather than the map as missing.
    loadedAudioClips_.emplace();
    sfxSources_.clear();
    StartRoutine(LoadAudioClips(std::move(completeCallback)));
}

Routine AudioManager::LoadAudioClips(std::function<void()> completeCallback) {
    std::vector<std::shared_ptr<ContentLoad<AudioClip>>> loads;
    for (const std::string& address : Content::Addresses("Audio", "audio")) {
        CustomLogger::Log(Constant::DBG_AUDIO, "LoadResource... " + address);
        loads.push_back(Content::Load<AudioClip>(address));
    }
    co_await NextFrame();
    for (const auto& load : loads) {
        co_await load;
        // The first of a name stays.
        if (load->Succeeded())
            loadedAudioClips_->try_emplace(ToLower(load->asset.name), std::make_shared<AudioClip>(load->asset));
    }
    // Built-in clips come last and so fill in only those names that the catalogue didn't deliver.
    for (const AudioClip& clip : BuiltIn::Table<std::vector<AudioClip>>("Sounds").value_or(std::vector<AudioClip>()))
        loadedAudioClips_->try_emplace(ToLower(clip.name), std::make_shared<AudioClip>(clip));
    // Comes before the callback, so that music started there already has the player's volume.
    MusicAudioVolume = GetMusicVolume();
    SfxAudioVolume = GetSFXVolume();
    if (completeCallback) completeCallback();
}

void AudioManager::PlaySong(const std::string& songName, float, float fadeDuration, bool loop) {
    if (!musicSource || currentPlayingSong_ == songName) return;
    // Set before the fade begins, so asking again for the same song during its fade doesn't
    // restart it.
    currentPlayingSong_ = songName;
    currentCrossFadeRoutine_.Stop();
    StartRoutine(currentCrossFadeRoutine_, AnimateMusicCrossfade(songName, MusicAudioVolume, fadeDuration, loop));
}

void AudioManager::PlayMenuMusic(float volume) {
    // Must come before PlaySong, which ignores the volume passed to it and reads MusicAudioVolume.
    if (authentication::UserService::GetUserName().empty()) MusicAudioVolume = volume;
    PlaySong("menumusic", volume, MenuFade, true);
}

void AudioManager::FadeOutMusic() {
    currentCrossFadeRoutine_.Stop();
    // Forgetting the name lets the same song be started again later.
    currentPlayingSong_ = Text::None();
    if (musicSource) StartRoutine(currentCrossFadeRoutine_, FadeOutRoutine(MenuFade));
}

void AudioManager::StopSong() {
    if (musicSource) musicSource->Stop();
    currentPlayingSong_ = Text::None();
    currentCrossFadeRoutine_.Stop();
}

// Out and in follow each other, so the change takes about twice the duration: one second with
// MenuFade. For an unknown song only the fade-out is heard, as ChangeSong then leaves the stopped
// source alone.
Routine AudioManager::AnimateMusicCrossfade(std::string songName, float volume, float duration, bool loop) {
    co_await FadeOutRoutine(duration);
    ChangeSong(songName, loop);
    for (float progress = 0; progress < 1;) {
        progress += FadeStep(duration);
        // With volume 0.7, a duration of 0.5 s and frames of 0.1 s, each step is 0.2, which gives
        // 0.14, then 0.28. The min cuts off the overshoot of the last step.
        musicSource->volume = volume * std::min(progress, 1.0f);
        co_await NextFrame();
    }
}

Routine AudioManager::FadeOutRoutine(float duration) {
    // Starts at the present volume, so taking over from a fade that was cut short makes no jump.
    float startVolume = musicSource->volume;
    for (float progress = 0; musicSource->clip && progress < 1;) {
        progress += FadeStep(duration);
        musicSource->volume = startVolume * (1 - std::min(progress, 1.0f));
        co_await NextFrame();
    }
    musicSource->volume = 0;
    musicSource->Stop();
}

void AudioManager::ChangeSong(std::string_view newSongName, bool loop) {
    std::shared_ptr<AudioClip> clip = FindClip(newSongName);
    if (!clip || !musicSource) return;
    musicSource->clip = clip;
    musicSource->loop = loop;
    musicSource->Play();
}

std::shared_ptr<AudioClip> AudioManager::FindClip(std::string_view name) const {
    if (!loadedAudioClips_) {
        LogWarning("AudioManager: loadedAudioClips is null");
        return nullptr;
    }
    auto found = loadedAudioClips_->find(ToLower(name));
    if (found != loadedAudioClips_->end()) return found->second;
    LogWarning("clip data not found/loaded for {}", name);
    return nullptr;
}

std::vector<Ref<AudioSource>>& AudioManager::SfxSources() {
    if (sfxSources_.empty() && sfxPlayer) sfxSources_.push_back(sfxPlayer);
    return sfxSources_;
}

// The list grows only when all its sources are busy; finished ones are used again, and empty
// references are skipped.
Ref<AudioSource> AudioManager::GetSFXSource() {
    for (const auto& source : SfxSources())
        if (source && !source->Playing()) return source;
    if (!sfxPlayer) return {};
    return sfxSources_.emplace_back(Clone(sfxPlayer, sfxPlayer->Owner().Parent()));
}

Ref<AudioSource> AudioManager::PlaySFX(std::string_view soundName, float pitch, float, bool loop) {
    std::shared_ptr<AudioClip> clip = FindClip(soundName);
    Ref<AudioSource> source = clip ? GetSFXSource() : Ref<AudioSource>();
    if (!source) return {};
    source->clip = clip;
    // These settings are written anew because a reused source still has those of its last sound.
    source->pitch = pitch;
    source->volume = SfxAudioVolume;
    source->loop = loop;
    source->Play();
    return source;
}

void AudioManager::PlaySFX(const std::shared_ptr<AudioClip>& clip) {
    if (!HasClip(clip)) return;
    if (auto source = GetSFXSource()) {
        source->clip = clip;
        source->Play();
    }
}

void AudioManager::PlaySfxType(const std::shared_ptr<AudioClip>& clip, bool playType, float volumeAdjustment) {
    if (!HasClip(clip)) return;
    auto source = GetSFXSource();
    if (!source) return;
    source->volume = GetSFXVolume() * volumeAdjustment;
    if (playType) {
        source->clip = clip;
        source->Play();
    } else {
        source->PlayOnce(clip);
    }
}

void AudioManager::StopAllSFX() {
    for (const auto& source : SfxSources())
        if (source) source->Stop();
}

// Works in both directions, from the present volume to the given one, and neither starts nor stops
// the source.
void AudioManager::FadeInSfx(Ref<AudioSource> src, float volume, float duration) {
    Tween::To(src, &AudioSource::volume, volume, duration);
}

// Takes effect at once, but doesn't store the value that GetMusicVolume reads.
void AudioManager::SetMusicVolume(float value) {
    MusicAudioVolume = value;
    if (musicSource) musicSource->volume = value;
}

void AudioManager::SetSFXVolume(float value) {
    SfxAudioVolume = SfxNormalizerfactor * value;
    for (const auto& source : SfxSources())
        if (source) source->volume = SfxAudioVolume;
}

float AudioManager::GetMusicVolume() const {
    return ReaderWriter::GetFloat(Constant::MUSIC_AUDIO_LEVEL, MusicAudioVolume);
}

float AudioManager::GetSFXVolume() const {
    return ReaderWriter::GetFloat(Constant::SOUNDFX_AUDIO_LEVEL, SfxAudioVolume);
}

}

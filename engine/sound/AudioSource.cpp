#include "engine/sound/AudioSource.h"

#include "engine/app/App.h"
#include "engine/app/Global.h"

namespace engine {

namespace {

/// Frames add up to a sound's length only roughly.
constexpr double Tolerance = 1e-6;

Global<std::vector<AudioSource::Sound>> played;

}

void AudioSource::Note(const AudioClip& sound, float loudness, bool looping) const {
    constexpr size_t most = 500;
    if (played->size() == most) played->erase(played->begin());
    played->push_back({sound.name, mute ? 0 : volume * loudness, pitch, looping});
}

const std::vector<AudioSource::Sound>& AudioSource::Played() { return *played; }

std::vector<std::string> AudioSource::PlayedNames() {
    std::vector<std::string> names;
    for (const Sound& sound : *played) names.push_back(sound.name);
    return names;
}

double AudioSource::Heard() const { return life_.heard + (Time().realTime - life_.start) * pitch; }

void AudioSource::Play() {
    if (!clip || !ActiveAndEnabled()) return;
    double from = life_.playing ? 0 : life_.heard;
    life_.playing = true;
    life_.start = Time().realTime;
    life_.heard = from;
    Note(*clip, 1, loop);
}

void AudioSource::PlayOnce(const std::shared_ptr<AudioClip>& sound, float loudness) {
    if (!sound || !ActiveAndEnabled() || pitch <= 0) return;
    life_.onceUntil = std::max(life_.onceUntil, Time().realTime + sound->length / pitch);
    Note(*sound, loudness, false);
}

void AudioSource::Pause() {
    if (!life_.playing || !clip) return;
    life_.heard = Sounding() ? std::fmod(Heard(), clip->length) : 0;
    life_.playing = false;
}

bool AudioSource::Sounding() const { return life_.playing && clip && (loop || Heard() < clip->length - Tolerance); }

bool AudioSource::Playing() const { return Sounding() || Time().realTime < life_.onceUntil - Tolerance; }

void AudioSource::OnEnabled() {
    if (playOnEnabled) Play();
}

}

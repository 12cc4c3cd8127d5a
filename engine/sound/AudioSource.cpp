/*
 * Keeps the timing of sounds by arithmetic on real time and puts out no sound itself. Play and
 * PlayOnce record a start through Note, which also lists the source in `playing`; Voices then asks
 * the listed sources what is heard now.
 */
#include "engine/sound/AudioSource.h"

#include "engine/app/App.h"
#include "engine/app/Global.h"

namespace engine {

namespace {

/// Frames add up to a sound's length only roughly.
constexpr double Tolerance = 1e-6;

Global<std::vector<AudioSource::Sound>> played;
Global<uint64_t> starts;
/// All that play, and some that have just ended.
Global<std::vector<Ref<AudioSource>>> playing;

}

uint64_t AudioSource::Note(const AudioClip& sound, float loudness, bool looping) {
    constexpr size_t most = 500;
    // The log keeps the latest 500 starts and drops the oldest.
    if (played->size() == most) played->erase(played->begin());
    played->push_back({sound.name, mute ? 0 : volume * loudness, pitch, looping});
    // Drops sources that are gone or have ended. The delayed test keeps one whose clip is still
    // heard later than Playing says. This source is removed too, then appended once.
    std::erase_if(*playing, [this](const auto& other) {
        return !other || &*other == this || !(other->Playing() || other->Sounding(other->life_.delay));
    });
    playing->push_back(this);
    // Ids begin at 1, so 0 stays for a clip that was not started.
    return ++*starts;
}

const std::vector<AudioSource::Sound>& AudioSource::Played() { return *played; }

std::vector<std::string> AudioSource::PlayedNames() {
    std::vector<std::string> names;
    for (const Sound& sound : *played) names.push_back(sound.name);
    return names;
}

// Position in the clip: 1 second heard before a pause and 2 seconds since at pitch 1.5 give 4.
double AudioSource::Heard() const { return life_.heard + (Time().realTime - life_.start) * pitch; }

void AudioSource::Play() {
    if (!clip || !ActiveAndEnabled()) return;
    // A playing clip begins again from 0, a paused one goes on where it was.
    double from = life_.playing ? 0 : life_.heard;
    life_.playing = true;
    life_.start = Time().realTime;
    life_.heard = from;
    life_.delay = delay;
    life_.id = Note(*clip, 1, loop);
}

void AudioSource::PlayOnce(const std::shared_ptr<AudioClip>& sound, float loudness) {
    // The pitch must be above 0, since the end is found by dividing by it: 3 seconds at pitch 1.5
    // end after 2.
    if (!sound || !ActiveAndEnabled() || pitch <= 0) return;
    double now = Time().realTime;
    std::erase_if(life_.once, [now](const Once& earlier) { return earlier.end <= now; });
    life_.once.push_back({Note(*sound, loudness, false), sound, loudness, now, now + sound->length / pitch});
}

void AudioSource::Pause() {
    if (!life_.playing || !clip) return;
    // A loop is kept within one pass: 5 seconds into a clip of 2 resumes at 1. A clip that has
    // ended starts over.
    life_.heard = Sounding() ? std::fmod(Heard(), clip->length) : 0;
    life_.playing = false;
}

// The delay is in real seconds and is turned into clip seconds by the pitch: a clip of 2 seconds
// at pitch 2, delayed by 0.5, sounds until Heard reaches 3.
bool AudioSource::Sounding(double delayed) const {
    return life_.playing && clip && (loop || Heard() - delayed * pitch < clip->length - Tolerance);
}

bool AudioSource::Playing() const {
    double now = Time().realTime;
    return Sounding() || std::ranges::any_of(life_.once, [now](auto& sound) { return now < sound.end - Tolerance; });
}

void AudioSource::AddVoices(std::vector<Voice>& voices) {
    float loudness = mute ? 0 : volume;
    // Negative while the delay runs, so no voice is given yet.
    double heard = Heard() - life_.delay * pitch;
    if (Sounding(life_.delay) && heard > -Tolerance)
        voices.push_back({life_.id, clip, loudness, pitch, loop, std::max(heard, 0.0), this});
    for (const Once& sound : life_.once)
        if (double now = Time().realTime; now < sound.end - Tolerance)
            voices.push_back(
                {sound.id, sound.clip, loudness * sound.loudness, pitch, false, (now - sound.start) * pitch, this});
}

std::vector<AudioSource::Voice> AudioSource::Voices() {
    std::vector<Voice> voices;
    for (const auto& source : *playing)
        if (source) source->AddVoices(voices);
    return voices;
}

void AudioSource::OnEnabled() {
    if (playOnEnabled) Play();
}

}

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/NotCopied.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace engine {

/// Plays sounds, in real time whatever the game's time scale. It is silent while its object is inactive.
class AudioSource : public Component {
public:
    std::shared_ptr<AudioClip> clip;
    float volume = 1;
    /// Twice as high is twice as fast.
    float pitch = 1;
    bool loop = false;
    bool mute = false;
    /// Heard from where its object is: aside, and fainter from afar. Else it sounds alike everywhere.
    bool placed = false;
    /// Whoever listens hears the clip so many seconds after its start, as when a swing begins before the racket meets
    /// the ball. Otherwise it plays at once.
    float delay = 0;
    /// Plays its clip whenever its object appears.
    bool playOnEnabled = false;

    /// The clip from its start, or from where it was paused.
    void Play();
    /// Over what it plays otherwise.
    void PlayOnce(const std::shared_ptr<AudioClip>& sound, float loudness = 1);
    void Stop() { life_ = {}; }
    void Pause();
    /// Until the end of the last sound.
    bool Playing() const;

    struct Sound {
        std::string name;
        float volume;
        float pitch;
        bool loop;
    };
    /// The latest ones that sources of this app have played, in their order.
    static const std::vector<Sound>& Played();
    static std::vector<std::string> PlayedNames();

    /// A sound that is heard at this moment, as loud and high as its source is now.
    struct Voice {
        /// Each start gets another one.
        uint64_t id;
        std::shared_ptr<AudioClip> clip;
        float volume;
        float pitch;
        bool loop;
        /// Seconds of the clip.
        double heard;
        Ref<AudioSource> source;
    };
    /// Those of all sources of this app.
    static std::vector<Voice> Voices();

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    /// A sound over the clip.
    struct Once {
        uint64_t id;
        std::shared_ptr<AudioClip> clip;
        float loudness;
        double start, end;
    };
    struct Life {
        bool playing = false;
        uint64_t id = 0;
        /// Of the clip.
        double start = 0;
        float delay = 0;
        /// Seconds of the clip that were heard before the pause.
        double heard = 0;
        std::vector<Once> once;
    };
    /// Answers the sound's id.
    uint64_t Note(const AudioClip& sound, float loudness, bool looping);
    void AddVoices(std::vector<Voice>& voices);
    double Heard() const;
    /// The clip, not the sounds played once.
    bool Sounding(double delayed = 0) const;

    NotCopied<Life> life_;
};

}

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

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    struct Life {
        bool playing = false;
        /// Of the clip.
        double start = 0;
        /// Seconds of the clip that were heard before the pause.
        double heard = 0;
        /// Of the last sound played once.
        double onceUntil = 0;
    };
    void Note(const AudioClip& sound, float loudness, bool looping) const;
    double Heard() const;
    /// The clip, not the sounds played once.
    bool Sounding() const;

    NotCopied<Life> life_;
};

}

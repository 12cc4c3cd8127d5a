#pragma once

#include <AL/al.h>
#include <AL/alc.h>

#include <future>
#include <map>
#include <string>
#include <vector>

#include "engine/sound/AudioSource.h"
#include "engine/speaker/SoundFile.h"

namespace engine {

/// Plays on an OpenAL device what the sources of apps play. The apps don't notice. What is too loud together is turned
/// down for a moment, and what is cut short fades away within a frame: neither clips nor clicks.
class Mixer {
public:
    /// Takes the device over. An eager mixer plays on while a file is still being read, and catches up.
    Mixer(ALCdevice* device, std::vector<ALCint> attributes, bool eager);
    Mixer(const Mixer&) = delete;
    ~Mixer();

    /// To be called after each step of an app. One that wasn't stepped since then is silent.
    void Follow(App& app);
    ALCdevice* Device() const { return device_; }
    /// False once a sound card is gone.
    bool IsConnected() const;

private:
    struct Channel {
        ALuint source = 0;
        /// The source's clip is over, but its file rings out.
        double end = 0;
        bool isWanted = true;
        bool isSpared = false;
    };
    struct Ear {
        int64_t frame = -1;
        bool isPaused = false;
        std::map<uint64_t, Channel> channels;
        /// When each clip was last begun.
        std::map<std::string, double> begun;
        /// Cut short, and silent since the last step.
        std::vector<ALuint> ended;
    };
    using Files = std::map<std::string, SoundFile>;

    void Pause(Ear& ear, bool paused);
    void Play(Ear& ear, const AudioSource::Voice& voice);
    /// Ten coins that arrive together would be ten times as loud as one.
    static bool IsOneTooMany(Ear& ear, const AudioSource::Voice& voice);
    static void Silence(Ear& ear, const Channel& channel);
    void Release(Ear& ear);
    static ALint StateOf(const Channel& channel);
    /// 0: there is none, or not yet. "hit.ogg", "hit-2.ogg" and "hit-3.ogg" take turns.
    ALuint FindBuffer(const std::string& clip, uint64_t turn);
    ALuint MakeBuffer(const std::string& name, const SoundFile& file);
    template <class T>
    bool IsThere(std::future<T>& file) const;

    ALCdevice* device_;
    ALCcontext* context_;
    bool eager_;
    std::string folder_;
    std::future<Files> effects_;
    Files readEffects_;
    std::map<std::string, std::future<SoundFile>> songs_;
    std::map<std::string, ALuint> buffers_;
    std::vector<ALuint> freeSources_, started_;
    std::map<App*, Ear> ears_;
};

}

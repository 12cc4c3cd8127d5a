/*
 * Makes OpenAL sources follow the voices that each app reports. Follow matches voices to channels
 * by id: a new id gets a source and a buffer, a known one is reshaped, and a channel whose voice
 * is gone is silenced or left to ring out. Sources return to a common free list, and buffers are
 * shared by all apps, while channels are kept per app in an Ear. Sound files are read by
 * std::async, so a voice may wait some rounds for its buffer.
 */
#include "engine/speaker/Mixer.h"

#include <AL/alext.h>

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/text/Strings.h"

namespace engine {

namespace {

constexpr const char* FileEnd = ".ogg";
/// Smaller files are read at once, before anyone asks for them.
constexpr uintmax_t SongSize = 200'000;
/// Seconds by which a sound may come late and still be heard from its start, or it would lose its attack.
constexpr double Late = 0.1;
/// Metres at which a placed source is as loud as any other.
constexpr float NearBy = 22;

std::map<std::string, SoundFile> ReadEffects(const std::string& folder) {
    std::map<std::string, SoundFile> files;
    // Takes the error of a missing folder, which then gives an empty map instead of an exception.
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.path().extension() == FileEnd && entry.file_size() < SongSize)
            files.emplace(entry.path().stem(), SoundFile::Read(entry.path()));
    return files;
}

/// OpenAL's third axis points towards the listener.
std::array<float, 3> ToAl(Vec3 place) { return {place.x, place.y, -place.z}; }

// Without a camera the listener stays where it was last.
void PlaceListener() {
    auto camera = Camera::Main();
    if (!camera) return;
    const auto& place = camera->Place();
    auto ahead = ToAl(place.Forward()), above = ToAl(place.Up());
    // OpenAL wants the direction ahead first, then the one above.
    std::array<float, 6> turn{ahead[0], ahead[1], ahead[2], above[0], above[1], above[2]};
    alListenerfv(AL_POSITION, ToAl(place.Position()).data());
    alListenerfv(AL_ORIENTATION, turn.data());
}

void Shape(ALuint source, const AudioSource::Voice& voice) {
    alSourcef(source, AL_GAIN, std::clamp(voice.volume, 0.0f, 1.0f));
    alSourcef(source, AL_PITCH, std::max(voice.pitch, 0.01f));
    bool placed = voice.source->placed;
    // An unplaced source lies at zero relative to the listener, so it sounds the same wherever the
    // camera is.
    alSourcei(source, AL_SOURCE_RELATIVE, !placed);
    alSourcefv(source, AL_POSITION, ToAl(placed ? voice.source->Place().Position() : Vec3(0)).data());
}

}

Mixer::Mixer(ALCdevice* device, std::vector<ALCint> attributes, bool eager) : device_(device), eager_(eager) {
    // The 0 ends the attribute list, so the caller's attributes must come without one of their
    // own.
    attributes.insert(attributes.end(), {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0});
    context_ = alcCreateContext(device, attributes.data());
    alcMakeContextCurrent(context_);
    alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
}

Mixer::~Mixer() {
    // The context must not be current when it is destroyed, and it must be gone before the device
    // is closed.
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context_);
    alcCloseDevice(device_);
}

bool Mixer::IsConnected() const {
    // Without the extension the device counts as connected.
    ALCint isConnected = ALC_TRUE;
    if (alcIsExtensionPresent(device_, "ALC_EXT_disconnect")) alcGetIntegerv(device_, ALC_CONNECTED, 1, &isConnected);
    return isConnected;
}

void Mixer::Follow(App& app) {
    // The current context is shared by the process, so it is set again on each call.
    alcMakeContextCurrent(context_);
    app([&] {
        if (folder_.empty()) {
            folder_ = Packaged().PathOf("sounds");
            effects_ = std::async(std::launch::async, &ReadEffects, folder_);
        }
        Ear& ear = ears_[&app];
        // Ears are found by the app's address. A frame number that went back means a new app
        // there, so the old one's sources are freed before the ear starts afresh.
        if (app.clock.Frame() < ear.frame) { // another app in the same place
            for (auto& [id, channel] : ear.channels) Silence(ear, channel);
            Release(ear);
            ear = {};
        }
        // No new frame since the last call means that the app stands still, and its sounds pause
        // with it.
        bool isStill = std::exchange(ear.frame, app.clock.Frame()) == app.clock.Frame();
        if (isStill != ear.isPaused) Pause(ear, isStill);
        if (isStill) return;
        // Stops the sources that were silenced in an earlier round, whose gain has been zero since
        // then.
        Release(ear);
        PlaceListener();
        for (auto& [id, channel] : ear.channels) channel.isWanted = false;
        for (const auto& voice : AudioSource::Voices()) Play(ear, voice);
        for (auto next = ear.channels.begin(); next != ear.channels.end();) {
            // Steps on before the entry may be erased, which would make its iterator invalid.
            auto entry = next++;
            const Channel& channel = entry->second;
            // A voice that vanished at its expected end may play out its last samples; one that
            // vanished earlier was stopped and is cut off.
            bool ringsOut = app.clock.realTime >= channel.end && StateOf(channel) == AL_PLAYING;
            if (channel.isWanted || ringsOut) continue;
            Silence(ear, channel);
            ear.channels.erase(entry);
        }
        // One call starts all new and resumed sources together.
        if (!started_.empty()) alSourcePlayv(static_cast<ALsizei>(started_.size()), started_.data());
        started_.clear();
    });
}

ALint Mixer::StateOf(const Channel& channel) {
    ALint state = AL_STOPPED;
    if (channel.source) alGetSourcei(channel.source, AL_SOURCE_STATE, &state);
    return state;
}

void Mixer::Pause(Ear& ear, bool paused) {
    ear.isPaused = paused;
    for (auto& [id, channel] : ear.channels) {
        ALint state = StateOf(channel);
        if (state == AL_PLAYING && paused) alSourcePause(channel.source);
        // Resumed sources join the new ones and start with them at the end of Follow.
        if (state == AL_PAUSED && !paused) started_.push_back(channel.source);
    }
}

// Keeps the same clip from starting twice almost at once. After a start at 0, one at 0.03 is
// dropped and one at 0.06 plays; dropped ones don't move the time. Placed and looping sounds are
// exempt.
bool Mixer::IsOneTooMany(Ear& ear, const AudioSource::Voice& voice) {
    if (voice.source->placed || voice.loop) return false;
    constexpr double apart = 0.05;
    double now = Time().realTime;
    auto [begun, isFirst] = ear.begun.try_emplace(voice.clip->name, now);
    if (!isFirst && now - begun->second < apart) return true;
    begun->second = now;
    return false;
}

void Mixer::Play(Ear& ear, const AudioSource::Voice& voice) {
    auto [entry, isNew] = ear.channels.try_emplace(voice.id);
    Channel& channel = entry->second;
    // Decided once per id. The channel of a spared voice stays, so that it isn't judged again in
    // the next round.
    if (isNew) channel.isSpared = IsOneTooMany(ear, voice);
    channel.isWanted = true;
    constexpr double half = 1.0 / 120; // of a frame
    // With 2 seconds of clip, 0.5 heard and pitch 1.5, the end is 1 second from now, less the
    // small margin. A loop has no end, so it can't ring out and is cut when its voice goes.
    channel.end = voice.loop
                      ? std::numeric_limits<double>::infinity()
                      : Time().realTime + (voice.clip->length - voice.heard) / std::max(voice.pitch, 0.01f) - half;
    if (channel.isSpared) return;
    if (!channel.source) {
        ALuint buffer = FindBuffer(ToLower(voice.clip->name), voice.id);
        // No buffer yet, or no such file: the channel stays without a source and asks again in the
        // next round, with the clip further on by then.
        if (!buffer) return;
        if (freeSources_.empty()) alGenSources(1, &freeSources_.emplace_back());
        channel.source = freeSources_.back();
        freeSources_.pop_back();
        alSourcei(channel.source, AL_BUFFER, static_cast<ALint>(buffer));
        alSourcei(channel.source, AL_LOOPING, voice.loop);
        // With the factor below, a placed source has full gain up to 22 and half at 77: 22 / (22 +
        // 0.4 * 55).
        alSourcef(channel.source, AL_REFERENCE_DISTANCE, NearBy);
        alSourcef(channel.source, AL_ROLLOFF_FACTOR, 0.4f);
        double heard = voice.loop ? std::fmod(voice.heard, voice.clip->length) : voice.heard;
        // A sound whose file came late joins in the middle, in step with the app's time.
        if (heard > Late) alSourcef(channel.source, AL_SEC_OFFSET, static_cast<float>(heard));
        started_.push_back(channel.source);
    }
    Shape(channel.source, voice);
}

// The source isn't free yet: Release stops it first and then hands it back.
void Mixer::Silence(Ear& ear, const Channel& channel) {
    if (!channel.source) return;
    alSourcef(channel.source, AL_GAIN, 0);
    ear.ended.push_back(channel.source);
}

void Mixer::Release(Ear& ear) {
    for (ALuint source : ear.ended) {
        alSourceStop(source);
        // The buffer can be detached only after the stop.
        alSourcei(source, AL_BUFFER, 0);
        freeSources_.push_back(source);
    }
    ear.ended.clear();
}

template <class T>
bool Mixer::IsThere(std::future<T>& file) const {
    // An eager mixer goes on without the file and asks again later; any other blocks here until it
    // is read.
    if (!eager_) file.wait();
    return file.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

// Answers 0 while a file is being read or if there is none. Clips may have variants named clip,
// clip-2, clip-3, and the voice's id picks one in turn: with three, id 6 gives clip, 7 clip-2 and
// 8 clip-3.
ALuint Mixer::FindBuffer(const std::string& clip, uint64_t turn) {
    if (auto known = buffers_.find(clip); known != buffers_.end() && !readEffects_.contains(clip + "-2"))
        return known->second;
    // The future is valid until its result is fetched, so the effects are taken over once.
    if (effects_.valid()) {
        if (!IsThere(effects_)) return 0;
        readEffects_ = effects_.get();
    }
    uint64_t variants = 1;
    while (readEffects_.contains(fmt::format("{}-{}", clip, variants + 1))) ++variants;
    std::string name = turn % variants == 0 ? clip : fmt::format("{}-{}", clip, turn % variants + 1);
    if (auto known = buffers_.find(name); known != buffers_.end()) return known->second;
    if (auto effect = readEffects_.find(name); effect != readEffects_.end()) return MakeBuffer(name, effect->second);
    auto& song = songs_[clip];
    // What is not among the effects is read singly. The future is kept between calls, so that the
    // file isn't read again while it is awaited.
    if (!song.valid()) song = std::async(std::launch::async, &SoundFile::Read, folder_ + "/" + clip + FileEnd);
    return IsThere(song) ? MakeBuffer(clip, song.get()) : 0;
}

ALuint Mixer::MakeBuffer(const std::string& name, const SoundFile& file) {
    // The entry is made even when the file is empty; its 0 is then found as known, and the message
    // is logged once per name.
    ALuint& buffer = buffers_[name];
    if (file.samples.empty()) {
        LogLine("There is no sound file for {}.", name);
        return buffer;
    }
    alGenBuffers(1, &buffer);
    // The size is in bytes: 1000 samples of 16 bits make 2000.
    alBufferData(buffer, file.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, file.samples.data(),
                 static_cast<ALsizei>(file.samples.size() * sizeof(int16_t)), file.rate);
    return buffer;
}

}

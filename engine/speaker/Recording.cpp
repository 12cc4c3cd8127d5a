/*
 * Mixes an app's sound into memory by an OpenAL loopback device, which renders only when asked,
 * and appends it to a WAV file. Each step first lets the mixer take in the app's state, then pulls
 * as many samples as the time calls for. The head is written twice, since its sizes are known only
 * at the end.
 */
#include "engine/speaker/Recording.h"

#include <AL/alext.h>

#include <filesystem>

#include "engine/speaker/Mixer.h"

namespace engine {

namespace {

constexpr int Rate = 44100, Channels = 2, SampleSize = Channels * sizeof(int16_t);

template <class F>
F Extension(const char* name) {
    return reinterpret_cast<F>(alcGetProcAddress(nullptr, name));
}

}

Recording::Recording(const std::string& path) {
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
    file_.open(path, std::ios::binary);
    WriteHead();
    if (!file_.flush()) throw std::runtime_error(fmt::format("Can't write {}.", path));
    ALCdevice* device = Extension<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT")(nullptr);
    if (!device) throw std::runtime_error("Sounds can't be mixed here.");
    std::vector<ALCint> attributes{ALC_FREQUENCY,        Rate,          ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
                                   ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT};
    mixer_ = std::make_unique<Mixer>(device, attributes, false);
}

Recording::~Recording() {
    file_.seekp(0);
    WriteHead();
}

void Recording::Follow(App& app, double seconds) {
    static const auto render = Extension<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    mixer_->Follow(app);
    seconds_ += seconds;
    // The count comes from the total time, so that fractions of a sample aren't lost: 16 steps of
    // 1/64 s give 11025 samples, while 689 for each would give 11024.
    uint32_t count = static_cast<uint32_t>(seconds_ * Rate) - samples_;
    std::vector<int16_t> samples(count * Channels);
    render(mixer_->Device(), samples.data(), static_cast<ALCsizei>(count));
    file_.write(reinterpret_cast<const char*>(samples.data()), count * SampleSize);
    samples_ += count;
}

void Recording::WriteHead() {
    auto text = [this](const char* letters) { file_.write(letters, 4); };
    auto number = [this](uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) file_.put(static_cast<char>(value >> (8 * i)));
    };
    // The head takes 44 bytes whatever the size, so the second one covers the first exactly; 36 is
    // what follows its first 8 bytes.
    uint32_t size = samples_ * SampleSize;
    text("RIFF"), number(36 + size, 4), text("WAVE");
    text("fmt "), number(16, 4), number(1, 2), number(Channels, 2), number(Rate, 4), number(Rate * SampleSize, 4);
    number(SampleSize, 2), number(8 * sizeof(int16_t), 2);
    text("data"), number(size, 4);
}

}

#include "engine/speaker/Speaker.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/speaker/Mixer.h"

namespace engine {

namespace {

/// The system's sound libraries tell at length what they don't find.
ALCdevice* OpenQuietly() {
    int terminal = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
    dup2(nowhere, STDERR_FILENO);
    ALCdevice* device = alcOpenDevice(nullptr);
    dup2(terminal, STDERR_FILENO);
    close(nowhere);
    close(terminal);
    return device;
}

}

Speaker::Speaker() {
    Open();
    if (!mixer_) fmt::print(stderr, "There is no sound card: the game is silent.\n");
}

Speaker::~Speaker() = default;

void Speaker::Open() {
    opened_ = std::chrono::steady_clock::now();
    if (ALCdevice* device = OpenQuietly()) mixer_ = std::make_unique<Mixer>(device, std::vector<ALCint>(), true);
}

void Speaker::Play(App& app) {
    if (mixer_ && !mixer_->IsConnected()) mixer_.reset();
    if (!mixer_ && std::chrono::steady_clock::now() - opened_ > std::chrono::seconds(2)) Open();
    if (mixer_) mixer_->Follow(app);
}

}

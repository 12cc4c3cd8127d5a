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
    if (ALCdevice* device = OpenQuietly())
        mixer_ = std::make_unique<Mixer>(device, nullptr, true);
    else
        fmt::print(stderr, "There is no sound card: the game is silent.\n");
}

Speaker::~Speaker() = default;

void Speaker::Play(App& app) {
    if (mixer_) mixer_->Follow(app);
}

}

#include "engine/speaker/Speaker.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/speaker/Mixer.h"

namespace engine {

namespace {

/// The library sends ahead what the next 65 ms bring, which is late for a tap, and takes other wishes only from a file.
void AskForShortDelay() {
    constexpr std::string_view wishes = "[general]\nperiod_size = 512\nperiods = 2\n";
    static const int file = memfd_create("speaker", MFD_CLOEXEC);
    if (pwrite(file, wishes.data(), wishes.size(), 0) == static_cast<ssize_t>(wishes.size()))
        setenv("ALSOFT_CONF", fmt::format("/proc/self/fd/{}", file).c_str(), false);
}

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
    AskForShortDelay();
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

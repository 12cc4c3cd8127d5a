#pragma once

#include <fstream>
#include <memory>
#include <string>

namespace engine {

class App;
class Mixer;

/// What is heard of an app, as a WAV file. It goes by the app's time, however fast that runs, and needs no sound card.
class Recording {
public:
    /// Makes the folder; throws when the file can't be written.
    explicit Recording(const std::string& path);
    /// Completes the file.
    ~Recording();

    /// To be called after each step of the app, with its length.
    void Follow(App& app, double seconds);

private:
    void WriteHead();

    std::ofstream file_;
    std::unique_ptr<Mixer> mixer_;
    double seconds_ = 0;
    uint32_t samples_ = 0;
};

}

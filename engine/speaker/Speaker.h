#pragma once

#include <chrono>
#include <memory>

namespace engine {

class App;
class Mixer;

/// The machine's loudspeaker, which makes heard what the sources of apps play. While there is no sound card, or it was
/// unplugged, all is silent; what still plays when there is one again is heard on it.
class Speaker {
public:
    Speaker();
    ~Speaker();

    /// To be called after each step of an app. An app that wasn't stepped since the last call, as when it is paused, is
    /// silent.
    void Play(App& app);

private:
    void Open();

    std::unique_ptr<Mixer> mixer_;
    std::chrono::steady_clock::time_point opened_;
};

}

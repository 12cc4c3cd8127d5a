#pragma once

#include <memory>

namespace engine {

class App;
class Mixer;

/// The machine's loudspeaker, which makes heard what the sources of apps play. Without a sound card it is silent.
class Speaker {
public:
    Speaker();
    ~Speaker();

    /// To be called after each step of an app. An app that wasn't stepped since the last call, as when it is paused, is
    /// silent.
    void Play(App& app);

private:
    std::unique_ptr<Mixer> mixer_;
};

}

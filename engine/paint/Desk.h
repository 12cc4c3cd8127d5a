#pragma once

#include <chrono>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class App;
class Window;

/// The machine's display, on which apps lie side by side in windows shaped like phones. The apps outlive it.
class Desk {
public:
    /// Throws when there is no display.
    Desk();
    ~Desk();

    /// As high as asked for, where the display has the room.
    void Open(App& app, const std::string& title, int height = 1080);

    /// Hands each app what happened in its window; false when the player closed one.
    bool HandleEvents();
    /// Paints all apps that haven't quit.
    void Show();
    /// Keeps to 60 frames a second. Answers the seconds since the last call, but no more than a game can take in a
    /// step.
    double WaitForFrame();

    /// What was copied in any program of the display; empty without a desk.
    static std::string ReadClipboard();

private:
    struct Seat {
        App* app;
        std::unique_ptr<Window> window;
    };

    std::vector<Seat> seats_;
    std::chrono::steady_clock::time_point lastFrame_ = std::chrono::steady_clock::now(), nextFrame_ = lastFrame_;
};

}

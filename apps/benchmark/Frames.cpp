/*
 * Brings a match against a bot to its first rally and then times four kinds of work while the
 * match goes on. For each of them a Stopwatch gathers the processor's time as a sum and the
 * elapsed times one by one. A row of the table shows the mean of the former, then the median and
 * the 99th percentile of the latter.
 */
#include "apps/benchmark/Frames.h"

#include <chrono>
#include <ctime>

#include "apps/phone/Matches.h"
#include "apps/phone/Phone.h"
#include "engine/paint/Capture.h"
#include "engine/paint/Desk.h"
#include "engine/paint/ScreenFaults.h"

using namespace engine;

namespace {

/// The processor's time is that of all threads: without a graphics chip, the driver fills pixels on several.
class Stopwatch {
public:
    void Time(const std::function<void()>& work) {
        auto began = std::chrono::steady_clock::now();
        std::clock_t before = std::clock();
        work();
        cpu_ += static_cast<double>(std::clock() - before) * 1000 / CLOCKS_PER_SEC;
        waits_.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count());
    }

    // Sorts the times in place and needs at least one. Of 300 times the last column shows index
    // 297; of 60 it is index 59, which is simply the longest.
    void Print(const char* what) {
        std::ranges::sort(waits_);
        fmt::print("{:9.2f} {:9.2f} {:9.2f}  {}\n", cpu_ / static_cast<double>(waits_.size()),
                   waits_[waits_.size() / 2], waits_[waits_.size() * 99 / 100], what);
    }

private:
    double cpu_ = 0;
    std::vector<double> waits_;
};

}

void MeasureFrames() {
    Phone phone({.tells = false, .match = [] { return AgainstBot(2); }});
    auto step = [&] { phone.Step(1.0 / 60); };
    for (int i = 0; i < 20 * 60; ++i) step(); // until the first rally
    // Before each timed piece of work the match advances by a step that isn't timed, so the work
    // meets a new picture each time. For the game's step itself this means two steps a round, of
    // which one counts.
    auto measure = [&](const char* what, int frames, const std::function<void()>& work) {
        Stopwatch watch;
        for (int i = 0; i < frames; ++i) {
            step();
            phone.GetApp()([&] { watch.Time(work); });
        }
        watch.Print(what);
    };

    fmt::print("Milliseconds\n{:>9} {:>9} {:>9}\n", "processor", "median", "99 %");
    measure("the game's step", 300, step);
    measure("Capture at 540 x 1080", 60, [] { Capture(540, 1080); });
    measure("FindScreenFaults", 60, FindScreenFaults);
    // Has to come before the window is opened, as SDL looks at this setting when it creates a
    // renderer.
    setenv("SDL_RENDER_VSYNC", "0", 1); // or the waiting for the display is measured
    Desk desk;
    desk.Open(phone.GetApp(), "Benchmark");
    measure("a frame in a window of 540 x 1080", 600, [&] {
        desk.HandleEvents();
        desk.Show();
    });
}

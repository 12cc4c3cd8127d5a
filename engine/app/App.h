#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <thread>
#include <type_traits>

#include "engine/app/Clock.h"
#include "engine/app/ErrorLog.h"
#include "engine/app/Jobs.h"
#include "engine/app/Random.h"

namespace engine {

class Routines;
class World;
namespace detail {
class Globals;
}

/// The engine's parts that take their turn in every frame, in the order of `App::Step`.
enum class Phase { Input, Network, Physics, Tweens, Animation, Layout, Count };

/// One running phone or server: its scenes, time, chance and everything the game keeps in `Global`s. Several can
/// live in one process and share nothing. All that is inside speaks to the current one; from outside, say
/// `phone([&] { ... })`.
class App {
public:
    App();
    App(const App&) = delete;
    ~App();

    /// Throws when this thread works for no app.
    static App& Current();
    static App* Find();

    /// Runs the work inside this app.
    template <class F>
    decltype(auto) operator()(F&& work) {
        Inside inside(*this);
        return work();
    }

    /// One frame that lasts so many seconds.
    void Step(double seconds);
    /// Frames against the wall clock until `Quit`.
    void Run(double framesPerSecond = 60);
    /// The frame that is under way is finished.
    void Quit() { quitting_ = true; }
    bool Quitting() const { return quitting_; }
    /// Its scenes and globals are being taken down.
    bool Closing() const { return closed_; }

    /// The device sends the app to the background or brings it back.
    void Pause(bool paused);
    void Focus(bool focused);

    /// A thread that works for this app. It may use Globals made for it, copy references and post jobs.
    std::jthread StartThread(std::function<void(std::stop_token)> work);

    /// Gives a part of the engine its turn in every frame.
    void EachFrame(Phase phase, std::function<void()> turn);

    Clock clock;
    Jobs jobs;
    ErrorLog log;
    std::unique_ptr<Random> random;

    detail::Globals& Globals() { return *globals_; }
    World& Scene() { return *world_; }
    Routines& Persistent() { return *routines_; }

protected:
    /// Makes it this thread's current app and answers the previous one.
    static App* Enter(App* app);
    /// Ends the scenes, then the globals. The destructor does this if it hasn't been done.
    void Close();

private:
    struct Inside {
        explicit Inside(App& app) : previous(Enter(&app)) {}
        ~Inside() { Enter(previous); }
        App* previous;
    };

    void TakeTurns(Phase phase);

    std::unique_ptr<detail::Globals> globals_;
    std::unique_ptr<Routines> routines_;
    std::unique_ptr<World> world_;
    std::deque<std::function<void()>> turns_[static_cast<int>(Phase::Count)];
    bool quitting_ = false;
    bool closed_ = false;
};

}

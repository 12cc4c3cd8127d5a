/*
 * Holds an app together from construction through its frames to its end. Step, Pause, Focus, Close
 * and the threads from StartThread make the app current on their thread and restore the previous
 * one on leaving, so code they call finds its clock, jobs and globals without being handed them.
 * Step alternates the stages of the world and the routines with the turns that engine parts
 * registered through EachFrame.
 */
#include "engine/app/App.h"

#include <stdexcept>

#include "engine/app/Globals.h"
#include "engine/device/Device.h"
#include "engine/object/ObjectSlot.h"
#include "engine/routine/Routines.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

// Each thread has its own, so a new thread works for no app until it enters one.
constinit thread_local App* current = nullptr;
constexpr int closingRounds = 3;

}

// Answers the previous app so that Inside can put it back, which lets calls into apps nest.
App* App::Enter(App* app) { return std::exchange(current, app); }

App* App::Find() { return current; }

App& App::Current() {
    if (!current) throw std::logic_error("this needs a running app");
    return *current;
}

App::App() : random(std::make_unique<SeededRandom>(std::random_device()())), globals_(new detail::Globals) {
    clock.utc = std::chrono::time_point_cast<std::chrono::microseconds>(std::chrono::system_clock::now());
    // The parts below are built with this app as the current one, so their constructors can
    // already reach it.
    Inside inside(*this);
    routines_ = std::make_unique<Routines>();
    world_ = std::make_unique<World>();
}

App::~App() { Close(); }

void App::Close() {
    // Set before anything ends: Closing() is true throughout, and a second call, such as the
    // destructor's, does nothing.
    if (std::exchange(closed_, true)) return;
    Inside inside(*this);
    world_->Quit();
    // Whatever ends may ask for the app once more, and so make objects, globals or jobs: an answer that was still on
    // its way becomes a job when the web client ends.
    for (int round = 0; round < closingRounds; ++round) {
        routines_->StopAll();
        world_->Clear();
        std::unique_lock lock(jobs.mutex_);
        // Jobs that haven't run are dropped, not run. They are moved out under the lock but
        // destroyed after it, as their destruction may post new jobs.
        auto unrun = std::exchange(jobs.waiting_, {});
        lock.unlock();
        unrun.clear();
        globals_->Clear();
    }
}

/// The order of a frame. Code relies on it: see docs/engine.md.
void App::Step(double seconds) {
    Inside inside(*this);
    // Comes first, so that all stages of the frame see the new time.
    clock.Advance(seconds);
    TakeTurns(Phase::Input);
    jobs.Run();
    TakeTurns(Phase::Network);
    world_->StartNew();
    // Runs as often as game time allows: a first frame of 0.05 seconds holds the steps at 0.02 and
    // 0.04, and the rest counts towards the next frame.
    while (clock.BeginFixedStep()) {
        world_->FixedStep();
        TakeTurns(Phase::Physics);
        clock.EndFixedStep();
    }
    world_->Frame();
    TakeTurns(Phase::Tweens);
    routines_->Frame();
    TakeTurns(Phase::Animation);
    world_->LateFrame();
    TakeTurns(Phase::Layout);
    world_->RectChanges();
    routines_->EndOfFrame();
    world_->EndFrame();
}

void App::Run(double framesPerSecond) {
    auto frame = std::chrono::duration<double>(1 / framesPerSecond);
    auto last = std::chrono::steady_clock::now();
    while (!quitting_) {
        // Measured from the previous frame's start. A late frame makes for one longer Step, not
        // for several to catch up.
        std::this_thread::sleep_until(last + frame);
        auto now = std::chrono::steady_clock::now();
        Step(std::chrono::duration<double>(now - last).count());
        last = now;
    }
}

void App::Pause(bool paused) {
    Inside inside(*this);
    // Before the Save below, so that what the game stores on being paused is included.
    world_->Pause(paused);
    // A phone may end a paused app without a word.
    if (paused) Device::Current->Save();
}

void App::Focus(bool focused) {
    Inside inside(*this);
    world_->Focus(focused);
}

std::jthread App::StartThread(std::function<void(std::stop_token)> work) {
    // The thread keeps a bare `this`, so the app must outlive it. Without Guarded, an exception
    // from the work would end the process.
    return std::jthread([this, work = std::move(work)](std::stop_token stop) {
        Inside inside(*this);
        detail::isWorkerThread = true;
        Guarded("thread", [&] { work(stop); });
    });
}

// Turns aren't taken out again, so what one captures must stay valid as long as frames run.
void App::EachFrame(Phase phase, std::function<void()> turn) {
    turns_[static_cast<int>(phase)].push_back(std::move(turn));
}

void App::TakeTurns(Phase phase) {
    auto& turns = turns_[static_cast<int>(phase)];
    // By index and in a deque, so a turn may register another: the running function stays in
    // place, and the new one still gets its turn in this pass.
    for (size_t i = 0; i < turns.size(); ++i) Guarded("frame", turns[i]);
}

}

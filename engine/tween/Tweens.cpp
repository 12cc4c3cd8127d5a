/*
 * Keeps the list of running tweens and, once a frame, advances them by the game or real time
 * passed since the last frame. Ended ones are then dropped and released; steps are dropped too, as
 * their sequence moves them.
 */
#include "engine/tween/Tweens.h"

#include "engine/app/App.h"
#include "engine/tween/TweenRun.h"

namespace engine::detail {

Tweens::Tweens() : gameTime_(Time().GameTime()), realTime_(Time().realTime) {
    App::Current().EachFrame(Phase::Tweens, [this] { Frame(); });
}

std::shared_ptr<TweenRun> Tweens::Launch(std::unique_ptr<Motion> motion, double seconds, Ease ease) {
    std::function<float(float)> eased;
    // Linear leaves the function empty, which the run takes as even.
    if (ease != Ease::Linear) eased = [ease](float part) { return Eased(ease, part); };
    auto run = std::make_shared<TweenRun>(std::move(motion), seconds, std::move(eased));
    Running->runs_.push_back(run);
    return run;
}

void Tweens::ForEach(const std::function<void(TweenRun&)>& work) {
    // A copy, because the work may launch tweens and so change `runs_` during the loop.
    auto runs = runs_;
    for (auto& run : runs)
        if (!run->Ended() && !run->isStep) work(*run);
}

void Tweens::Frame() {
    const Clock& clock = Time();
    double game = clock.GameTime() - std::exchange(gameTime_, clock.GameTime());
    double real = std::max(clock.realTime - std::exchange(realTime_, clock.realTime), 0.0);
    ForEach([&](TweenRun& run) {
        double passed = run.unscaled ? real : game;
        // A tween made in this frame still advances, by 0, so without a delay it shows its start
        // value at once.
        run.Advance(run.madeIn == clock.Frame() ? 0 : passed);
    });

    std::vector<std::shared_ptr<TweenRun>> ended;
    std::erase_if(runs_, [&](auto& run) {
        if (run->Ended()) ended.push_back(run);
        return run->Ended() || run->isStep;
    });
    // Released only after the list is settled, since destroying captured objects may run code that
    // uses it.
    for (auto& run : ended) run->Release();
}

}

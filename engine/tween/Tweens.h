#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/app/Global.h"
#include "engine/tween/Ease.h"

namespace engine::detail {

class Motion;
class TweenRun;

/// All tweens that run in one app, in the order in which they were made.
class Tweens {
public:
    static inline Global<Tweens> Running;

    Tweens();
    /// A new one in the current app.
    static std::shared_ptr<TweenRun> Launch(std::unique_ptr<Motion> motion, double seconds, Ease ease = Ease::Linear);
    /// Those that run now and are no steps, each once, whatever the work does to others.
    void ForEach(const std::function<void(TweenRun&)>& work);

private:
    void Frame();

    std::vector<std::shared_ptr<TweenRun>> runs_;
    double gameTime_;
    double realTime_;
};

}

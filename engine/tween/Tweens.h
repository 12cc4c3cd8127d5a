#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/app/Global.h"

namespace engine::detail {

class TweenRun;

/// All tweens that run in one app, in the order in which they were made.
class Tweens {
public:
    static inline Global<Tweens> Running;

    Tweens();
    void Add(std::shared_ptr<TweenRun> run) { runs_.push_back(std::move(run)); }
    /// Those that run now and are no steps, each once, whatever the work does to others.
    void ForEach(const std::function<void(TweenRun&)>& work);

private:
    void Frame();

    std::vector<std::shared_ptr<TweenRun>> runs_;
    double gameTime_;
    double realTime_;
};

}

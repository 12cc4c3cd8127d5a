#pragma once

#include <memory>
#include <vector>

#include "engine/tween/Motion.h"

namespace engine::detail {

class TweenRun;

/// Moves the steps of a sequence to their places in its time.
class StepsMotion : public Motion {
public:
    ~StepsMotion() override;
    void Apply(double progress) override;
    void Rewind() override;
    void End(bool silently) override;

    void Place(double at, std::shared_ptr<TweenRun> step);
    /// The end of the last step or wait.
    double length = 0;
    /// Where the latest step was placed.
    double latest = 0;

private:
    struct Step {
        double at;
        std::shared_ptr<TweenRun> run;
    };
    void Forwards(double time);
    void Backwards(double time);

    /// In order of time, then of adding.
    std::vector<Step> steps_;
    double time_ = 0;
    bool ended_ = false;
};

}

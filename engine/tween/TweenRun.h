#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/tween/Motion.h"
#include "engine/tween/TweenKey.h"

namespace engine::detail {

/// One tween at work, by itself or as a step of a sequence. `seconds` is the length of one pass.
class TweenRun : public std::enable_shared_from_this<TweenRun> {
public:
    enum class Moment { Start, Update, StepComplete, Complete, Kill, Count };

    TweenRun(std::unique_ptr<Motion> motion, double seconds, std::function<float(float)> ease);
    ~TweenRun();

    std::unique_ptr<Motion> motion;
    double seconds;
    double delay = 0;
    /// Negative: endless.
    int passes = 1;
    bool backAndForth = false;
    bool unscaled = false;
    bool paused = false;
    /// Moved by its sequence.
    bool isStep = false;
    /// Null: even.
    std::function<float(float)> ease;
    /// It ends with this object.
    TweenKey target;
    TweenKey id;
    /// The frame in which it was made; its time begins after that one.
    int64_t madeIn;

    bool IsFoundBy(const TweenKey& key) const { return target == key || id == key; }
    void On(Moment moment, std::function<void()> callback);
    /// All passes, without the delay.
    double Length() const;
    bool Ended() const { return ended_; }

    void Advance(double passed);
    /// To this time after the delay, forwards or back. A step's way to be moved; it doesn't end there.
    void Seek(double time);
    /// To before the start, for another pass of the sequence.
    void Rewind();
    /// Jumps to the end; endless ones just stop.
    void Complete();
    /// Silently: nobody is told.
    void End(bool silently = false);
    /// Lets go of what an ended tween has captured.
    void Release();

private:
    void Call(Moment moment);
    bool Try(const std::function<void()>& work);
    void Apply(double part);
    void FinishPasses(int before);
    void Finish();

    std::vector<std::function<void()>> callbacks_[static_cast<int>(Moment::Count)];
    double waited_ = 0;
    /// Negative before the start.
    double time_ = -1;
    int pass_ = 0;
    bool begun_ = false;
    bool completed_ = false;
    bool ended_ = false;
};

}

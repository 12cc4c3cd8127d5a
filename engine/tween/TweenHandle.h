#pragma once

#include <functional>
#include <memory>

#include "engine/routine/Waits.h"
#include "engine/tween/Ease.h"
#include "engine/tween/TweenKey.h"

namespace engine {

class Curve;
namespace detail {
class TweenRun;
}

/// A tween that was made; it runs whether or not this is kept. All calls are harmless on an empty handle and after the
/// end. A copied object has no part in the original's tweens.
///
///     Tween::Fade(group, 0, 0.2).Delay(1).Ease(Ease::InSine).OnComplete(WhileAlive(this, [this] { Close(); }));
///     co_await Tween::Scale(card, 1.2f, 0.3);
class TweenHandle {
public:
    static constexpr int Endless = -1;

    TweenHandle() = default;
    explicit TweenHandle(std::shared_ptr<detail::TweenRun> run) : run_(std::move(run)) {}
    TweenHandle(const TweenHandle& other);
    TweenHandle(TweenHandle&&) = default;
    TweenHandle& operator=(const TweenHandle&) = default;
    TweenHandle& operator=(TweenHandle&&) = default;

    // How it runs. Say this before its first frame.

    /// Waits before it begins; only then does it read where it starts.
    TweenHandle Delay(double seconds) const;
    /// Quadratic out when nothing is said; sequences run evenly.
    TweenHandle Ease(enum Ease ease) const;
    /// A curve from time 0 to 1 that may also end elsewhere than at 1.
    TweenHandle Ease(const Curve& curve) const;
    /// So many passes, each from the start.
    TweenHandle Loop(int passes = Endless) const;
    /// So many passes, every second one backwards.
    TweenHandle BackAndForth(int passes = Endless) const;
    /// In real time, whatever the time scale.
    TweenHandle Unscaled() const;
    /// Whole numbers only.
    TweenHandle Snap() const;
    /// Found by this object, and ends with it.
    TweenHandle Target(const TweenKey& target) const;
    /// Found by this too.
    TweenHandle Id(const TweenKey& id) const;

    // Whom it tells. Several callbacks are called in the order of adding.

    TweenHandle OnStart(std::function<void()> callback) const;
    TweenHandle OnUpdate(std::function<void()> callback) const;
    /// After each pass.
    TweenHandle OnStepComplete(std::function<void()> callback) const;
    TweenHandle OnComplete(std::function<void()> callback) const;
    /// At the end in any case, completed or killed; not when the target is gone.
    TweenHandle OnKill(std::function<void()> callback) const;

    // What may happen to it.

    /// Stops where it is.
    void Kill() const;
    /// Jumps to the end; the callbacks run inside the call. An endless one just stops.
    void Complete() const;
    void Pause() const;
    void Resume() const;
    /// Not at its end yet; also while it waits or is paused.
    bool Active() const;
    explicit operator bool() const { return Active(); }

protected:
    friend class TweenSequence;
    std::shared_ptr<detail::TweenRun> run_;
};

/// `co_await tween`: to its end, whichever that is; an empty handle counts as ended.
struct TweenWait : detail::ConditionWait<std::function<bool()>> {
    explicit TweenWait(const TweenHandle& tween);
    bool await_ready() const { return ready; }
    bool ready;
};
inline TweenWait operator co_await(const TweenHandle& tween) { return TweenWait(tween); }

}

#pragma once

#include "engine/tween/TweenHandle.h"

namespace engine {

/// Tweens one after another and side by side, played as one. Its steps belong to it: they are paused, killed and found
/// only together. When a step's target is gone the others go on. Say the steps first, then how the whole runs.
///
///     Tween::Sequence()
///         .Append(Tween::Scale(card, 1.2f, 0.2))
///         .Join(Tween::Fade(glow, 1, 0.2))
///         .Wait(0.5)
///         .Call([this] { Sound::Play("woosh"); })
///         .Loop();
class TweenSequence : public TweenHandle {
public:
    TweenSequence() = default;
    explicit TweenSequence(std::shared_ptr<detail::TweenRun> run) : TweenHandle(std::move(run)) {}

    /// After everything so far.
    TweenSequence Append(const TweenHandle& step) const;
    /// Together with the previous step.
    TweenSequence Join(const TweenHandle& step) const;
    /// So many seconds after the start.
    TweenSequence Insert(double at, const TweenHandle& step) const;
    TweenSequence Wait(double seconds) const;
    /// After everything so far. Callbacks are skipped when the sequence runs backwards.
    TweenSequence Call(std::function<void()> callback) const;
    TweenSequence CallAt(double at, std::function<void()> callback) const;

private:
    TweenSequence Place(double at, const std::shared_ptr<detail::TweenRun>& step) const;
};

}

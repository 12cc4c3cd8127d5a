#pragma once

#include "engine/tween/TweenHandle.h"

namespace engine {

/// Tweens one after another and side by side, played as one. Its steps belong to it: they are paused, killed and found
/// only together. When a step's target is gone the others go on. Say the steps first, then how the whole runs.
///
///     TweenSequence()
///         .Append(Tween::Scale(card, 1.2f, 0.2))
///         .Join(Tween::Fade(glow, 1, 0.2))
///         .AppendInterval(0.5)
///         .AppendCall(WhileAlive(this, [this] { Shine(); }))
///         .Loop();
class TweenSequence : public TweenHandle {
public:
    /// Plays from the next tween turn on, unless it is paused. Keep it in a TweenHandle.
    TweenSequence();

    /// After everything so far.
    TweenSequence Append(const TweenHandle& step) const;
    /// Together with the previous step.
    TweenSequence Join(const TweenHandle& step) const;
    /// So many seconds after the start.
    TweenSequence Insert(double at, const TweenHandle& step) const;
    TweenSequence AppendInterval(double seconds) const;
    /// After everything so far. Callbacks are skipped when the sequence runs backwards.
    TweenSequence AppendCall(std::function<void()> callback) const;
    TweenSequence InsertCall(double at, std::function<void()> callback) const;

private:
    TweenSequence Place(double at, const std::shared_ptr<detail::TweenRun>& step) const;
};

}

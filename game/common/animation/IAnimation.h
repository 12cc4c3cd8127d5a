#pragma once

namespace common {

/// A small animation that `AnimationHandler` drives.
class IAnimation {
public:
    virtual ~IAnimation() = default;
    /// From its current state.
    virtual void Play() = 0;
    /// Back to the start state.
    virtual void Rewind() = 0;
};

}

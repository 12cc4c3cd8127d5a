#pragma once

#include <vector>

#include "engine/object/Ref.h"

namespace engine {

class Collider;

/// Which colliders touch one another, from one fixed step to the next.
class Touches {
public:
    /// They touch in this step. True when they didn't in the last one.
    bool Add(Collider& one, Collider& other);

    struct Pair {
        Ref<Collider> one, other;
        bool now;
    };
    /// Takes out one that has ended; false when there is none left. After that the next step begins.
    bool TakeEnded(Pair& pair);

private:
    std::vector<Pair> pairs_;
};

}

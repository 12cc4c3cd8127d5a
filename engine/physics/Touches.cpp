/*
 * Remembers touching pairs between steps, whichever collider is named first. A step adds all its
 * touches, then calls `TakeEnded` until it returns false; only that last call clears the marks for
 * the next step.
 */
#include "engine/physics/Touches.h"

#include "engine/physics/Collider.h"

namespace engine {

bool Touches::Add(Collider& one, Collider& other) {
    for (Pair& pair : pairs_) {
        bool same = (pair.one == &one && pair.other == &other) || (pair.one == &other && pair.other == &one);
        if (!same) continue;
        pair.now = true;
        return false;
    }
    pairs_.push_back({&one, &other, true});
    return true;
}

bool Touches::TakeEnded(Pair& ended) {
    for (auto pair = pairs_.begin(); pair != pairs_.end(); ++pair) {
        if (pair->now) continue;
        ended = *pair;
        pairs_.erase(pair);
        return true;
    }
    for (Pair& pair : pairs_) pair.now = false;
    return false;
}

}

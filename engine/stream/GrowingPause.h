#pragma once

#include <algorithm>
#include <utility>

namespace engine {

/// How long to wait before trying again: not at all, then 1, 2, 4 and at most 30 seconds.
class GrowingPause {
public:
    double Next() { return std::exchange(next_, std::clamp(next_ * 2, 1.0, 30.0)); }
    void Reset() { next_ = 0; }

private:
    double next_ = 0;
};

}

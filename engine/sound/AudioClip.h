#pragma once

#include <string>

namespace engine {

/// A recorded sound.
struct AudioClip {
    std::string name;
    /// Seconds.
    float length = 1;
};

}

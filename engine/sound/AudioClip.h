#pragma once

#include <string>

#include "engine/data/Record.h"

namespace engine {

/// A recorded sound.
struct AudioClip {
    std::string name;
    /// Seconds.
    float length = 1;
};
RECORD(AudioClip, name, length)

}

#pragma once

#include "engine/app/Global.h"
#include "engine/math/Color.h"

namespace engine {

/// What holds for everything that the app shows.
class GraphicsSettings {
public:
    /// 0 shows the least detail, 5 the most.
    int qualityLevel = 5;
    /// Frames a second; below 1 the device decides.
    int targetFrameRate = -1;
    Color fogColor{0.5f, 0.5f, 0.5f, 1};

    static inline Global<GraphicsSettings> Current;
};

}

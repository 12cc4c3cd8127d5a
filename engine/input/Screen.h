#pragma once

#include <optional>

#include "engine/app/Global.h"
#include "engine/math/Area.h"

namespace engine {

enum class Orientation {
    Unknown,
    Portrait,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
    FaceUp,
    FaceDown,
};

/// The phone's screen, in pixels with y up. Whoever stands for the device sets these fields; canvases follow.
class Screen {
public:
    int width = 1080;
    int height = 2160;
    float dpi = 420;
    /// The part that no notch or rounded corner covers; the whole screen when it isn't set.
    std::optional<Area> safeArea;
    /// How the picture stands on the screen.
    Orientation orientation = Orientation::Portrait;
    /// How the device is held.
    Orientation device = Orientation::Portrait;
    bool neverSleeps = false;
    /// The part of the height that the on-screen keyboard covers, 0..1.
    float keyboardHeight = 0;

    Vec2 Size() const { return {width, height}; }
    Area SafeArea() const {
        return safeArea.value_or(Area{0, 0, static_cast<float>(width), static_cast<float>(height)});
    }

    static inline Global<Screen> Current;
};

}

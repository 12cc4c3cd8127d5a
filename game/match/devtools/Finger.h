#pragma once

#include "engine/math/Math.h"
#include "engine/routine/Routine.h"

namespace match {

/// A finger on the screen, for those that play by themselves.
class Finger {
public:
    static engine::Routine Tap(engine::Vec2 point);
    /// In so many seconds of game time.
    static engine::Routine Swipe(engine::Vec2 from, engine::Vec2 to, float seconds);
};

}

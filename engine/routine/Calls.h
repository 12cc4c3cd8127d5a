#pragma once
// Routines that only call something. They end like any other: with their component, or through their handle.
//
//     StartRoutine(hiding_, CallAfter(2, [this] { Hide(); }));

#include <functional>

#include "engine/routine/Routine.h"

namespace engine {

/// In game time.
Routine CallAfter(double seconds, std::function<void()> call);
/// The first time after `first` seconds. It keeps its beat however long the frames are, but calls at most once in each.
Routine CallEvery(double seconds, std::function<void()> call, double first);
inline Routine CallEvery(double seconds, std::function<void()> call) {
    return CallEvery(seconds, std::move(call), seconds);
}

}

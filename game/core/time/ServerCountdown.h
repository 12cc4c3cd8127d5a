#pragma once
// Counting down to a moment on the server's clock, given in Unix seconds.

#include <cstdint>
#include <functional>

#include "engine/routine/Routine.h"
#include "game/Namespaces.h"

namespace core {

/// Never below 0.
int SecondsUntil(int64_t end);

/// Tells the seconds that are left, at once and then every `step` seconds, and at last 0; then calls `onEnd`. It asks
/// the clock each time, so a pause of the app doesn't put it behind. Both callbacks may be null.
///
///     StartRoutine(countdown_, CountDownTo(offer.end, [this](int left) { Show(left); }, [this] { Close(); }));
Routine CountDownTo(int64_t end, std::function<void(int left)> onTick, std::function<void()> onEnd = nullptr,
                    int step = 1);

}

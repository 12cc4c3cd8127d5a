#pragma once

#include <functional>

#include "engine/routine/Routine.h"
#include "game/Namespaces.h"

namespace rewards {

constexpr const char* ApologyTitle = "Oops...";
constexpr const char* ApologyText =
    "It’s taking longer than expected to get your rewards. Don’t worry, they’ll be delivered to your account soon!";

/// Something that the server pushes, and what depends on it.
struct AwaitedPush {
    std::function<bool()> hasArrived;
    double seconds = 10;
    bool showsLoader = true;
    /// Before the apology; may be empty.
    std::function<void()> onLate;
    /// Exactly once: also when the routine is stopped, or the apology can't be shown or is closed by something else.
    std::function<void(bool arrived)> onEnd;
};

/// Ends at once if it is there. Otherwise it waits the whole time, looks again, and apologises if it is still missing.
Routine WaitForPush(AwaitedPush push);

}

#pragma once

#include <chrono>

namespace engine {

/// From now on the current app's device clock is the machine's in each frame. Frames alone don't count the time that
/// the machine sleeps.
void FollowSystemClock();

/// How far the machine's local time lies ahead of UTC at this moment.
std::chrono::minutes SystemZone();

}

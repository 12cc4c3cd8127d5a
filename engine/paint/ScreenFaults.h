#pragma once

#include <string>
#include <vector>

namespace engine {

/// What a player would notice on the canvases of this moment, as sentences: texts that lie on one another, leave the
/// screen, its safe area or their button, or can't be told from what is behind them, and controls that are too small
/// or that a finger can't reach. What lies under a shade or a page over the whole screen doesn't count.
std::vector<std::string> FindScreenFaults();

}

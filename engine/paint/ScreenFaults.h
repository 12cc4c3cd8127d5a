#pragma once

#include <string>
#include <vector>

namespace engine {

/// What a player would notice on the canvases of this moment: texts that lie on one another, leave the screen or their
/// button, or can't be told from what is behind them, and controls that a finger can't reach.
std::vector<std::string> FindScreenFaults();

}

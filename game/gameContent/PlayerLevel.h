#pragma once

#include <optional>

namespace gameContent {

/// None before the first record of the player's experience.
inline std::optional<int> PlayerLevel() { return std::nullopt; }

}

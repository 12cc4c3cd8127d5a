#pragma once

#include <optional>

#include "game/wallet_and_xp/XP.h"

namespace gameContent {

/// None before the first record of the player's experience.
inline std::optional<int> PlayerLevel() {
    const auto& xp = wallet_and_xp::XP::Instance()->Get();
    return xp ? std::optional(xp->level) : std::nullopt;
}

}

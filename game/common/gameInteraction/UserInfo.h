#pragma once

#include <cstdint>
#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace gameInteraction {

/// One player of a match.
struct UserInfo {
    std::string userId;
    std::string userName;
    Text profileUrl;
    /// Seat in the match, from 0.
    int32_t position = 0;
    /// Of a bot; 0 for a person.
    int32_t gameLevel = 0;
    int32_t abandonGameLevel = 0;
    /// In the game's own service.
    std::string gameUserId;

    bool IsBot() const { return gameLevel > 0; }
};
RECORD(UserInfo, userId, userName, profileUrl, position, gameLevel, abandonGameLevel, gameUserId, IsBot)

}

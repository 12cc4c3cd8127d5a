#pragma once

#include <string>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace gameInteraction {

/// One player of a match.
struct UserInfo {
    std::string userId;
    std::string userName;
    engine::Text profileUrl;
    /// The seat, from 0.
    int position = 0;
    /// Above 0 for bots.
    int gameLevel = 0;
    int abandonGameLevel = 0;
    /// The player's id in the game's own service.
    std::string gameUserId;

    bool IsBot() const { return gameLevel > 0; }
};
RECORD(UserInfo, userId, userName, profileUrl, position, gameLevel, abandonGameLevel, gameUserId, IsBot)

}

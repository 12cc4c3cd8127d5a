#pragma once

#include "engine/data/Record.h"
#include "game/battle/gameplay/data/IGameSessionMessage.h"

namespace battle {

/// How far a player is from the match server.
struct PingUpdate : IGameSessionMessage {
    /// Milliseconds.
    int32_t pingValue = 0;

    std::string GetJsonString() const override;
};
RECORD(PingUpdate, gameSessionId, userId, command, pingValue)

inline std::string PingUpdate::GetJsonString() const { return WriteJson(*this); }

}

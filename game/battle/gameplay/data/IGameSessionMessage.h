#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/messaging/ILSMessage.h"

namespace battle {

ENUM(GPSessionCommandType, GAME_READY, SCORE_CHANGE, GAME_EVENT, GAME_END, GAME_READY_TIMEOUT, USER_ABANDONED,
     EXP_SCORE, SET_CUSTOM_DATA, PING_UPDATE)

/// What every message of a phone to its running match says.
struct IGameSessionMessage : messaging::ILSMessage {
    Text gameSessionId;
    /// The name of a `GPSessionCommandType`.
    Text command;
    /// Whom it is about: the player, or a bot that his phone plays.
    Text userId;

    std::string GetCommand() const override { return command; }
    std::string GetUserId() const override { return userId; }
};

}

/*
 * Holds the first message of a phone to its running match and writes it as JSON. The sender fills
 * in all but the command.
 */
#pragma once

#include "engine/data/Record.h"
#include "game/battle/flow/PvpUserEntryInfo.h"
#include "game/battle/gameplay/data/IGameSessionMessage.h"

namespace battle {

/// The game is loaded, and the player waits for the start.
struct PlayerReadyUpdate : IGameSessionMessage {
    // The base keeps the command as text, so the enum's name is stored: "GAME_READY".
    PlayerReadyUpdate() { command = EnumName(GPSessionCommandType::GAME_READY); }

    int32_t battleId = 0;
    Text gameId;
    /// Player counts.
    std::vector<int32_t> playerPreference;
    /// Seconds.
    int32_t disconnectionBufferTime = 0;
    Text appVersion = "";
    Text platform;
    PvpUserEntryInfo pvpUserEntryInfo;
    int32_t level = 0;

    std::string GetJsonString() const override;
};
// Lists the inherited fields too; a new field has to be added here to reach the JSON.
RECORD(PlayerReadyUpdate, gameSessionId, command, userId, battleId, gameId, playerPreference, disconnectionBufferTime,
       appVersion, platform, pvpUserEntryInfo, level)

inline std::string PlayerReadyUpdate::GetJsonString() const { return WriteJson(*this); }

}

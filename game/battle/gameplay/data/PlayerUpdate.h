#pragma once

#include "engine/data/Record.h"
#include "game/battle/gameplay/data/GamePlayUpdate.h"
#include "game/battle/gameplay/data/IGameSessionMessage.h"

namespace battle {

/// Every message to the running match but the first: scores, events and the end.
struct PlayerUpdate : IGameSessionMessage {
    int32_t score = 0;
    PlayerStats gamePlayStats;
    AdaptiveBotIds roundWiseAdaptiveBotConfig;
    Text gamePlayEventData;
    std::optional<bool> canPlayerWinAfterAbandon;
    /// What a bot is expected to reach, and when.
    std::optional<int32_t> expScore, expTime;
    /// A little above and below the score.
    int32_t nearWin = 0, nearLoss = 0;
    bool updateTrueSkill = true;
    /// With the player's own end, and by his court: his points alone don't tell it when the opponent has given up.
    bool hasWon = false;

    std::string GetJsonString() const override;
};
RECORD(PlayerUpdate, gameSessionId, command, userId, score, gamePlayStats, roundWiseAdaptiveBotConfig,
       gamePlayEventData, canPlayerWinAfterAbandon, expScore, expTime, nearWin, nearLoss, updateTrueSkill, hasWon)

inline std::string PlayerUpdate::GetJsonString() const { return WriteJson(*this); }

}

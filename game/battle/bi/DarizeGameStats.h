#pragma once

#include <cstdint>
#include <string>

#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace battle {

class BattleSession;

/// Reports what happened inside the match that has just ended: its rounds, the player's shots and his connection.
class DarizeGameStats {
public:
    void SetDarizeGameMetrics(const BattleSession& session, int32_t userScore) const;
    void SendWinQualifitionEvent(const std::string& eventName, const Text& actionType, const Text& eventId,
                                 const Text& requestId, const Text& instanceId, int32_t userScore) const;
    /// "-1" when it can't be had.
    static std::string GetUsedActiveGearJson();
};

}

#pragma once

#include "game/battle/ping/PingUtility.h"
#include "game/bi/BiEvent.h"

namespace splash {

/// Tells analytics that no region of game servers is near enough.
class PingBiEvent : public BiEvent {
public:
    PingBiEvent() : BiEvent("ping_time") {}

    void sendGameServerNotFoundEvent(const battle::PingTimes& OutOfThresholdPingMap) {
        strParams = {{Str0, "update"},
                     {Str1, "mm_game_server_not_found"},
                     {Str2, "splash_screen"},
                     {Str4, battle::PingUtility::Describe(OutOfThresholdPingMap)}};
        Send();
    }
};

}

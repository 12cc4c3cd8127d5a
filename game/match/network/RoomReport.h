#pragma once

#include <map>
#include <string>

#include "engine/data/Record.h"

namespace match {

/// How the match of a room stands, for the back end, which believes no phone.
struct RoomReport {
    /// Nobody has won yet; and both are there, and play.
    bool isUndecided = false, isPlayed = false;
    /// As his phone has named itself. While the match is undecided: who alone is still there.
    std::string winner;
    int32_t winnerPoints = 0, loserPoints = 0;
    /// To its last point: nobody has left before.
    bool isPlayedOut = false;
};
RECORD(RoomReport, isUndecided, isPlayed, winner, winnerPoints, loserPoints, isPlayedOut)

/// By the room's name.
using RoomReports = std::map<std::string, RoomReport>;

}

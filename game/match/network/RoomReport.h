#pragma once

#include <map>
#include <string>

#include "engine/data/Record.h"

namespace match {

/// How the match of a room stands, for the back end, which asks when its two phones tell different ends.
struct RoomReport {
    /// Nobody has won, nor left the other one.
    bool isUndecided = false;
    /// As the winner's phone has named itself; empty while nobody has won.
    std::string winner;
    int32_t winnerPoints = 0, loserPoints = 0;
};
RECORD(RoomReport, isUndecided, winner, winnerPoints, loserPoints)

/// By the room's name.
using RoomReports = std::map<std::string, RoomReport>;

}

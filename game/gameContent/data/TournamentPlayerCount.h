#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace tournament {

/// How many players have entered one running tournament.
struct TournamentPlayerCount {
    Text AppId;
    int64_t Count = 0;
    Text SessionGroupId;
    int64_t EventId = 0;
};
RECORD(TournamentPlayerCount, (AppId, "appId"), (Count, "count"), (SessionGroupId, "sessionGroupId"),
       (EventId, "eventId"))

}

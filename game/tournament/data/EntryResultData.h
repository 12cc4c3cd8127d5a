#pragma once

#include "game/Game.h"

namespace tournament {

/// How one of the player's own entries went.
struct EntryResultData {
    Text SessionId, SessionGroupId;
    int64_t EntryFeeIndex = 0, Score = 0;
    bool GameAbandoned = false;
    /// Paid all the same.
    bool NotPlayed = false;
};
RECORD(EntryResultData, (SessionId, "sessionId"), (SessionGroupId, "sessionGroupId"), (EntryFeeIndex, "entryFeeIndex"),
       (Score, "score"), (GameAbandoned, "gameAbandoned"), (NotPlayed, "notPlayed"))

}

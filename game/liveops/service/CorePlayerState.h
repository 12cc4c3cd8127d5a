#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace liveops {

/// What the live-ops network keeps of a player.
struct CorePlayerState {
    Text PlayerId, NativeId, SocialId, AppleId;
    std::vector<std::string> ExtraIds;
    /// False until the first session has started.
    bool IsRegistered = false;
    /// The game's own part: a `KinoaPlayerState`.
    Json CoreData;
};
RECORD(CorePlayerState, PlayerId, NativeId, SocialId, AppleId, ExtraIds, IsRegistered, CoreData)

}

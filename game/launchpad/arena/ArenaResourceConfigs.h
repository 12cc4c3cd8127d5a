#pragma once

#include "game/launchpad/arena/ArenaCardData.h"

namespace launchpad {

/// What an event's game parameters say about its arena.
struct ArenaEventConfig {
    Text arenaId;
};
RECORD(ArenaEventConfig, arenaId)

struct ArenaCardMap {
    std::string arenaName;
    std::shared_ptr<ArenaCardData> arenaCardData;
};

/// The artwork of the arenas, from content/ScriptableObjects/ArenaConfigs.json.
struct ArenaResourceConfigs {
    std::vector<ArenaCardMap> arenaCardDataMapping;

    /// The record that all cards of that arena share; null for an unknown one.
    static std::shared_ptr<ArenaCardData> GetCardData(std::string_view arenaName);
};

}

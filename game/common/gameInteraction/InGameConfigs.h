#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"

namespace gameInteraction {

ENUM(SceneOrientation, Portrait, Landscape)

struct InGameConfig {
    std::string sceneAddressableName;
    /// Ranks its players instead of scoring them.
    bool nonScoreGame = false;
    SceneOrientation screenOrientation = SceneOrientation::Portrait;
};
RECORD(InGameConfig, sceneAddressableName, nonScoreGame, screenOrientation)

/// What the app knows of its game scenes, from a file that ships with it.
class InGameConfigs {
public:
    /// Null for a scene that isn't listed.
    static const InGameConfig* GetInGameConfig(std::string_view sceneAddress);

    std::vector<InGameConfig> gameConfigs;
};
RECORD(InGameConfigs, gameConfigs)

}

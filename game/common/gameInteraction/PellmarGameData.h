#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace gameInteraction {

/// Where a game's content lies.
struct PellmarGameData {
    /// An address, or a path whose last part is the catalogue's file name.
    engine::Text assetLocation;
    engine::Text sceneAddress;
    /// More content to download with the game.
    std::optional<std::vector<std::string>> addressableLabels;
};
RECORD(PellmarGameData, assetLocation, sceneAddress, addressableLabels)

}

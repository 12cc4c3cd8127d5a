#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

/// The currency that lasts for one season.
struct SeasonalCurrencyDto {
    Text Name;
    /// The name of a picture file.
    Text Image;
    /// In seconds of the server's clock.
    int64_t ResetEpochTime = 0;
};
RECORD(SeasonalCurrencyDto, (Name, "name"), (Image, "image"), (ResetEpochTime, "resetEpochTime"))

}

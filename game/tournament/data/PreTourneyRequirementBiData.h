#pragma once

#include <string>

#include "engine/data/Record.h"

namespace tournament {

/// One requirement that a player was shown, for analytics.
struct PreTourneyRequirementBiData {
    std::string RequirementText;
    bool IsRequirementMet = false;
};
RECORD(PreTourneyRequirementBiData, RequirementText, IsRequirementMet)

}

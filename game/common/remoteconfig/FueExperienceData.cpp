/*
 * Answers flags from all entries and texts from the front one, so an empty list gives false or
 * empty text.
 */
#include "game/common/remoteconfig/FueExperienceData.h"

namespace common {

bool FueExperienceData::Any(bool FueExperience::* flag) const { return std::ranges::any_of(fueExperienceData, flag); }

std::string FueExperienceData::First(std::string FueExperience::* text) const {
    return fueExperienceData.empty() ? "" : fueExperienceData.front().*text;
}

}

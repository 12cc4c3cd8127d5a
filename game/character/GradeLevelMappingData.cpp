/*
 * Splits an absolute tier into a grade and a tier within it, using a map from zero-based grade to
 * highest absolute tier.
 */
#include "game/character/GradeLevelMappingData.h"

namespace character {

int GradeLevelMappingData::GetGradeFromAbsoluteTier(int tier, bool useZeroBased) const {
    // The first match wins, so grades must be stored in ascending order.
    for (const auto& [grade, maxTier] : SetMap)
        if (maxTier >= tier) return Json(grade).AsInt() + !useZeroBased;
    CustomLogger::LogError(Fill("The following tier was not found within the Grades Level Mapping: {0}", tier));
    return -1;
}

int GradeLevelMappingData::GetTierFromAbsoluteTier(int absoluteTier, bool useZeroBased) const {
    int grade = GetGradeFromAbsoluteTier(absoluteTier, true);
    // If grade 0 ends at 4, absolute tier 7 in grade 1 gives 3, or 2 zero-based.
    int tier = grade == 0 ? absoluteTier + 1 : absoluteTier - GetMaxTierInGrade(grade - 1);
    return tier - useZeroBased;
}

int GradeLevelMappingData::GetMaxGrade(bool useZeroBased) const {
    return SetMap.IsEmpty() ? -1 : Json((SetMap.end() - 1)->first).AsInt() + !useZeroBased;
}

}

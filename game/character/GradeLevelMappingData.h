#pragma once

#include <string>

#include "engine/data/OrderedMap.h"

namespace character {

/// The highest level ("absolute tier") of each grade, both from 0.
struct GradeLevelMappingData {
    engine::OrderedMap<std::string, int> SetMap;

    /// -1 beyond the last grade.
    int GetGradeFromAbsoluteTier(int tier, bool useZeroBased) const;
    int GetTierFromAbsoluteTier(int absoluteTier, bool useZeroBased) const;
    int GetMaxTierInGrade(int grade) const { return SetMap.Get(std::to_string(grade)); }
    /// -1 without any grades.
    int GetMaxGrade(bool useZeroBased) const;
};

}

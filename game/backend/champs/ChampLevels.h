#pragma once

#include "engine/data/Json.h"
#include "game/Namespaces.h"
#include "game/character/GradeLevelMappingData.h"

namespace backend {

/// A champ's way through tiers and grades, in the record that his phone gets. The tiers of a grade come by themselves
/// as he wins points; the next grade is the player's to buy.
class ChampLevels {
public:
    static constexpr int64_t PointsPerLevel = 100;

    explicit ChampLevels(character::GradeLevelMappingData grades) : grades_(std::move(grades)) {}

    /// Sets all that follows from the level, which counts from 0.
    void SetLevel(Json& champ, int level) const;
    /// Adds the points. They stop where the next grade has to be bought, and at the very last level.
    void AddPoints(Json& champ, int64_t points) const;
    /// He has filled the last tier of a grade that isn't the last one.
    bool CanBuyGrade(const Json& champ) const;

private:
    int LastLevel() const { return grades_.GetMaxTierInGrade(grades_.GetMaxGrade(true)); }
    bool EndsGrade(int level) const {
        return level == grades_.GetMaxTierInGrade(grades_.GetGradeFromAbsoluteTier(level, true));
    }

    character::GradeLevelMappingData grades_;
};

}

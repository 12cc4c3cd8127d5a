/*
 * Keeps a champ's level, grade and points in step inside his JSON record. AddPoints raises the
 * level within a grade and leaves the derived members to SetLevel; CanBuyGrade tells when he has
 * reached the cap.
 */
#include "game/backend/champs/ChampLevels.h"

namespace backend {

// The phone takes -1 for the end of all progress, so it comes with the very last level only.
void ChampLevels::SetLevel(Json& champ, int level) const {
    int grade = grades_.GetGradeFromAbsoluteTier(level, true);
    champ.Set("level", level)
        .Set("grade", grade)
        .Set("maxGradeCount", grades_.GetMaxGrade(false))
        .Set("currentGradeStartLevel", grade == 0 ? 0 : grades_.GetMaxTierInGrade(grade - 1) + 1)
        .Set("nextGradeChangeLevel", level == LastLevel() ? -1 : grades_.GetMaxTierInGrade(grade) + 1)
        .Set("currentLevelXp", level * PointsPerLevel)
        .Set("nextLevelXp", (level + 1) * PointsPerLevel);
}

void ChampLevels::AddPoints(Json& champ, int64_t points) const {
    int64_t before = champ["xp"].AsInt64(), xp = before + points;
    int level = champ["level"].AsInt();
    while (!EndsGrade(level) && xp >= (level + 1) * PointsPerLevel) ++level;
    // If level 2 ends the grade, 80 points plus 150 give level 2 with 230. Another 100 stop at
    // 300, where CanBuyGrade says yes. The outer max keeps points that were already above the cap.
    if (EndsGrade(level)) xp = std::max(before, std::min(xp, (level + 1) * PointsPerLevel));
    SetLevel(champ.Set("previousXp", before).Set("xp", xp), level);
}

bool ChampLevels::CanBuyGrade(const Json& champ) const {
    int level = champ["level"].AsInt();
    return EndsGrade(level) && level != LastLevel() && champ["xp"].AsInt64() >= (level + 1) * PointsPerLevel;
}

}

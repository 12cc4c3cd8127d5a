/*
 * Writes the tier as text and passes the grade on to the row of stars beside it. Of the two
 * Initialize overloads only the one with numbers asks for a new layout at the end of the frame.
 */
#include "game/character/grades/CharacterGradeTierInfo.h"

#include "game/ui/build/Build.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"

namespace character {

Ref<CharacterGradeTierInfo> CharacterGradeTierInfo::Make(SceneObject& parent, float size) {
    SceneObject& row = Row(parent, {.gap = 8, .align = Align::Center});
    row.name = "Tier";
    return row.Add<CharacterGradeTierInfo>([&](CharacterGradeTierInfo& info) {
        info.tierText = WriteLine(row, "", size);
        info.gradeInfo = CharacterGradesInfo::Make(row, size);
    });
}

void CharacterGradeTierInfo::Initialize(int tier, int grade, int maxGrade, bool upperCaseTier) {
    tierText->text = Fill(upperCaseTier ? "TIER {0}" : "Tier {0}", tier);
    InitializeGradeInfo(grade, maxGrade);
}

void CharacterGradeTierInfo::Initialize(std::shared_ptr<CharacterModelInfoData> charInfoData, int tier,
                                        int maxTierInGrade, bool upperCaseTier) {
    tierText->text = Fill(upperCaseTier ? "TIER {0}/{1}" : "Tier {0}/{1}", tier, maxTierInGrade);
    // Shows the current grade, not the next, with no wait before an upgrade animation. The record
    // must not be null here, as the stars read their grade from it.
    if (gradeInfo) gradeInfo->Initialize(std::move(charInfoData), false, 0);
}

void CharacterGradeTierInfo::InitializeGradeInfo(int grade, int maxGrade) {
    if (gradeInfo) gradeInfo->Initialize(grade, maxGrade);
    RebuildAtEndOfFrame(*this, {&Owner()});
}

void CharacterGradeTierInfo::AnimateGrades() {
    if (gradeInfo) gradeInfo->AnimateGrades();
}

}

#pragma once

#include "engine/ui/Label.h"
#include "game/character/grades/CharacterGradesInfo.h"

namespace character {

/// "Tier 3" with the stars of its grade beside it.
class CharacterGradeTierInfo : public Component {
public:
    /// May be absent.
    Ref<CharacterGradesInfo> gradeInfo;
    Ref<Label> tierText;

    /// A row of its own; letters and stars have that size.
    static Ref<CharacterGradeTierInfo> Make(SceneObject& parent, float size = 24);

    void Initialize(int tier, int grade, int maxGrade, bool upperCaseTier);
    /// "Tier 3/5", and the stars of the record.
    void Initialize(std::shared_ptr<CharacterModelInfoData> charInfoData, int tier, int maxTierInGrade,
                    bool upperCaseTier);
    void InitializeGradeInfo(int grade, int maxGrade);
    void AnimateGrades();
};

}

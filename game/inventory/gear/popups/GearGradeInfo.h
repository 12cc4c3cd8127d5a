#pragma once

#include <vector>

#include "game/character/ItemList.h"
#include "game/inventory/gear/popups/GearGrade.h"

namespace inventory {

/// The grade of a gear item as stars, or the one that it gets with its next upgrade.
class GearGradeInfo : public Component {
public:
    /// Copied for each star. It stands elsewhere than below this object, whose children are cleared.
    Ref<GearGrade> gradeTemplate;
    bool fillLeftToRight = true, useGradeSize = false;
    Vec2 gradeSize{0, 0};

    /// A centred row of its own.
    static Ref<GearGradeInfo> Make(SceneObject& parent, float starSize);

    void Initialize(const character::Item& gear, bool showUpgradeGrades);
    /// From 1.
    int GetGrade() const;

private:
    void InitializeGradeStars();

    character::Item gradeModelInfoData_;
    std::vector<Ref<GearGrade>> gearGrades_;
    bool shouldShowUpgradeGrades_ = false;
};

}

/*
 * Draws a grade as a row of stars, cloned from one hidden star. Initialize keeps the item, then
 * throws away the old row and builds it anew, so it can be called again for another item. The
 * template has to be set before that, which Make does.
 */
#include "game/inventory/gear/popups/GearGradeInfo.h"

#include "engine/scene/Clone.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/ui/build/Build.h"

namespace inventory {

Ref<GearGradeInfo> GearGradeInfo::Make(SceneObject& parent, float starSize) {
    SceneObject& star = FixSize(Centered(parent), Vec2(starSize));
    star.name = "Star";
    star.SetActive(false);
    auto original = star.Add<GearGrade>([&](GearGrade& grade) {
        grade.filledGrade = grade.unfilledGrade = NamedPicture("star");
        grade.filledGradeImage = Icon(star, "star", starSize);
        grade.unFilledGradeImage = Icon(star, "star", starSize);
        grade.unFilledGradeImage->color = Tone::Back();
    });
    SceneObject& row = Row(parent, {.gap = 6, .align = Align::Center});
    row.name = "Grade";
    return row.Add<GearGradeInfo>([&](GearGradeInfo& info) { info.gradeTemplate = original; });
}

void GearGradeInfo::Initialize(const character::Item& gear, bool showUpgradeGrades) {
    gradeModelInfoData_ = gear;
    shouldShowUpgradeGrades_ = showUpgradeGrades;
    InitializeGradeStars();
}

void GearGradeInfo::InitializeGradeStars() {
    DestroyChildren(&Owner());
    gearGrades_.clear();
    int grade = GetGrade(), maximum = gradeModelInfoData_->GetMaximumGrade();
    for (int i = 0; i < maximum; ++i) {
        auto star = Clone(gradeTemplate, &Owner());
        star->Owner().SetActive(true);
        if (useGradeSize) star->Get<Rect>()->SetSize(gradeSize);
        // With 5 stars and grade 2, filling from the left lights stars 0 and 1, from the right 3
        // and 4.
        star->Initialize(fillLeftToRight ? i < grade : i >= maximum - grade);
        gearGrades_.push_back(star);
    }
}

int GearGradeInfo::GetGrade() const {
    int grade = gradeModelInfoData_->GetCurrentGrade(false) + (shouldShowUpgradeGrades_ ? 1 : 0);
    // At grade 5 of 5 the next one would be 6, which is held at 5; a maximum of 0 still gives 1.
    return std::clamp(grade, 1, std::max(1, gradeModelInfoData_->GetMaximumGrade()));
}

}

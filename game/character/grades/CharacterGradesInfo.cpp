/*
 * Draws a grade as a row of stars cloned from a hidden template. Both ways to initialise end in
 * the one with numbers, which limits the grade, ends a running pulse and builds the stars anew; a
 * routine then settles the layout. The last record stays in infoData_ and decides whether the
 * stars are drawn in a champ's two rounds. The pulse changes the pivot and scale of the row, so
 * the resting pivot is remembered and put back.
 */
#include "game/character/grades/CharacterGradesInfo.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Shadow.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

namespace {

// Names both the trigger and the clip that LandingStar waits for, so the two have to stay the
// same.
constexpr const char* GRADE_UPGRADE_TRIGGER_NAME = "GradeUpgrade";
constexpr Vec2 centerPivot{1, 1};

/// Unseen until its animator is triggered; then it lands on the star below it.
class LandingStar : public Component {
public:
    void OnLateFrame() override {
        auto animator = Get<Animator>();
        bool triggered = animator->Clip()->name == GRADE_UPGRADE_TRIGGER_NAME;
        float landed = triggered ? Clamp01(animator->NormalizedTime()) : 0;
        Get<Image>()->SetAlpha(landed * 2);
        // Shrinks from 3 to 1 as landed goes from 0 to 1. OutBack overshoots, so an eased value of
        // 1.1 gives 0.8 for a moment before the star settles at 1.
        Place().SetLocalScale(3 - 2 * Eased(Ease::OutBack, landed));
    }
};

SceneObject& MakeLandingStar(SceneObject& parent) {
    auto image = Icon(parent, "grade_filled");
    image->SetAlpha(0);
    SceneObject& star = Stretch(image->Owner());
    star.SetActive(false);
    star.Add<Animator>([](Animator& animator) {
        animator.controller = std::make_shared<AnimatorController>(
            AnimatorController{.clips = {{"Waiting"}, {GRADE_UPGRADE_TRIGGER_NAME, 0.6f}}});
    });
    star.Add<LandingStar>();
    return star;
}

Ref<CharacterGrade> MakeStar(SceneObject& parent, float size) {
    auto image = Icon(parent, "grade_empty", size);
    image->Owner().SetActive(false);
    return image->Owner().Add<CharacterGrade>([&](CharacterGrade& star) {
        star.gradeImage = image;
        star.unfilledGrade = image->sprite;
        star.filledGrade = NamedPicture("grade_filled");
    });
}

}

Ref<CharacterGradesInfo> CharacterGradesInfo::Make(SceneObject& parent, float starSize) {
    SceneObject& holder = Centered(parent);
    holder.name = "Grades";
    return holder.Add<CharacterGradesInfo>([&](CharacterGradesInfo& info) {
        info.gradesParent = Row(holder, {.gap = 2}).Get<Rect>();
        // Both templates hang on the holder and not on the row, whose children are destroyed
        // whenever the stars are rebuilt.
        info.gradeTemplate = MakeStar(holder, starSize);
        info.gradeUpgradeAnimationTemplate = &MakeLandingStar(holder);
        info.starColorsByWrapIndex = {Tone::Gold(), Color{1, 0.42f, 0.86f, 1}};
    });
}

void CharacterGradesInfo::Initialize(std::shared_ptr<CharacterModelInfoData> characterInfoData, bool displayNextGrade,
                                     float gradeAnimWaitTime) {
    infoData_ = std::move(characterInfoData);
    gradeUpgradeAnimationWaitTime = gradeAnimWaitTime;
    Initialize(displayNextGrade ? infoData_->GetNextGrade(false) : infoData_->GetCurrentGrade(false),
               infoData_->GetMaximumGrade());
}

void CharacterGradesInfo::Initialize(int grade, int maxGrade) {
    // Grade 7 of 5 becomes 5, and grade 0 becomes 1.
    grade_ = std::max(1, std::min(grade, maxGrade));
    maxGrade_ = maxGrade;
    // While a pulse runs, the row has the pivot of the pulse, which must not be remembered as the
    // resting one. So this comes before the pulse is stopped.
    if (!pulseAnimationSequence_) initialGradesParentPivot_ = gradesParent->pivot;
    StopAnimatingGrades();
    InitializeGradeStars();
    if (Owner().ActiveInHierarchy()) StartRoutine(RefreshLayout());
}

void CharacterGradesInfo::OnCharacterLevelUpSuccess(std::shared_ptr<CharacterModelInfoData> characterInfoData) {
    Initialize(std::move(characterInfoData), false, 0);
}

CharacterGradesInfo::StarRow CharacterGradesInfo::RowOfChamp() const {
    // With a maximum of 10, half is 5. Grade 3 lights 3 of 5 stars in the first colour; grade 7
    // lights 7 - 5 = 2 in the second colour, and the other 3 keep the first.
    int half = maxGrade_ / 2;
    Look first{true, starColorsByWrapIndex.at(0)};
    if (grade_ <= half) return {.count = half, .reached = grade_, .lit = first};
    return {maxGrade_ - half, grade_ - half, {true, starColorsByWrapIndex.at(1)}, first};
}

void CharacterGradesInfo::InitializeGradeStars() {
    DestroyChildren(&gradesParent->Owner());
    characterGrades_.clear();
    StarRow row = infoData_ && infoData_->IsChamp() ? RowOfChamp() : StarRow{maxGrade_, grade_, {.filled = true}};
    for (int i = 0; i < row.count; ++i) {
        // From the right, 2 reached of 5 are those with i >= 3.
        bool reached = fillLeftToRight ? i < row.reached : i >= row.count - row.reached;
        if (!reached && onlyFilledGrades) return;
        bool arrives = shouldPlayGradeUpgradeAnimation && fillLeftToRight && i + 1 == row.reached;
        // An arriving star begins with the look of the unreached ones and gets its lit look near
        // the end of the animation.
        const Look& look = reached && !arrives ? row.lit : row.rest;
        auto star = AddStar(reached);
        star->Initialize(look.filled, look.color.value_or(CharacterGrade::defaultColor));
        // It goes on while the row is hidden, so that the star is filled when it is seen again.
        if (arrives) StartPersistent(PlayGradeUpgradeAnimation(star, row.lit));
    }
}

Ref<CharacterGrade> CharacterGradesInfo::AddStar(bool reached) {
    auto star = Clone(gradeTemplate, &gradesParent->Owner());
    star->Owner().SetActive(true);
    if (!reached && shouldAddShadowOnUnFilledGrades) star->GetGradeImageObject().Add<Shadow>()->color = {0, 0, 0, 1};
    if (useGradeSize) FixSize(star, gradeSize)->Get<Rect>()->sizeDelta = gradeSize;
    characterGrades_.push_back(star);
    return star;
}

// Lets a copy of the landing star come down on this one, then gives the star itself its lit look.
// With a wait of 0.5 that happens 0.5 + 1 = 1.5 seconds after the start.
Routine CharacterGradesInfo::PlayGradeUpgradeAnimation(Ref<CharacterGrade> star, Look lit) {
    auto spawned = Clone(gradeUpgradeAnimationTemplate, &star->Owner());
    spawned->SetActive(true);
    if (lit.color) spawned->Get<Image>()->color = *lit.color;
    auto animator = spawned->Get<Animator>();
    co_await Seconds(gradeUpgradeAnimationWaitTime);
    Trigger(animator, GRADE_UPGRADE_TRIGGER_NAME);
    co_await Seconds(1);
    // The row may have been rebuilt during the waits, and this star destroyed with it.
    if (star) star->Initialize(true, lit.color.value_or(CharacterGrade::defaultColor));
    Destroy(spawned, 3);
}

void CharacterGradesInfo::AnimateGrades() {
    StopAnimatingGrades();
    gradesParent->MovePivot(centerPivot);
    StartPulseAnimation();
}

void CharacterGradesInfo::StopAnimatingGrades() {
    pulseAnimationSequence_.Complete();
    gradesParent->MovePivot(initialGradesParentPivot_);
}

// One round is grow, hold, shrink, hold: 4 times 0.5, so 2 seconds. The scale is set to 1 first so
// that the growth starts from there, and again on the kill so that the row isn't left enlarged.
void CharacterGradesInfo::StartPulseAnimation() {
    auto settle = [row = gradesParent] { row->Place().SetLocalScale(1); };
    settle();
    pulseAnimationSequence_ = TweenSequence()
                                  .Append(Tween::Scale(gradesParent, 1.1f, 0.5))
                                  .AppendInterval(0.5)
                                  .Append(Tween::Scale(gradesParent, 1, 0.5))
                                  .AppendInterval(0.5)
                                  .Ease(pulseEaseType)
                                  .Loop()
                                  .Target(gradesParent)
                                  .OnKill(settle);
}

Routine CharacterGradesInfo::RefreshLayout() {
    MarkForRebuild(gradesParent);
    // The width of the row counts the new stars only once the layout has been rebuilt.
    co_await EndOfFrame();
    if (!matchChildHorizontalSize) co_return;
    auto own = Get<Rect>();
    own->SetSize({gradesParent->Width(), own->Height()});
    gradesParent->Place().SetLocalPosition({0, 0, 0});
}

}

#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Rect.h"
#include "game/character/grades/CharacterGrade.h"

namespace character {

struct CharacterModelInfoData;

/// The grade of a champ or gear item as a row of stars. A champ's grades go twice over half as many stars, the second
/// time in another colour.
class CharacterGradesInfo : public Component {
public:
    Ref<Rect> gradesParent;
    Ref<CharacterGrade> gradeTemplate;
    bool fillLeftToRight = true;
    bool useGradeSize = false;
    Vec2 gradeSize{0, 0};
    Ease pulseEaseType = Ease::InOutFlash;
    bool onlyFilledGrades = false;
    bool matchChildHorizontalSize = false;
    bool shouldAddShadowOnUnFilledGrades = false;
    /// Champs need two.
    std::vector<Color> starColorsByWrapIndex;
    /// The newest star arrives with an animation.
    bool shouldPlayGradeUpgradeAnimation = false;
    /// Has an animator and an image.
    Ref<SceneObject> gradeUpgradeAnimationTemplate;
    float gradeUpgradeAnimationWaitTime = 0.5f;

    /// A row of its own with stars of that size; in a column they stand in its middle.
    static Ref<CharacterGradesInfo> Make(SceneObject& parent, float starSize = 32);

    void Initialize(std::shared_ptr<CharacterModelInfoData> characterInfoData, bool displayNextGrade,
                    float gradeAnimWaitTime);
    /// From 1. Drawn as a champ's when the last record was a champ.
    void Initialize(int grade, int maxGrade);
    void OnCharacterLevelUpSuccess(std::shared_ptr<CharacterModelInfoData> characterInfoData);

    /// The row pulses until it is stopped or initialised again.
    void AnimateGrades();
    void StopAnimatingGrades();

    const std::vector<Ref<CharacterGrade>>& Stars() const { return characterGrades_; }

private:
    struct Look {
        bool filled = false;
        /// None: the default one, and an animation keeps its own.
        std::optional<Color> color;
    };
    /// `count` stars, of which `reached` look like `lit` and the others like `rest`.
    struct StarRow {
        int count = 0, reached = 0;
        Look lit, rest;
    };

    StarRow RowOfChamp() const;
    void InitializeGradeStars();
    Ref<CharacterGrade> AddStar(bool reached);
    Routine PlayGradeUpgradeAnimation(Ref<CharacterGrade> star, Look lit);
    void StartPulseAnimation();
    Routine RefreshLayout();

    std::shared_ptr<CharacterModelInfoData> infoData_;
    std::vector<Ref<CharacterGrade>> characterGrades_;
    Vec2 initialGradesParentPivot_{0.5f, 0.5f};
    TweenHandle pulseAnimationSequence_;
    int grade_ = 0, maxGrade_ = 0;
};

}

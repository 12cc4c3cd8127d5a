/*
 * Shows one star by putting one of two sprites into a single image and tinting it. The image and
 * both sprites have to be set before Initialize, which replaces sprite and colour each time.
 */
#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace character {

/// One star of a grade.
class CharacterGrade : public Component {
public:
    static constexpr Color defaultColor{1, 1, 1, 1};

    Ref<Image> gradeImage;
    std::shared_ptr<Sprite> unfilledGrade, filledGrade;

    /// (0, 0, 0, 0) stands for the default colour.
    void Initialize(bool filled, Color color) {
        gradeImage->sprite = filled ? filledGrade : unfilledGrade;
        SetColor(color == Color{0, 0, 0, 0} ? defaultColor : color);
    }
    void SetColor(Color color) { gradeImage->color = color; }
    SceneObject& GetGradeImageObject() const { return gradeImage->Owner(); }
};

}

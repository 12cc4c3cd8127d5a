#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace inventory {

/// One star of a gear item's grade.
class GearGrade : public Component {
public:
    Ref<Image> filledGradeImage, unFilledGradeImage;
    std::shared_ptr<Sprite> unfilledGrade, filledGrade;

    void Initialize(bool filled);
};

}

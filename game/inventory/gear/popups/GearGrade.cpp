/*
 * Draws one star as filled or empty by showing one of two images and hiding the other.
 */
#include "game/inventory/gear/popups/GearGrade.h"

#include "game/ui/OptionalParts.h"

namespace inventory {

void GearGrade::Initialize(bool filled) {
    if (filled)
        SetSprite(filledGradeImage, filledGrade);
    else
        SetSprite(unFilledGradeImage, unfilledGrade);
    SetVisible(filledGradeImage, filled);
    SetVisible(unFilledGradeImage, !filled);
}

}

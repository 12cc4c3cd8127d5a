#pragma once

#include "game/match/lesson/LessonHint.h"
#include "game/match/lesson/PointingHand.h"

namespace fue {

/// Shows the buttons of the champ's abilities. Without any there is nothing to point at.
class FuePowerplayDialog1 : public LessonHint {
public:
    /// It stands above them.
    Ref<PointingHand> handIcon;

    FuePowerplayDialog1() : LessonHint({.waitsForTap = true}) {}
    void Run() override;
    void End() override;
};

}

/*
 * Hops a hand over the ability buttons, if there are abilities, while the hint's dialog shows.
 */
#include "game/match/lesson/FuePowerplayDialog1.h"

#include "game/match/lesson/AbilityButtons.h"

namespace fue {

void FuePowerplayDialog1::Run() {
    ShowAbilityButtons();
    if (HasAbilities()) handIcon->Hop(60, 0.5);
    LessonHint::Run();
}

void FuePowerplayDialog1::End() {
    handIcon->Hide();
    LessonHint::End();
}

}

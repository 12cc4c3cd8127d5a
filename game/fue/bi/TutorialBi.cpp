#include "game/fue/bi/TutorialBi.h"

#include "game/bi/StrellBiConstants.h"

namespace fue {

void TutorialBi::SendTutorialViewEnd() {
    strParams = {{Str0, StrellBiConstants::BI_VIEW_CLOSE},
                 {Str1, "end_tutorial"},
                 {Str3, "onboarding"},
                 {Str4, "game_tutorial_view"}};
    intParams = {{Int0, (*ViewNumber)().value_or(0)}};
    Send();
}

}

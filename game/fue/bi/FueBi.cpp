/*
 * Reports a callout shown to the player, together with the number of steps shown so far.
 */
#include "game/fue/bi/FueBi.h"

#include "game/bi/BiTables.h"
#include "game/fue/FueManager.h"
#include "game/ui/panel/UiManager.h"

namespace fue {

void FueBi::FueCallOut(const Text& tooltipText, const Text& stepName, const Text& viewName, const Text& subViewName) {
    StrParams texts{
        {Str0, "callout"}, {Str1, stepName}, {Str3, *UiManager::TriggerSource}, {Str4, viewName}, {Str5, tooltipText}};
    // Only the sub view passes through `NonEmpty`, so an empty one leaves out `Str2` and nothing
    // else.
    SendWith(*this, {Merged(texts, NonEmpty({{Str2, subViewName}})), {{Int0, FueManager::GetViewNumber()}}});
}

}

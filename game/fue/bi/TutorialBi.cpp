/*
 * Turns the moments of the tutorial into rows of words for the event. The public methods choose
 * the words of their own columns and hand them to `SendWords`, which adds what all rows share and
 * sends them. The skip events also ask the `FueManager` where the player stands, so they must be
 * sent before skipping changes its steps.
 */
#include "game/fue/bi/TutorialBi.h"

#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/fue/FueManager.h"

namespace fue {

namespace {

// The manager's current or next step may be null, and then the column gets `Text::None()`.
Text NameOf(Ref<IFueStep> step) { return step ? Text(step->Name) : Text::None(); }

}

void TutorialBi::SendTutorialViewOpen() {
    SendWords({{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, "start_tutorial"}});
}

void TutorialBi::SendTutorialStart() {
    SendWords({{Str0, StrellBiConstants::BI_CLICK}, {Str1, "continue"}, {Str2, "start_tutorial"}});
}

void TutorialBi::SendTutorialViewEnd() {
    SendWords({{Str0, StrellBiConstants::BI_VIEW_CLOSE}, {Str1, "end_tutorial"}});
}

void TutorialBi::SendTutorialAction(const Text& actionName, const Text& eventContext, const Text& popupText,
                                    const Text& stepName, bool isClickAction) {
    SendWords({{Str0, isClickAction ? StrellBiConstants::BI_CLICK : "auto"},
               {Str1, actionName},
               {Str2, eventContext},
               {Str5, popupText},
               {Str6, stepName}});
}

void TutorialBi::SendSkip(const char* button, const char* context) {
    SendWords({{Str0, StrellBiConstants::BI_CLICK},
               {Str1, button},
               {Str2, context},
               {Str6, NameOf(FueManager::Instance()->GetCurrentStep())},
               {Str7, NameOf(FueManager::Instance()->GetNextStep())}});
}

// `Str3`, `Str4` and `Int0` are filled here for every event, so callers keep to the other columns.
void TutorialBi::SendWords(const StrParams& words) {
    SendWith(*this, {Merged(words, {{Str3, "onboarding"}, {Str4, "game_tutorial_view"}}),
                     {{Int0, FueManager::GetViewNumber()}}});
}

}

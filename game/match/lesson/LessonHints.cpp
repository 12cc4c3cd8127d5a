/*
 * Adds what three hints do besides their dialog: stop the feeding, move the opponent, and hide the
 * blue cover.
 */
#include "game/match/lesson/LessonHints.h"

#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace fue {

void FueHintTapToMove1::Run() {
    botHit = game()->matchInProgress = false;
    LessonHint::Run();
}

void FueHintLobShot::Run() {
    LessonHint::Run();
    if (IsRunning) StartRoutine(StartPractice());
}

Routine FueHintLobShot::StartPractice() {
    co_await MoveOpponent({0, 0, -4.5f});
    co_await Seconds(2);
    // The time counts from here, after the walk, instead of from Run.
    CheckSetAutoProceed();
}

void FueHintGoodLuck::End() {
    LessonHint::End();
    SetVisible(FueReferences->blueBG, false);
}

}

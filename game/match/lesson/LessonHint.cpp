/*
 * Opens the shared dialog and waits for a tap or the set time. IsRunning is the gate: OnFrame
 * ignores both until Run or, a second later, WaitForInput sets it.
 */
#include "game/match/lesson/LessonHint.h"

#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace fue {

void LessonHint::Run() {
    if (!BeginRun()) return;
    ShowDialog();
    IsCompleted = false;
    if (manner_.locksPlayer) game()->player->allowMovement = false;
    if (!manner_.waitsForTap) CheckSetAutoProceed();
    if (manner_.atOnce)
        IsRunning = true;
    else
        StartRoutine(WaitForInput());
}

Routine LessonHint::WaitForInput() {
    co_await Seconds(1);
    IsRunning = true;
}

void LessonHint::OnFrame() {
    if (IsRunning && (FueReferences->WasScreenTapped() || ShouldProceed())) Continue();
}

}

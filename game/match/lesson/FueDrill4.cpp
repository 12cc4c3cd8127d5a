/*
 * Runs two routines side by side: one marks a place after a delay, the other waits for two taps
 * and for the player to stand, then completes the drill. OnFrame joins them by counting taps in
 * tapCount, which also chooses the place to mark.
 */
#include "game/match/lesson/FueDrill4.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "game/match/scene/Effects.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace fue {

void FueDrill4::Run() {
    if (!BeginRun()) return;
    SetVisible(FueReferences->blueBG, false);
    ShowDialog();
    IsCompleted = false;
    match::GameInstance& match = *game();
    match.matchInProgress = true;
    // Drops a target left from before, so he doesn't set off as soon as he may move.
    match.player->targetPosition = match.player->position;
    match.player->allowMovement = true;
    StartRoutine(AskForTap(1));
    StartRoutine(WaitForPlayerToStop());
}

void FueDrill4::End() {
    ShowTap(false);
    FueDrillCommon::End();
}

Routine FueDrill4::AskForTap(double delay) {
    co_await Seconds(delay);
    ShowTap(true);
    IsRunning = true;
}

void FueDrill4::OnFrame() {
    if (auto camera = Camera::Main(); acceptTaps_ && camera) handIcon->PointAt(Vec2(camera->WorldToScreen(Spot())));
    if (!IsRunning || !acceptTaps_ || !FueReferences->WasScreenTapped()) return;
    // Closes the taps before counting, so one made in the 1.5 s before the next marker is ignored.
    // The first tap asks for another, the second doesn't.
    ShowTap(false);
    if (++tapCount <= 1) StartRoutine(AskForTap(1.5));
}

void FueDrill4::ShowTap(bool show) {
    acceptTaps_ = show;
    // The field is emptied first, so each copy is stopped and destroyed once.
    if (auto last = std::exchange(tapFxCopy_, nullptr)) {
        for (const auto& particles : last->GetAllInChildren<ParticleSystem>()) particles->Stop();
        Destroy(last, 1);
    }
    if (!show) return handIcon->Hide();
    tapFxCopy_ = match::SpawnEffect(tapFx, Spot());
    handIcon->Hop(15, 0.75);
}

Routine FueDrill4::WaitForPlayerToStop() {
    // A missing match counts as standing, so the wait ends and the checks after it can leave.
    auto isStanding = [] { return !game() || !game()->player->moving; };
    do {
        // Gives him time to start after a tap; otherwise standing still before the run would pass
        // for having arrived.
        co_await Seconds(0.5);
        co_await Until(isStanding);
    } while (tapCount < 2);
    if (!game()) co_return;
    // So near to the net he could hit no ball.
    if (game()->player->position.z < 1) {
        game()->player->targetPosition.z += 2;
        co_await Seconds(0.5);
        co_await Until(isStanding);
        if (!game()) co_return;
    }
    game()->player->allowMovement = false;
    FueReferences->ShowSkipTutorial(false);
    ShowCompleted(WhileAlive(this, [this] { Continue(); }));
}

}

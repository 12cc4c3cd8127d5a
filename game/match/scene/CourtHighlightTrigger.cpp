/*
 * Raises BallHit when the ball enters after exactly one bounce; without a match, or at any other
 * bounce count, it stays silent.
 */
#include "game/match/scene/CourtHighlightTrigger.h"

#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

void CourtHighlightTrigger::OnTriggerEntered(Collider& other) {
    Ref<GameInstance> match = GameManager::CurrentGame();
    if (other.Owner().tag == "Ball" && match && match->ball && match->ball->currentBounces == 1) (*BallHit)();
}

}

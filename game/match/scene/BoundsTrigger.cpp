#include "game/match/scene/BoundsTrigger.h"

#include "game/match/scene/GameManager.h"

namespace match {

void BoundsTrigger::OnTriggerEntered(Collider& other) {
    if (other.Owner().tag == "Ball" && *GameManager::Instance) (*GameManager::Instance)->PlayerBoundsHit();
}

}

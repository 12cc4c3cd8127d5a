#include "game/match/scene/CourtCharacter.h"

#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

void CourtCharacter::OnFrame() {
    GameInstance* match = *GameManager::Instance ? (*GameManager::Instance)->game() : nullptr;
    if (!match || !match->player) return;
    const DarizePlayer& side = match->Side(isPlayer);
    Place().SetPosition(side.position);
    Place().SetEuler(side.rotation);
}

}

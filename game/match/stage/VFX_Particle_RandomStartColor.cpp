/*
 * Draws one colour at the start for the listed effects and the scene's splatColor. An empty
 * palette leaves them as they are.
 */
#include "game/match/stage/VFX_Particle_RandomStartColor.h"

#include "game/match/scene/GameManager.h"

namespace match {

void VFX_Particle_RandomStartColor::OnStart() {
    if (listColorPalette.empty()) return;
    Color color = Chance().Pick(listColorPalette);
    for (const auto& effect : listParticleSystems)
        if (effect) effect->startColor = color;
    if (GameManager::Instance) GameManager::Instance->splatColor = color;
}

}

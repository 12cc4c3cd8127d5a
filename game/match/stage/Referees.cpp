/*
 * Draws a number for each referee separately, so they seldom move alike.
 */
#include "game/match/stage/Referees.h"

#include "engine/app/Random.h"

namespace match {

void Referees::RandomAnim(const std::vector<int>& anims) {
    for (const auto& referee : referees)
        if (referee) referee->SetInt("animation", Chance().Pick(anims));
}

}

/*
 * Writes a round's number and damage into two labels; the damage loses its sign, so -5 reads "5
 * DAMAGE".
 */
#pragma once

#include <cstdlib>

#include "engine/text/Fill.h"
#include "game/ui/OptionalParts.h"

namespace match {

/// Announces the next round of a battle.
class BattleRoundScreen : public engine::Component {
public:
    engine::Ref<engine::Label> roundIndicator, damageIndicator;

    void SetRoundData(int round, int damage) {
        SetText(roundIndicator, engine::Fill("ROUND {0}", round));
        SetText(damageIndicator, engine::Fill("{0} DAMAGE", std::abs(damage)));
    }
};

}

#pragma once

#include "engine/data/Record.h"

namespace gameContent {

/// The settings of a match in which points are health.
struct BattleMatch {
    int StartingHealth = 1000;
    int BaseDamage = 50;
    int BonusDamage = 10;
    float CritMultiplier = 1.5f;
    float AceMultiplier = 3;
    float SlamMultiplier = 1.5f;
    /// How much the damage grows with every round.
    float RoundPercent = 0.2f;
};
RECORD(BattleMatch, StartingHealth, BaseDamage, BonusDamage, CritMultiplier, AceMultiplier, SlamMultiplier,
       RoundPercent)

}

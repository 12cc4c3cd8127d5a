#pragma once

#include "engine/data/Record.h"

namespace gameContent {

/// The settings of a match in which points are health.
struct BattleMatch {
    int StartingHealth = 0;
    int BaseDamage = 0;
    int BonusDamage = 0;
    float CritMultiplier = 0;
    float AceMultiplier = 0;
    float SlamMultiplier = 0;
    /// How much the damage grows with every round.
    float RoundPercent = 0;
};
RECORD(BattleMatch, StartingHealth, BaseDamage, BonusDamage, CritMultiplier, AceMultiplier, SlamMultiplier,
       RoundPercent)

}

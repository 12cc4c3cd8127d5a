#pragma once

#include "engine/data/Enum.h"

namespace gear {

/// What a champ's upgrade rewards are called.
ENUM(StatType, Agility, Rally, Stamina, Serve, Shotmaker, Blisterbugs, Brain_Fog, Thundernoggin, Eggheader, Lineballer,
     Forehand, Backhand, Ace, Speed_Burst, Super_Sprinter, Power_Lob, Dropshot, Tramline_Shot, Baseline_Shot,
     Backspinner, Enthusiasm, Topspinner, Agility_Curse, Stamina_Curse, Rally_Curse, Accuracy_Curse, Hyper_Speed, Focus,
     Shotlobber, Tramline, Baseline, Default)

}

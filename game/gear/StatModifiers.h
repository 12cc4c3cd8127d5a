#pragma once

#include "engine/data/Enum.h"

namespace gear {

/// The stats that a gear ability can change. The last two scale an ability's own charges and duration.
ENUM(StatModifiers, Mobility, Power, Accuracy, Stamina, Crit, BackpedalSpeed, Traction, Dash, Serve, Rally, Forehand,
     Backhand, Ace, TopSpin, BackSpin, BounceHeight, FlatShotAccuracy, LobAccuracy, DropshotAccuracy, MaxLob,
     ShotHeight, Tramline, Baseline, Dropshot, Finesse, Fitness, Form, EnergyFlow, Awareness, CurseDefense, AddCharges,
     AddDuration, None)

}

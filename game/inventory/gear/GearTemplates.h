#pragma once

#include <vector>

#include "game/inventory/gear/GearSlot.h"

namespace inventory {

struct ChampGearSlots {
    std::vector<Ref<GearSlot>> slots;
    /// Lies over the screen under a tooltip. A tap on it closes the tooltip.
    Ref<SceneObject> blocker;
};

/// The four slots of a champ's screen, in a row. What unlocks one plays over the whole of `screen`.
ChampGearSlots MakeChampGearSlots(SceneObject& row, SceneObject& screen, float size = 160);

}

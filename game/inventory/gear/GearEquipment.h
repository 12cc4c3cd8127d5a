#pragma once

#include <functional>
#include <string>

#include "game/Namespaces.h"
#include "game/character/ItemList.h"
#include "game/gear/GearSubType.h"

namespace inventory {

/// Asks the server to change what a champ wears, one change at a time, and tells all who show it. The callback runs
/// once, also when nothing has changed; bind it with `WhileAlive`.
class GearEquipment {
public:
    using Item = character::Item;

    static void PutOn(const Item& champ, const Item& gear, std::function<void()> onEnd);
    /// Whatever he wears there.
    static void TakeOff(const Item& champ, gear::GearSubType slot, std::function<void()> onEnd);

    /// Only his model on the screen wears it; null is his own look.
    static void TryOn(const Item& champ, gear::GearSubType slot, const Item& gear);
    /// His model wears what he wears.
    static void EndTryOn(const Item& champ);
};

}

#pragma once

#include <string>

#include "game/bi/StrellBiParameterConstants.h"
#include "game/character/ItemList.h"

namespace character {

/// What the analytics events of champs, gear and passes say of the item, in the slots that they share. An event adds
/// its own with `Merged` of `BiTables.h`.
class ItemFacts {
public:
    using Record = CharacterModelInfoData;

    /// Texts 10 to 14 and 23: id, type, stats, play style, traits and index.
    static bi::StrParams Champ(const Record& champ);
    /// The same, with text 15: whether the player plays with him.
    static bi::StrParams Champ(const Record& champ, bool isActive);
    /// The same slots, but for 15.
    static bi::StrParams Gear(const Record& gear);
    static bi::StrParams Pass(const Record& pass);
    /// Numbers 0 to 2: experience, what the next tier takes, and the tier from 0.
    static bi::FloatParams Progress(const Record& item);
    /// Integer 16; see `CharacterModelUtility`.
    static bi::IntParams Rarity(const Record& item);

    static const char* ActiveText(bool isActive) { return isActive ? "active" : "inactive"; }
    static bool IsSelected(const Item& champ);
};

}

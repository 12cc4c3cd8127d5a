#pragma once

#include "game/character/model/GearVFX.h"

namespace character {

/// What the better gear sets leave on the court: coloured steps, a trace of the racket, its hits, and sparks around a
/// champ who runs in the best outfits. Gear templates name them by the set's animal.
class PlainGearEffects {
public:
    /// All champs share the list.
    static std::shared_ptr<const GearVFX> All();
};

}

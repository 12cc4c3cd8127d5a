#pragma once

#include "game/Namespaces.h"

namespace character {

/// What plain champs are made of and what they can wear and hold: heads, hair, clothes, shoes, rackets and the crown.
class PlainWardrobe {
public:
    /// Makes a template of each known.
    static void Register();
};

}

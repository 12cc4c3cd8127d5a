#pragma once

#include "engine/render/Renderer.h"
#include "game/Namespaces.h"

namespace character {

/// What plain champs are made of and what they can wear and hold: heads, hair, clothes, shoes, rackets and the crown.
class PlainWardrobe {
public:
    /// Makes a template of each known.
    static void Register();
    /// Only faces change.
    static void ShowMood(Renderer& piece, bool isSad);
};

}

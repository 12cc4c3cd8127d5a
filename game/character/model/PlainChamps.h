#pragma once

#include "game/Namespaces.h"

namespace character {

/// The champs that ship with the app, their gear and their rackets, made of plain shapes.
class PlainChamps {
public:
    /// Makes their templates known, and hands the tables that lead to them to `CharacterDataHandler`.
    static void Load();
};

}

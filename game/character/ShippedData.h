#pragma once

#include "game/Namespaces.h"

namespace gameContent {
struct KeyValuePairData;
}

namespace character {

/// What ships with the app lets matches be played without a server: templates, tables, bots and a collection of two
/// champs with their gear.
class ShippedData {
public:
    /// Fills the stores and selects the first champ.
    static void Load();

    /// Gives the server's tables to the stores that read them.
    static void ReadKeyValuePairs(const gameContent::KeyValuePairData& pairs);
};

}

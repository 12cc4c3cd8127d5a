#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace character {

/// A stat or trait of an item.
struct Attribute {
    engine::Text name;
    engine::Text value;
    engine::Text displayType;
};
RECORD(Attribute, name, value, displayType)

/// The names of a champ's traits.
struct TraitType {
    static constexpr const char* Character = "Character";
    static constexpr const char* Color = "Mood";
    static constexpr const char* Racket = "Racket";
    static constexpr const char* Expression = "Feels";
    static constexpr const char* Accessory = "Bling";
    static constexpr const char* Animation = "Moves";
    static constexpr const char* Blind = "Blind";
    /// The play style.
    static constexpr const char* Style = "Style";
};

}

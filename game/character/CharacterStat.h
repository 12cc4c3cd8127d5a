#pragma once

#include <compare>
#include <string>

namespace character {

/// A named stat; stats are ordered by value alone.
struct CharacterStat {
    std::string Name;
    float Value = 0;

    std::partial_ordering operator<=>(const CharacterStat& other) const { return Value <=> other.Value; }
    bool operator==(const CharacterStat& other) const { return Value == other.Value; }
};

}

#pragma once

#include <string>
#include <vector>

#include "game/Namespaces.h"
#include "game/character/filter/FilterConfig.h"
#include "game/character/filter/FilterSet.h"

namespace character {
struct CharacterModelInfoData;
}

namespace inventory {

/// One kind of filter that is a choice of values: its list in a filter set, and what a record must have to pass. Values
/// are numbers here, so that one piece of code serves all kinds.
struct FilterKind {
    FilterType type{};
    std::vector<int> (*chosen)(const FilterSet& set) = nullptr;
    void (*choose)(FilterSet& set, const std::vector<int>& values) = nullptr;
    bool (*matches)(const character::CharacterModelInfoData& record, int value) = nullptr;
    std::string (*nameOf)(int value) = nullptr;
    /// Null for grades and seasons.
    FilterCommonUiData (*configuredLook)(int value) = nullptr;
    /// All values but `All`. Grades and seasons have none of their own: what is offered depends on the player's items.
    std::vector<int> values;

    /// `All` is chosen, or as many values as there are.
    bool IsEverything(const std::vector<int>& chosenValues) const;
    /// How the value is shown.
    FilterCommonUiData LookOf(int value) const;

    /// In the order in which a collection is filtered. Only the price range is no such kind.
    static const std::vector<FilterKind>& All();
    /// Null for the price range.
    static const FilterKind* Find(FilterType type);
};

}

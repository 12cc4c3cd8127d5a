#pragma once

#include <optional>
#include <string_view>

#include "engine/data/Json.h"

namespace core {

/// Evaluates the rules that the server sends with its content: a JSON object whose first member names an operator and
/// holds its arguments.
///
/// The notation is the published one with these differences, on which the rules rely. "in", "cat", "merge", "log", "!"
/// and "!!" take their arguments as written. "and" and "or" give booleans. "var" has no default, and a number picks
/// from the array held by the data's first member. Sums and products are fractions, which never equal whole numbers.
/// Comparisons treat texts like "1.10" as versions. There is no "!==", "map", "filter", "reduce" or "substr".
class JsonLogic {
public:
    /// None when the rule gives nothing. Whatever fails makes the whole rule false.
    static std::optional<engine::Json> Apply(std::string_view jsonExpression,
                                             std::optional<std::string_view> jsonData = std::nullopt);
    /// The rule answers yes. Anything but a boolean is no.
    static bool Holds(std::string_view jsonExpression, std::string_view jsonData);
    /// The name of the expression's first member. Throws when there is none.
    static std::string ExtractOpSymbol(const engine::Json& expression);
};

}

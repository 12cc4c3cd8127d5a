#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

struct KeyValuePairs {
    std::string key;
    /// Often a JSON document.
    std::string value;
};
RECORD(KeyValuePairs, key, value)

/// Tables and settings that the server publishes as texts. Each belongs to one reader, which gets all of them.
struct KeyValuePairData {
    std::vector<gameContent::KeyValuePairs> KeyValuePairs;

    /// The value of this key, or else of the first key that contains it; null when there is none.
    const std::string* Find(std::string_view key) const;
    const std::string* FindExact(std::string_view key) const;
    /// For a reader that needs the value: no pairs at all and an empty value are reported in its words.
    ///
    ///     if (auto* text = data.Require(data.Find("GEAR_ABILITIES"), Tag, "No abilities")) Read(*text);
    const std::string* Require(const std::string* value, std::string_view tag, std::string_view complaint) const;
};
RECORD(KeyValuePairData, KeyValuePairs)

}

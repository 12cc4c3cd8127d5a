#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace api {

/// Builds and takes apart the query of web addresses. Only `AddQueries` encodes; nothing decodes.
class QueryUtil {
public:
    using Pairs = std::vector<std::pair<std::string, Text>>;

    static std::string AddQueries(std::string_view url, const Pairs& pairs);
    /// All values of each key.
    static OrderedMap<std::string, std::vector<std::string>> GetProperties(std::string_view url);
    /// Keeps the first value of each key.
    static std::string StripDuplicateKeys(std::string_view url);
    /// For an address whose keys are unique.
    static OrderedMap<std::string, std::string> GetQueryFromFinalUrl(std::string_view url);
};

}

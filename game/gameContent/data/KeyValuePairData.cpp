/*
 * Looks up texts by key in list order, without copying them. Results point into KeyValuePairs, so
 * changing that list can leave them dangling.
 */
#include "game/gameContent/data/KeyValuePairData.h"

#include "engine/text/Strings.h"

namespace gameContent {

const std::string* KeyValuePairData::FindExact(std::string_view key) const {
    auto found = std::ranges::find(KeyValuePairs, key, &gameContent::KeyValuePairs::key);
    return found != KeyValuePairs.end() ? &found->value : nullptr;
}

const std::string* KeyValuePairData::Find(std::string_view key) const {
    // An exact key wins even when a longer key containing it stands earlier.
    if (const std::string* value = FindExact(key)) return value;
    auto found = std::ranges::find_if(KeyValuePairs, [&](const auto& pair) { return Contains(pair.key, key); });
    return found != KeyValuePairs.end() ? &found->value : nullptr;
}

const std::string* KeyValuePairData::Require(const std::string* value, std::string_view tag,
                                             std::string_view complaint) const {
    // A null value among existing pairs is returned without a report.
    if (!KeyValuePairs.empty() && (!value || !value->empty())) return value;
    CustomLogger::LogError(tag, complaint);
    return nullptr;
}

}

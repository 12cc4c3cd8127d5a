/*
 * Turns a setting's JSON value into text and looks up a country in a comma-separated list.
 */
#include "game/common/remoteconfig/IRemoteConfigService.h"

namespace common {

std::string IRemoteConfigService::ToPlainText(const Json& value) {
    return value.IsObject() || value.IsArray() ? value.ToString() : value.AsText();
}

bool IRemoteConfigService::ListsRegion(std::string_view list, std::string_view countryCode) {
    if (list.empty()) return false;
    // Only the ends are trimmed: "US, IN" matches "US" but not "IN", whose entry keeps its blank.
    std::vector<std::string> regions = Split(TrimView(list), ",");
    return std::ranges::any_of(regions, [&](const std::string& one) { return one == "ALL" || one == countryCode; });
}

}

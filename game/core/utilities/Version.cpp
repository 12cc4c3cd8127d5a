/*
 * Reads two to four dotted numbers; one unreadable or negative part refuses the whole text.
 */
#include "game/core/utilities/Version.h"

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace core {

std::optional<Version> Version::Parse(std::string_view text) {
    auto parts = Split(text, ".");
    if (parts.size() < 2 || parts.size() > 4) return std::nullopt;
    Version version;
    for (size_t i = 0; i < parts.size(); ++i) {
        auto number = engine::Parse<int>(parts[i]);
        if (!number || *number < 0) return std::nullopt;
        // Unfilled places keep -1, so "1.2" sorts before "1.2.0".
        version.parts_[i] = *number;
    }
    return version;
}

}

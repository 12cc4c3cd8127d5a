/*
 * Copies a template from left to right, putting arguments in place of its items and single braces
 * in place of doubled ones.
 */
#include "engine/text/Fill.h"

#include <charconv>

namespace engine {

namespace {

/// Appends the value for the item at the start of `rest` and drops the item; false when it can't be filled.
bool FillItem(std::string& result, std::string_view& rest, std::span<const TextArg> args) {
    size_t end = rest.find('}');
    if (end == rest.npos) return false;
    std::string_view item = rest.substr(1, end - 1);
    size_t index = 0;
    // For "{0:n0}" this reads index 0 and leaves ":n0"; "{}" and "{x}" have no index and fail.
    auto [after, error] = std::from_chars(item.data(), item.data() + item.size(), index);
    item.remove_prefix(after - item.data());
    if (error != std::errc() || index >= args.size() || !(item.empty() || item[0] == ':')) return false;
    result += ToText(args[index], item.substr(item.empty() ? 0 : 1));
    rest.remove_prefix(end + 1);
    return true;
}

}

std::string FillAll(std::string_view format, std::span<const TextArg> args) {
    std::string result;
    for (std::string_view rest = format; !rest.empty();) {
        if (rest.starts_with("{{") || rest.starts_with("}}")) {
            result += rest[0];
            rest.remove_prefix(2);
        } else if (rest[0] != '{' || !FillItem(result, rest, args)) {
            // A brace that opens no fillable item is copied alone and scanning goes on behind it,
            // so "{x {0}}" with 5 gives "{x 5}".
            result += rest[0];
            rest.remove_prefix(1);
        }
    }
    return result;
}

}

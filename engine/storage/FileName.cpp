/*
 * Cuts a text to length, then replaces byte by byte, so a letter of two bytes in UTF-8 becomes
 * "__".
 */
#include "engine/storage/FileName.h"

#include <algorithm>

namespace engine {

namespace {

constexpr size_t longest = 100;

bool IsSafe(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '.' || c == '_' ||
           c == '-';
}

}

std::string SafeFileName(std::string_view text) {
    if (text.empty()) return "_";
    std::string name(text.substr(0, longest));
    std::replace_if(name.begin(), name.end(), [](char c) { return !IsSafe(c); }, '_');
    // Only the leading dots go: "..a.b" becomes "__a.b".
    for (char& c : name) {
        if (c != '.') break;
        c = '_';
    }
    return name;
}

}

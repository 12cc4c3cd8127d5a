/*
 * Checks typed addresses by their form alone: text is cut at "@" and at dots, and each piece has
 * to be non-empty and made of permitted signs.
 */
#include "game/settings/cash/EmailAddress.h"

#include <algorithm>

#include "engine/text/Strings.h"

namespace settings {

namespace {

// Only lower-case letters pass, so callers lower the text first where capitals are to count. Empty
// text fails, which lets IsLabel read front() and back() after it.
bool ConsistsOf(std::string_view text, std::string_view signs) {
    return !text.empty() && std::ranges::all_of(text, [&](char c) {
        return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || signs.find(c) != signs.npos;
    });
}

bool IsAtom(std::string_view text) { return ConsistsOf(text, "!#$%&'*+/=?^_`{|}~-"); }

bool IsLocalPart(std::string_view text) { return std::ranges::all_of(engine::Split(text, "."), IsAtom); }

bool IsLabel(std::string_view text) { return ConsistsOf(text, "-") && text.front() != '-' && text.back() != '-'; }

}

bool IsEmailAddress(std::string_view text) {
    auto halves = engine::Split(text, "@");
    if (halves.size() != 2) return false;
    auto labels = engine::Split(halves[1], ".");
    return IsLocalPart(halves[0]) && labels.size() >= 2 && std::ranges::all_of(labels, IsLabel);
}

bool IsPayPalId(std::string_view text) {
    std::string id = engine::ToLower(text);
    return IsLocalPart(id) || IsEmailAddress(id);
}

}

/*
 * Compares texts ignoring the case of ASCII letters only; all other bytes must match exactly.
 */
#include "engine/data/Text.h"

#include <algorithm>

namespace engine {

static char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; }

bool SameAnyCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return Lower(x) == Lower(y); });
}

}

/*
 * Shortens large counts to a number with K, M or B once the value reaches the caller's start
 * value.
 */
#include "game/core/text/IntExtensions.h"

#include <cmath>

#include "engine/text/ToText.h"

namespace core {

std::string IntExtensions::FormatUsingAbbrevation(int64_t value, int64_t startValue) {
    if (value < startValue) return ToText(value, "N0");

    float number = static_cast<float>(value);
    const char* suffix = "";
    // A value under 1'000 matches neither branch and stays undivided, without a suffix: 500 gives
    // "500".
    if (value >= 1'000 && value < 1'000'000) {
        number /= 1e3f;
        suffix = "K";
    } else if (value >= 1'000'000) {
        bool isMillions = number < 1e9f;
        number /= isMillions ? 1e6f : 1e9f;
        suffix = isMillions ? "M" : "B";
    }
    return ToText(number, std::trunc(number) == number ? "F0" : "F2") + suffix;
}

}

/*
 * Reads numbers and bools from text without regard to the user's locale. The number
 * specialisations of Parse share ParseNumber, which trims, drops a plus sign and, for fractions,
 * the group commas, then demands that std::from_chars use up the whole rest.
 */
#include "engine/text/Parse.h"

#include <charconv>
#include <cmath>

#include "engine/text/Strings.h"

namespace engine {

namespace {

/// Drops the commas of "1,234,567.5"; false when they don't part thousands.
bool DropGroups(std::string& number) {
    size_t digits = std::min(number.find_first_of(".eE"), number.size());
    size_t groupEnd = digits;
    // Goes from right to left, so an erased comma doesn't shift those still to come. In
    // "1,234,567.5" the commas at 5 and 1 each lie 4 before their group's end, at 9 and 5; "12,34"
    // fails with 3.
    for (size_t comma; (comma = number.rfind(',', groupEnd)) != number.npos; groupEnd = comma) {
        if (comma > digits || groupEnd - comma != 4) return false;
        number.erase(comma, 1);
        if (comma == 0) return false;
    }
    return true;
}

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    std::string number = Trim(text);
    // std::from_chars takes no plus sign. "+-5" keeps its own and so fails instead of reading as
    // -5.
    if (number.starts_with('+') && !number.starts_with("+-")) number.erase(0, 1);
    if constexpr (std::is_floating_point_v<T>) {
        if (!DropGroups(number)) return {};
    }
    T value{};
    const char* last = number.data() + number.size();
    auto [end, error] = std::from_chars(number.data(), last, value);
    if (error != std::errc() || end != last) return {};
    if constexpr (std::is_floating_point_v<T>) {
        // std::from_chars also reads "inf" and "nan".
        if (!std::isfinite(value)) return {};
    }
    return value;
}

}

template <>
std::optional<int32_t> Parse(std::string_view text) {
    return ParseNumber<int32_t>(text);
}
template <>
std::optional<uint32_t> Parse(std::string_view text) {
    return ParseNumber<uint32_t>(text);
}
template <>
std::optional<int64_t> Parse(std::string_view text) {
    return ParseNumber<int64_t>(text);
}
template <>
std::optional<uint64_t> Parse(std::string_view text) {
    return ParseNumber<uint64_t>(text);
}
template <>
std::optional<float> Parse(std::string_view text) {
    return ParseNumber<float>(text);
}
template <>
std::optional<double> Parse(std::string_view text) {
    return ParseNumber<double>(text);
}

template <>
std::optional<bool> Parse(std::string_view text) {
    std::string word = ToLower(TrimView(text));
    if (word == "true") return true;
    if (word == "false") return false;
    return {};
}

}

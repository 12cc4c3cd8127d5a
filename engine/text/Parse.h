#pragma once
// Safe reading of values, the same on every device: Parse<int>(text).value_or(0).

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// None for anything but a whole, in-range value with white space around it at most.
/// Fractions may have groups of thousands and an exponent ("1,234.5", "2e3"); bools read "true" and "false" in any
/// case.
template <class T>
std::optional<T> Parse(std::string_view text);

template <>
std::optional<int32_t> Parse(std::string_view text);
template <>
std::optional<uint32_t> Parse(std::string_view text);
template <>
std::optional<int64_t> Parse(std::string_view text);
template <>
std::optional<uint64_t> Parse(std::string_view text);
template <>
std::optional<float> Parse(std::string_view text);
template <>
std::optional<double> Parse(std::string_view text);
template <>
std::optional<bool> Parse(std::string_view text);

}

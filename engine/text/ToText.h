#pragma once
// Values as text, the same on every device: 1234.5, True.

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

/// One value on its way into a text: text, whole number, fraction, bool or anything with ToString().
class TextArg {
public:
    template <class T>
        requires std::convertible_to<const T&, std::string_view>
    TextArg(const T& value) : text(std::string_view(value)) {}

    template <std::integral T>
    TextArg(T value) : isNumber(!std::same_as<T, bool> && !std::same_as<T, char>) {
        if constexpr (std::same_as<T, bool>) {
            text = value ? "True" : "False";
        } else if constexpr (std::same_as<T, char>) {
            text = value;
        } else {
            text = std::to_string(value);
        }
    }

    TextArg(float value);
    TextArg(double value);

    template <class T>
        requires(!std::convertible_to<const T&, std::string_view> && requires(const T& value) { value.ToString(); })
    TextArg(const T& value) : text(value.ToString()) {
        isNumber = LooksLikeNumber(text);
    }

    std::string text;
    bool isNumber = false;

private:
    static bool LooksLikeNumber(std::string_view text);
};

/// Fractions are plain decimals with at most 7 (float) or 15 (double) digits and no trailing zeros.
inline std::string ToText(TextArg value) { return std::move(value.text); }

/// Numbers in one of the forms "N2" (1,234.50), "F2" (1234.50) and "G" (1234.5), or by a pattern of `0` (digit), `#`
/// (digit when needed), `,` (groups) and `.` with other characters around it: "0.00", "#.##", "0 sec".
/// Halves round away from zero. What is no number, or no such form, gives the plain text.
std::string ToText(const TextArg& value, std::string_view format);

/// The fewest decimals that read back as exactly this number.
std::string RoundTripText(float value);
std::string RoundTripText(double value);

}

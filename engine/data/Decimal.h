#pragma once

#include <fmt/format.h>

#include <compare>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

/// A result too large for a Decimal, or a division by zero.
class DecimalError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// An exact decimal number for money: 96 bits of digits and a scale of 0 to 28 places that is kept, so 2.50 stays
/// "2.50". What needs more digits is rounded half to even; what is too large throws DecimalError.
class Decimal {
public:
    constexpr Decimal() = default;
    template <class T>
        requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
    constexpr Decimal(T whole) : low_(whole < 0 ? 0 - uint64_t(whole) : uint64_t(whole)), negative_(whole < 0) {}

    /// Reads "-12.50", ".5" or "1.2e3"; nothing else around it.
    static std::optional<Decimal> TryParse(std::string_view text);
    /// As TryParse, but throws DecimalError.
    static Decimal Parse(std::string_view text);
    /// Takes 7 (float) or 15 (double) significant digits.
    static Decimal From(float value);
    static Decimal From(double value);

    /// Every digit of the scale, trailing zeros included, always with '.'.
    std::string ToString() const;
    double ToDouble() const;
    float ToFloat() const;
    /// Cut towards zero; throws DecimalError when out of range.
    int64_t ToInt64() const;
    int ToInt() const;

    /// At most so many places; halves go to the even neighbour.
    Decimal Round(int places = 0) const;
    /// Without the digits behind the point.
    Decimal Truncate() const;
    int Scale() const { return scale_; }

    Decimal operator-() const;
    friend Decimal operator+(const Decimal& a, const Decimal& b);
    friend Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }
    friend Decimal operator*(const Decimal& a, const Decimal& b);
    /// Exact with as few places as that needs, else to the last digit that fits.
    friend Decimal operator/(const Decimal& a, const Decimal& b);
    Decimal& operator+=(const Decimal& b) { return *this = *this + b; }
    Decimal& operator-=(const Decimal& b) { return *this = *this - b; }
    Decimal& operator*=(const Decimal& b) { return *this = *this * b; }
    Decimal& operator/=(const Decimal& b) { return *this = *this / b; }

    /// By value: 2.5 equals 2.50.
    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);
    friend bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }

private:
    friend struct DecimalMath;

    uint64_t low_ = 0;
    uint32_t high_ = 0;
    uint8_t scale_ = 0;
    bool negative_ = false;
};

}

template <>
struct fmt::formatter<engine::Decimal> : fmt::formatter<std::string_view> {
    auto format(const engine::Decimal& value, fmt::format_context& context) const {
        return fmt::formatter<std::string_view>::format(value.ToString(), context);
    }
};

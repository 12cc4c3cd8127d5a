/*
 * Calculates with decimals held as a sign, an integer of up to 96 bits and a scale, the value
 * being digits / 10^scale. DecimalMath does the work in 320-bit integers: sums, products,
 * quotients and parsed text are first formed there and then handed to Fit, which rounds them and
 * detects overflow. Make builds the result. Rounding to given places, truncating and negating
 * can't outgrow the type, so they go to Make without Fit. Conversions from and to floating point
 * go through text.
 */
#include "engine/data/Decimal.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

// Wide enough for the largest intermediate value: 96 bits of digits times 10^57.
using Wide = unsigned _BitInt(320);

static constexpr int MaxScale = 28;
static constexpr Wide MaxDigits = (Wide(1) << 96) - 1;

// Exponents 0 to 59 are valid. Quotient needs the highest, 57: 28 to align the scales and 29 for
// the places of the result.
static constexpr auto PowersOfTen = [] {
    std::array<Wide, 60> powers{1};
    for (size_t i = 1; i < powers.size(); ++i) powers[i] = powers[i - 1] * 10;
    return powers;
}();
static Wide Power(int exponent) { return PowersOfTen[size_t(exponent)]; }

struct DecimalMath {
    static Wide Digits(const Decimal& value) { return Wide(value.high_) << 64 | value.low_; }

    // Expects digits within 96 bits and a scale of 0 to 28, as higher bits would be cut off
    // silently. Zero never gets a minus sign; Compare relies on this, because it looks at the
    // signs first.
    static Decimal Make(bool negative, Wide digits, int scale) {
        Decimal result;
        result.low_ = uint64_t(digits);
        result.high_ = uint32_t(digits >> 64);
        result.scale_ = uint8_t(scale);
        result.negative_ = negative && digits != 0;
        return result;
    }

    static Wide DropPlaces(Wide digits, int places, bool moreBelow) {
        // Needed for correctness: with a power of 1, `half` and `lost` would both be 0, which
        // looks like a tie and would round odd digits up.
        if (places == 0) return digits;
        Wide power = Power(places), half = power / 2, kept = digits / power, lost = digits % power;
        // A tie goes to the even neighbour, unless something not zero was already cut off below
        // it. Dropping one place turns 25 into 2 and 35 into 4, but 25 with moreBelow into 3.
        bool up = lost > half || (lost == half && (moreBelow || kept % 2 == 1));
        return kept + Wide(up);
    }

    // Rounds once, to the most places that the type can hold. moreBelow: digits below the given ones were not zero.
    static Decimal Fit(bool negative, Wide digits, int scale, bool moreBelow = false) {
        // Starts with the fewest places that must go to reach a scale of 28 and drops one more
        // until the digits fit. Each try starts from the original digits, so nothing is rounded
        // twice.
        for (int drop = std::max(0, scale - MaxScale); drop <= scale; ++drop) {
            if (digits >= (MaxDigits + 1) * Power(drop)) continue;
            Wide kept = DropPlaces(digits, drop, moreBelow);
            // Rounding up can carry just past 96 bits; then the next turn drops another place.
            if (kept <= MaxDigits) return Make(negative, kept, scale - drop);
        }
        // Even without any places the whole part is too large.
        throw DecimalError("decimal overflow");
    }

    static Decimal WithoutTrailingZeros(Decimal value) {
        Wide digits = Digits(value);
        int scale = value.scale_;
        for (; scale > 0 && digits % 10 == 0; --scale) digits /= 10;
        return Make(value.negative_, digits, scale);
    }

    // Brings both to the larger scale, which the result keeps if it fits: 1.5 + 2.25 is 150 + 225
    // at scale 2, so 3.75. As Wide has no sign, differing signs subtract the smaller amount from
    // the larger and take the sign of the larger.
    static Decimal Sum(const Decimal& a, const Decimal& b) {
        int scale = std::max(a.scale_, b.scale_);
        Wide x = Digits(a) * Power(scale - a.scale_), y = Digits(b) * Power(scale - b.scale_);
        if (a.negative_ == b.negative_) return Fit(a.negative_, x + y, scale);
        return x >= y ? Fit(a.negative_, x - y, scale) : Fit(b.negative_, y - x, scale);
    }

    static Decimal Product(const Decimal& a, const Decimal& b) {
        // The scales add up: 2.50 * 1.5 is 250 * 15 at scale 3, so 3.750.
        return Fit(a.negative_ != b.negative_, Digits(a) * Digits(b), a.scale_ + b.scale_);
    }

    static Decimal Quotient(const Decimal& a, const Decimal& b) {
        if (Digits(b) == 0) throw DecimalError("division by zero");
        bool negative = a.negative_ != b.negative_;
        // An exact quotient keeps the difference of the scales: 7.50 / 2.5 is 750 / 25 at scale 1,
        // so 3.0. This choice also keeps the exponent in the next line from going negative.
        int scale = std::max(0, a.scale_ - b.scale_);
        Wide above = Digits(a) * Power(scale + b.scale_ - a.scale_), below = Digits(b);
        if (above % below == 0) return Fit(negative, above / below, scale);
        // One place more than can be kept, so that Fit always has a digit to round by.
        above *= Power(MaxScale + 1 - scale);
        // 1 / 8 gets here because 1 isn't divisible by 8: it becomes 10^29 / 8 at scale 29, and
        // cutting the zeros leaves 0.125. A remainder is passed on as moreBelow, so that a seeming
        // tie is rounded up.
        return WithoutTrailingZeros(Fit(negative, above / below, MaxScale + 1, above % below != 0));
    }

    static std::strong_ordering Compare(const Decimal& a, const Decimal& b) {
        // A negative number is below any other that isn't; the flags are swapped because true
        // counts as greater than false.
        if (a.negative_ != b.negative_) return b.negative_ <=> a.negative_;
        int scale = std::max(a.scale_, b.scale_);
        Wide x = Digits(a) * Power(scale - a.scale_), y = Digits(b) * Power(scale - b.scale_);
        // Of two negative numbers the one with the larger amount is the smaller.
        if (a.negative_) std::swap(x, y);
        return x < y ? std::strong_ordering::less : x > y ? std::strong_ordering::greater : std::strong_ordering::equal;
    }
};

std::optional<Decimal> Decimal::TryParse(std::string_view text) {
    size_t at = 0;
    bool negative = !text.empty() && text[0] == '-';
    if (!text.empty() && (text[0] == '-' || text[0] == '+')) ++at;

    // 40 digits decide every rounding; of those behind them only counts whether one is not zero.
    Wide digits = 0;
    // Counts the digits behind the point; it goes below zero when the number ends in zeros that
    // `digits` doesn't hold.
    int64_t scale = 0;
    bool any = false, point = false, moreBelow = false;
    for (; at < text.size(); ++at) {
        char c = text[at];
        if (c == '.' && !point) {
            point = true;
            continue;
        }
        if (c < '0' || c > '9') break;
        any = true;
        if (digits < Power(40)) {
            digits = digits * 10 + Wide(c - '0');
            scale += point;
        } else {
            moreBelow |= c != '0';
            // A digit left out before the point still makes the number ten times larger; one
            // behind the point changes only the rounding.
            scale -= !point;
        }
    }
    if (!any) return std::nullopt;

    if (at < text.size()) {
        if (text[at] != 'e' && text[at] != 'E') return std::nullopt;
        // from_chars takes a minus but no plus, so a plus is skipped here. One followed by a minus
        // stays and makes "1e+-5" fail.
        if (++at < text.size() && text[at] == '+' && at + 1 < text.size() && text[at + 1] != '-') ++at;
        int64_t exponent = 0;
        const char* end = text.data() + text.size();
        auto [stop, error] = std::from_chars(text.data() + at, end, exponent);
        if (stop != end || (error != std::errc() && error != std::errc::result_out_of_range)) return std::nullopt;
        // from_chars leaves `exponent` untouched when it is out of range, so a huge one of the
        // same sign stands in.
        if (error != std::errc()) exponent = text[at] == '-' ? -1'000'000'000 : 1'000'000'000;
        scale -= std::clamp<int64_t>(exponent, -1'000'000'000, 1'000'000'000);
    }

    // Zero keeps its places, so "0.00" has scale 2, and no exponent can make it too large.
    if (digits == 0) return DecimalMath::Make(false, 0, int(std::clamp<int64_t>(scale, 0, MaxScale)));
    // Keeps the scale within what Fit and the table of powers can take. It ends soon even for a
    // scale of a billion, since the at most 41 digits run out first.
    for (; scale > 56; --scale) { // far below the last place that can be kept
        if (digits == 0) return DecimalMath::Make(false, 0, MaxScale);
        moreBelow |= digits % 10 != 0;
        digits /= 10;
    }
    // The digits aren't zero here, so 10^29 or more times them exceeds 96 bits. Smaller shifts are
    // multiplied out: "1.2e3" has digits 12 and scale -2 and becomes 1200.
    if (scale < -MaxScale) return std::nullopt;
    if (scale < 0) {
        digits *= Power(int(-scale));
        scale = 0;
    }
    try {
        return DecimalMath::Fit(negative, digits, int(scale), moreBelow);
    } catch (const DecimalError&) {
        return std::nullopt;
    }
}

Decimal Decimal::Parse(std::string_view text) {
    if (std::optional<Decimal> value = TryParse(text)) return *value;
    throw DecimalError("not a decimal number: " + std::string(text.substr(0, 64)));
}

static Decimal FromDigits(double value, int digits) {
    std::array<char, 64> text;
    // Scientific form has one digit before the point, hence the precision of `digits - 1`. The
    // double 0.1 gives "1.00000000000000e-01" and, without its zeros, 0.1. Infinity and NaN give
    // texts that Parse rejects with DecimalError.
    auto end = std::to_chars(text.begin(), text.end(), value, std::chars_format::scientific, digits - 1).ptr;
    return DecimalMath::WithoutTrailingZeros(Decimal::Parse({text.begin(), end}));
}
Decimal Decimal::From(float value) { return FromDigits(value, 7); }
Decimal Decimal::From(double value) { return FromDigits(value, 15); }

std::string Decimal::ToString() const {
    std::string text;
    auto digits = static_cast<unsigned _BitInt(128)>(DecimalMath::Digits(*this));
    // Writes from the last digit to the first and reverses at the end. Running up to and including
    // place `scale_` guarantees a digit before the point: digits 5 at scale 2 give "0.05".
    for (int place = 0; digits != 0 || place <= scale_; ++place) {
        if (place == scale_ && scale_ > 0) text += '.';
        text += char('0' + int(digits % 10));
        digits /= 10;
    }
    if (negative_) text += '-';
    std::reverse(text.begin(), text.end());
    return text;
}

template <class T>
static T ToFloating(const std::string& text) {
    T value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}
double Decimal::ToDouble() const { return ToFloating<double>(ToString()); }
float Decimal::ToFloat() const { return ToFloating<float>(ToString()); }

int64_t Decimal::ToInt64() const {
    Wide whole = DecimalMath::Digits(*this) / Power(scale_);
    // A negative number may be one larger in amount, 2^63. Negating it as unsigned avoids the
    // overflow that a signed negation would have.
    if (whole > Wide(INT64_MAX) + Wide(negative_)) throw DecimalError("decimal out of the range of an integer");
    return negative_ ? int64_t(0 - uint64_t(whole)) : int64_t(whole);
}

int Decimal::ToInt() const {
    int64_t whole = ToInt64();
    if (whole < INT32_MIN || whole > INT32_MAX) throw DecimalError("decimal out of the range of an integer");
    return int(whole);
}

Decimal Decimal::Round(int places) const {
    // Negative `places` count as 0, and a number that has no more places than asked stays as it
    // is: 2.5 rounded to 3 places is still 2.5.
    int drop = std::max(0, scale_ - std::max(0, places));
    return DecimalMath::Make(negative_, DecimalMath::DropPlaces(DecimalMath::Digits(*this), drop, false),
                             scale_ - drop);
}

Decimal Decimal::Truncate() const {
    return DecimalMath::Make(negative_, DecimalMath::Digits(*this) / Power(scale_), 0);
}

Decimal Decimal::operator-() const { return DecimalMath::Make(!negative_, DecimalMath::Digits(*this), scale_); }
Decimal operator+(const Decimal& a, const Decimal& b) { return DecimalMath::Sum(a, b); }
Decimal operator*(const Decimal& a, const Decimal& b) { return DecimalMath::Product(a, b); }
Decimal operator/(const Decimal& a, const Decimal& b) { return DecimalMath::Quotient(a, b); }
std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) { return DecimalMath::Compare(a, b); }

}

/*
 * Pins down decimal arithmetic, parsing and conversion at the edges of the type: at most 28
 * decimal places and a largest value of 79228162514264337593543950335, or 2^96 - 1. Most checks
 * compare texts, because equality ignores trailing zeros while the number of places is part of the
 * expected result. Ties round to the even neighbour throughout. Values too large to represent must
 * raise DecimalError, while excess decimal places are rounded away.
 */
#include "engine/data/Decimal.h"

#include "tests/support/Test.h"

using namespace engine;

static Decimal D(const char* text) { return Decimal::Parse(text); }

// Sums keep the larger number of places, and products add them up. Quotients start from the
// difference, so 6.00 / 2.0 gives 3.0, and grow when more digits are needed, as 2.50 / 100 gives
// 0.025. The operand ending in 334.5 is already rounded to 334 on parsing, so adding 0.4 leaves
// 334 rather than 335.
TEST(Decimal, Arithmetic) {
    struct {
        const char* a;
        char operation;
        const char *b, *result;
    } cases[] = {
        {"2.50", '+', "1", "3.50"},
        {"0.1", '+', "0.2", "0.3"},
        {"1.0", '-', "1.00", "0.00"},
        {"-0.75", '+', "0.5", "-0.25"},
        {"79228162514264337593543950334.5", '+', "0.4", "79228162514264337593543950334"},
        {"79228162514264337593543950335", '+', "0.4", "79228162514264337593543950335"},
        {"2.50", '*', "1.20", "3.0000"},
        {"1.125", '*', "100.5", "113.0625"},
        {"0.00000000000005", '*', "0.00000000000005", "0.0000000000000000000000000025"},
        {"0.000000000000015", '*', "0.00000000000001", "0.0000000000000000000000000002"},
        {"0.000000000000025", '*', "0.00000000000001", "0.0000000000000000000000000002"},
        {"2.50", '/', "100", "0.025"},
        {"6.00", '/', "2", "3.00"},
        {"6.00", '/', "2.0", "3.0"},
        {"10", '/', "4", "2.5"},
        {"1", '/', "3", "0.3333333333333333333333333333"},
        {"2", '/', "3", "0.6666666666666666666666666667"},
        {"200", '/', "3", "66.666666666666666666666666667"},
        {"-1", '/', "8", "-0.125"},
        {"79228162514264337593543950335", '/', "2", "39614081257132168796771975168"},
        {"12.5000", '/', "1.0000000000000000000000000000", "12.5"},
        {"100.00", '/', "1.0000000000000000000000000000", "100"},
        {"0.00", '/', "1.0000000000000000000000000000", "0"},
    };
    for (const auto& [a, operation, b, result] : cases) {
        Decimal x = D(a), y = D(b);
        // Anything other than '+', '-' or '*' is treated as division.
        Decimal value = operation == '+' ? x + y : operation == '-' ? x - y : operation == '*' ? x * y : x / y;
        EXPECT_EQ(value.ToString(), result) << a << ' ' << operation << ' ' << b;
    }
}

TEST(Decimal, NeverGivesAWrongValueInPlaceOfAnOverflow) {
    Decimal largest = D("79228162514264337593543950335");
    EXPECT_THROW(largest + 1, DecimalError);
    EXPECT_THROW(largest + D("0.5"), DecimalError); // the half goes up to the even neighbour
    EXPECT_THROW(-largest - 1, DecimalError);
    EXPECT_THROW(largest * 10, DecimalError);
    EXPECT_THROW(largest / D("0.0000000000000000000000000001"), DecimalError);
    EXPECT_THROW(largest / 0, DecimalError);
    EXPECT_THROW(largest.ToInt64(), DecimalError);
    EXPECT_THROW(D("3000000000").ToInt(), DecimalError);
    EXPECT_THROW(Decimal::From(1e30), DecimalError);
    EXPECT_THROW(Decimal::From(std::nan("")), DecimalError);
    // Conversion cuts the fraction off before the range check; rounding to -9223372036854775809
    // first would overflow.
    EXPECT_EQ(D("-9223372036854775808.9").ToInt64(), INT64_MIN);
}

// Covers exponents too long for any integer type: with zero digits the value is still 0, a hugely
// negative one rounds to zero at 28 places, and a hugely positive one is refused. Digits past the
// 28th place still count: a lone 5 in the 29th is a tie and goes to zero, but a further 1 behind
// it tips the result upwards.
TEST(Decimal, ReadsTexts) {
    struct {
        const char *text, *result;
    } cases[] = {
        {"2.50", "2.50"},
        {"-0.00", "0.00"},
        {".5", "0.5"},
        {"5.", "5"},
        {"+7", "7"},
        {"1.25e3", "1250"},
        {"125E-2", "1.25"},
        {"1e+2", "100"},
        {"0e999999999999999999999", "0"},
        {"1e-999999999999999999999", "0.0000000000000000000000000000"},
        {"0.33333333333333333333333333335", "0.3333333333333333333333333334"},
        {"0.00000000000000000000000000005", "0.0000000000000000000000000000"},
        {"0.000000000000000000000000000050000000000000000000000001", "0.0000000000000000000000000001"},
        {"79228162514264337593543950335", "79228162514264337593543950335"},
    };
    for (const auto& [text, result] : cases) EXPECT_EQ(D(text).ToString(), result) << text;

    // 1e29 is refused for its size, as 1e28 is the largest power of ten below the limit. Spaces,
    // commas and hex are not skipped or interpreted.
    for (const char* text : {"", "-", ".", "1.2.3", "1,5", " 1", "1 ", "1e", "1e+-5", "e5", "0x10", "nan", "1e29",
                             "79228162514264337593543950336", "1e999999999999999999999"})
        EXPECT_FALSE(Decimal::TryParse(text)) << text;
}

TEST(Decimal, RoundsAndConverts) {
    EXPECT_EQ(D("2.345").Round(2).ToString(), "2.34");
    EXPECT_EQ(D("2.355").Round(2).ToString(), "2.36");
    EXPECT_EQ(D("-2.5").Round().ToString(), "-2");
    // Rounding to more places than the value has adds no zeros.
    EXPECT_EQ(D("2.5").Round(2).ToString(), "2.5");
    EXPECT_EQ(D("-2.99").Truncate().ToString(), "-2");
    EXPECT_EQ(D("-2.99").ToInt(), -2);

    EXPECT_EQ(Decimal::From(0.1f).ToString(), "0.1");
    // A float can't hold 16777217 and stores 16777216; seven significant digits then make it
    // 16777220. Likewise the sum below loses its trailing 4 in the 17th digit and becomes 0.3.
    EXPECT_EQ(Decimal::From(16777217.0f).ToString(), "16777220");
    EXPECT_EQ(Decimal::From(0.1 + 0.2).ToString(), "0.3");
    EXPECT_EQ(D("2.50").ToDouble(), 2.5);
    EXPECT_EQ(D("0.1").ToFloat(), 0.1f);
}

TEST(Decimal, ComparesByValue) {
    EXPECT_EQ(D("2.5"), D("2.500"));
    EXPECT_EQ(D("-0"), 0);
    EXPECT_LT(D("-3"), D("-2.9"));
    EXPECT_LT(D("-1"), D("0.0"));
    // Bringing both to 28 places would need far more than 96 bits, so the comparison must not
    // overflow on the way.
    EXPECT_GT(D("79228162514264337593543950335"), D("0.0000000000000000000000000001"));
}

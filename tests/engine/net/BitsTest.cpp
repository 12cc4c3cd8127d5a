/*
 * Checks the exact bytes that BitWriter produces and that BitReader gets the same values back.
 * Small numbers take fewer bytes, and a bool takes one bit, so what follows it need not start on a
 * byte. Reader and writer must therefore use the same types in the same order, with Align at the
 * same places. After a failed read the reader stays failed and returns empty values.
 */
#include "engine/net/BitReader.h"
#include "engine/net/BitWriter.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

enum class Ball : uint8_t { Served = 0, Out = 3, Rolling = 6 };

template <class... Args>
std::string Packed(const Args&... args) {
    BitWriter out;
    (out.Write(args), ...);
    return HexUpper(out.Data());
}

}

TEST(Bits, TravelInTheAgreedForm) {
    // Up to 240 a number is its own byte. F1 to F8 lead one more byte: 2287 is 240 + 7 * 256 +
    // 255. F9 leads two bytes holding the number less 2288, high byte first; from FA on the plain
    // number follows, low byte first.
    EXPECT_EQ(Packed(uint64_t(240)), "F0");
    EXPECT_EQ(Packed(uint64_t(241)), "F101");
    EXPECT_EQ(Packed(uint64_t(2287)), "F8FF");
    EXPECT_EQ(Packed(uint64_t(2288)), "F90000");
    EXPECT_EQ(Packed(uint64_t(67823)), "F9FFFF");
    EXPECT_EQ(Packed(uint64_t(67824)), "FAF00801");
    EXPECT_EQ(Packed(uint64_t(16777216)), "FB00000001");
    EXPECT_EQ(Packed(1.0f), "FB0000803F");
    EXPECT_EQ(Packed(-12.46f), "FB295C47C1");
    EXPECT_EQ(Packed(0.0f), "00");
    EXPECT_EQ(Packed(-0.0f), "FB00000080");
    // The sign goes into the lowest bit: -1 is 1, 1 is 2, -7 is 13 and 7 is 14.
    EXPECT_EQ(Packed(0, -1, 1, -7, 7, 100, -100), "0001020D0EC8C7");
    EXPECT_EQ(Packed("a\U0001F3BE"), "0361F9CF4CF9D6CE");
    // Bools take one bit and the other values here eight, low bits first: a 1 and then 3 in eight
    // bits give 07 as the first byte; the last four bits are zero filling.
    EXPECT_EQ(Packed(true, Ball::Out, false, true, false, 3, 2), "07644000");
    EXPECT_EQ(Packed(std::vector<int>{1, -1}, uint8_t(4)), "02020104");
}

TEST(Bits, ReadBackWhatWasWritten) {
    std::vector<uint64_t> edges{0, 240, 241, 2287, 2288, 67823, 67824, (1ull << 56) - 1, 1ull << 56, ~0ull};
    std::vector<Vec3> drag{{1, 2, 3}, {-4, 0, 1e-20f}};
    BitWriter out;
    out.Write(true);
    out.Write(edges);
    out.Write(std::numeric_limits<int>::min());
    out.Write("größer \U0001F3BE");
    out.Write(drag);
    out.Write(Ball::Rolling);
    out.Align();
    out.Write(uint8_t(9));
    out.Write(true);
    out.Append(Bytes{1, 2});

    BitReader in(out.Data());
    EXPECT_TRUE(in.Read<bool>());
    EXPECT_EQ(in.Read<std::vector<uint64_t>>(), edges);
    EXPECT_EQ(in.Read<int>(), std::numeric_limits<int>::min());
    EXPECT_EQ(in.Read<std::string>(), "größer \U0001F3BE");
    EXPECT_EQ(in.Read<std::vector<Vec3>>(), drag);
    EXPECT_EQ(in.Read<Ball>(), Ball::Rolling);
    in.Align();
    EXPECT_EQ(in.Read<uint8_t>(), 9);
    EXPECT_TRUE(in.Read<bool>());
    ByteView rest = in.Rest();
    EXPECT_EQ(Bytes(rest.begin(), rest.end()), (Bytes{1, 2}));
    EXPECT_FALSE(in.Failed());
    in.Read<bool>();
    EXPECT_TRUE(in.Failed());
}

TEST(Bits, WhatCannotBeReadFailsForGood) {
    auto fails = [](auto type, Bytes bytes) {
        BitReader in(bytes);
        auto value = in.Read<decltype(type)>();
        return in.Failed() && value == decltype(type){} && in.Read<uint8_t>() == 0;
    };
    EXPECT_TRUE(fails(uint64_t(), {}));
    EXPECT_TRUE(fails(uint64_t(), {0xFF, 1, 2, 3, 0}));
    EXPECT_TRUE(fails(uint32_t(), {0xFC, 0, 0, 0, 0, 1, 0})) << "more than 32 bits";
    EXPECT_TRUE(fails(1.0f, {0xFB, 0, 0, 0xC0, 0x7F, 0})) << "not a number";
    EXPECT_TRUE(fails(std::string(), {0xFF, 255, 255, 255, 255, 255, 255, 255, 255, 1})) << "a length of 2^64 - 1";
    EXPECT_TRUE(fails(std::string(), {2, 'a', 0xF1})) << "half a character";
    EXPECT_TRUE(fails(std::vector<int>(), {200, 1, 2}));
}

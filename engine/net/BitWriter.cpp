/*
 * Turns values into a growing byte array. The overloads end in WriteBits or Append, which share
 * the array and a count of the bits used, so both must keep the two in step.
 */
#include "engine/net/BitWriter.h"

#include <algorithm>
#include <bit>
#include <stdexcept>

#include "engine/text/Unicode.h"

namespace engine {

// Fills the last byte from its lowest free bit. After a single bool, a uint8_t is split: seven
// bits go into the first byte, one into the next.
void BitWriter::WriteBits(uint64_t value, int count) {
    while (count > 0) {
        int used = int(bits_ % 8);
        if (used == 0) data_.push_back(0);
        int taken = std::min(8 - used, count);
        data_.back() |= uint8_t((value & ((1u << taken) - 1)) << used);
        value >>= taken;
        count -= taken;
        bits_ += size_t(taken);
    }
}

// One byte up to 240, two up to 2287, three up to 67823; above that a byte that tells how many follow, lowest first.
void BitWriter::Write(uint64_t value) {
    // 1000 becomes 243, 248, since 760 is 2 * 256 + 248. 70000 needs 17 bits, so 250 and three
    // bytes follow.
    if (value <= 240) return WriteBits(value, 8);
    if (value <= 2287) {
        WriteBits((value - 240) / 256 + 241, 8);
        return WriteBits((value - 240) % 256, 8);
    }
    if (value <= 67823) {
        WriteBits(249, 8);
        WriteBits((value - 2288) / 256, 8);
        return WriteBits((value - 2288) % 256, 8);
    }
    int bytes = std::max(3, int(std::bit_width(value) + 7) / 8);
    WriteBits(uint64_t(247 + bytes), 8);
    WriteBits(value, bytes * 8);
}

// The sign moves to the lowest bit, so that small negative numbers stay short.
void BitWriter::Write(int32_t value) {
    // -1 becomes 1, 1 becomes 2, -3 becomes 5. Widened first, the lowest int32_t can be doubled
    // without overflow.
    int64_t wide = value;
    Write(uint64_t(wide * 2) ^ uint64_t(wide >> 63));
}

void BitWriter::Write(float value) { Write(uint64_t(std::bit_cast<uint32_t>(value))); }

void BitWriter::Write(Vec3 value) {
    Write(value.x);
    Write(value.y);
    Write(value.z);
}

void BitWriter::Write(std::string_view text) {
    std::u16string units = ToUtf16(text);
    Write(uint64_t(units.size()));
    for (char16_t unit : units) Write(uint64_t(unit));
}

void BitWriter::WriteCount(size_t count) {
    if (count > 255) throw std::length_error("a message holds at most 255 items in a row");
    WriteBits(count, 8);
}

void BitWriter::Append(ByteView bytes) {
    data_.insert(data_.end(), bytes.begin(), bytes.end());
    // Counts the inserted bytes as used; otherwise the next WriteBits would go by an outdated bit
    // count.
    Align();
}

}

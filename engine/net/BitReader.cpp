/*
 * Decodes numbers, vectors and text from packed bits, lowest bit first. Integers and text lengths
 * share one variable-length form, and floats travel as the integer with the same bits. The first
 * failure sticks: from then on reads yield zero or empty values.
 */
#include "engine/net/BitReader.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>

#include "engine/text/Unicode.h"

namespace engine {

uint64_t BitReader::Fail() {
    failed_ = true;
    return 0;
}

uint64_t BitReader::ReadBits(int count) {
    // position_ stays within the data, so the subtraction can't wrap.
    if (failed_ || size_t(count) > data_.size() * 8 - position_) return Fail();
    uint64_t value = 0;
    for (int done = 0; done < count;) {
        // Goes byte by byte: four bits from position 6 are the top two of one byte, then the
        // lowest two of the next, which land in bits 2 and 3.
        int used = int(position_ % 8);
        int taken = std::min(8 - used, count - done);
        uint64_t bits = (data_[position_ / 8] >> used) & ((1u << taken) - 1);
        value |= bits << done;
        done += taken;
        position_ += size_t(taken);
    }
    return value;
}

void BitReader::Read(uint64_t& value) {
    // The first byte picks the length: 241 then 5 gives 245, 249 then two zeros gives 2288, and
    // 250 to 255 announce 3 to 8 bytes.
    uint64_t first = ReadBits(8);
    if (first <= 240)
        value = first;
    else if (first <= 248)
        value = (first - 241) * 256 + ReadBits(8) + 240;
    else if (first == 249)
        value = ReadBits(8) * 256, value += ReadBits(8) + 2288;
    else
        value = ReadBits(int(first - 247) * 8);
    // A missing later byte would otherwise leave an offset such as 240.
    if (failed_) value = 0;
}

void BitReader::Read(uint32_t& value) {
    auto wide = Read<uint64_t>();
    value = uint32_t(wide <= std::numeric_limits<uint32_t>::max() ? wide : Fail());
}

void BitReader::Read(int32_t& value) {
    auto packed = Read<uint32_t>();
    // Unfolds the sign from the lowest bit: 0, 1, 2, 3 become 0, -1, 1, -2.
    value = int32_t((packed >> 1) ^ (0u - (packed & 1)));
}

void BitReader::Read(float& value) {
    value = std::bit_cast<float>(Read<uint32_t>());
    if (!std::isfinite(value)) value = float(Fail());
}

void BitReader::Read(Vec3& value) {
    Read(value.x);
    Read(value.y);
    Read(value.z);
    if (failed_) value = Vec3(0);
}

void BitReader::Read(std::string& text) {
    text.clear();
    auto length = Read<uint64_t>();
    // A unit takes at least one byte, so a greater length can't be true; refusing it here avoids a
    // huge allocation.
    if (length > (data_.size() * 8 - position_) / 8) return void(Fail());
    std::u16string units(length, 0);
    for (char16_t& unit : units) {
        auto value = Read<uint64_t>();
        unit = char16_t(value <= 0xFFFF ? value : Fail());
    }
    if (!failed_) text = ToUtf8(units);
}

ByteView BitReader::Rest() {
    Align();
    size_t from = position_ / 8;
    position_ = data_.size() * 8;
    return failed_ ? ByteView() : ByteView(data_.subspan(from));
}

}

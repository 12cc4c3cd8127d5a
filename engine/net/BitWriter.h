#pragma once
// Packs values bit by bit, lowest bit first, in the form in which match messages travel.

#include <type_traits>

#include "engine/crypto/Bytes.h"
#include "engine/math/Math.h"

namespace engine {

/// The type of a value decides how it is written, and BitReader reads the same type back:
/// a bool takes one bit; a uint8_t or an enumeration one byte; other whole numbers and floats take as few bytes as
/// their value needs; a text its length and UTF-16 code units; a vector up to 255 items after their count.
class BitWriter {
public:
    void Write(bool value) { WriteBits(value, 1); }
    void Write(uint8_t value) { WriteBits(value, 8); }
    void Write(uint32_t value) { Write(uint64_t(value)); }
    void Write(uint64_t value);
    void Write(int32_t value);
    void Write(float value);
    void Write(Vec3 value);
    void Write(std::string_view text);
    void Write(const std::string& text) { Write(std::string_view(text)); }
    void Write(const char* text) { Write(std::string_view(text)); }

    template <class E>
        requires std::is_enum_v<E>
    void Write(E value) {
        Write(uint8_t(value));
    }

    template <class T>
    void Write(const std::vector<T>& items) {
        WriteCount(items.size());
        for (const T& item : items) Write(item);
    }

    /// On to the next byte.
    void Align() { bits_ = data_.size() * 8; }

    /// Whole bytes, from the next byte on. BitReader::Rest reads them.
    void Append(ByteView bytes);

    const Bytes& Data() const { return data_; }

private:
    void WriteBits(uint64_t value, int count);
    void WriteCount(size_t count);

    Bytes data_;
    size_t bits_ = 0;
};

}

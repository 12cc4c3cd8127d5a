#pragma once
// Reads what BitWriter packed. The bytes may come from anybody.

#include <optional>
#include <type_traits>

#include "engine/crypto/Bytes.h"
#include "engine/math/Math.h"

namespace engine {

/// Once something can't be read, the reader has failed for good and answers zeros and empty texts.
class BitReader {
public:
    explicit BitReader(ByteView data) : data_(data) {}

    template <class T>
    T Read() {
        T value{};
        Read(value);
        return value;
    }

    void Read(bool& value) { value = ReadBits(1) != 0; }
    void Read(uint8_t& value) { value = uint8_t(ReadBits(8)); }
    void Read(uint32_t& value);
    void Read(uint64_t& value);
    void Read(int32_t& value);
    /// Infinity and "not a number" count as unreadable: no rule of the game could live with them.
    void Read(float& value);
    void Read(Vec3& value);
    void Read(std::string& text);

    template <class E>
        requires std::is_enum_v<E>
    void Read(E& value) {
        value = E(Read<uint8_t>());
    }

    template <class T>
    void Read(std::vector<T>& items) {
        items.resize(Read<uint8_t>());
        for (T& item : items) Read(item);
        if (failed_) items.clear();
    }

    /// On to the next byte.
    void Align() { position_ = (position_ + 7) / 8 * 8; }

    /// All that is left, from the next byte on.
    ByteView Rest();

    bool Failed() const { return failed_; }

private:
    uint64_t ReadBits(int count);
    uint64_t Fail();

    ByteView data_;
    size_t position_ = 0;
    bool failed_ = false;
};

}

#pragma once

#include <bit>
#include <cstdint>

namespace engine {

/// Tells whether any of many numbers changed, without keeping them.
class Fingerprint {
public:
    void Add(uint64_t number) { value_ = (value_ ^ number) * 0x9E3779B97F4A7C15u + (value_ >> 29); }
    void Add(float number) { Add(static_cast<uint64_t>(std::bit_cast<uint32_t>(number))); }

    bool operator==(const Fingerprint&) const = default;

private:
    uint64_t value_ = 1;
};

}

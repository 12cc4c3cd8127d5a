#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

/// Finds the positions of keys in a long list by their hash; the list itself belongs to OrderedMap.
class KeyIndex {
public:
    /// Indexes the key at the next position.
    void Add(size_t hash);
    void Clear() { slots_.clear(), count_ = 0; }

    /// The next position whose key may have this hash, or `None`. Start with step 0.
    size_t Next(size_t hash, size_t& step) const;

    static constexpr size_t None = SIZE_MAX;

private:
    struct Slot {
        uint32_t hash = 0;
        uint32_t position = Free;
    };
    static constexpr uint32_t Free = UINT32_MAX;

    void Place(Slot slot);

    std::vector<Slot> slots_; // a power of two, at most half full
    size_t count_ = 0;
};

}

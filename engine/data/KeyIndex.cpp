/*
 * An open-addressing hash table that keeps a mixed 32-bit hash and a list position for each key,
 * so a hit is only a candidate whose key the caller must compare.
 */
#include "engine/data/KeyIndex.h"

#include <utility>

namespace engine {

// Spreads the plain hashes of small integers over all bits.
static uint32_t Mix(size_t hash) { return uint32_t((uint64_t(hash) * 0x9E3779B97F4A7C15u) >> 32); }

void KeyIndex::Add(size_t hash) {
    // Keeps half the slots free, so that probing ends: the 33rd key turns 64 slots into 128.
    if (slots_.size() < 2 * (count_ + 1)) {
        std::vector<Slot> old(std::exchange(slots_, std::vector<Slot>(slots_.empty() ? 64 : slots_.size() * 2)));
        for (const Slot& slot : old)
            if (slot.position != Free) Place(slot);
    }
    Place({Mix(hash), uint32_t(count_++)});
}

void KeyIndex::Place(Slot slot) {
    size_t at = slot.hash;
    while (slots_[at & (slots_.size() - 1)].position != Free) ++at;
    slots_[at & (slots_.size() - 1)] = slot;
}

size_t KeyIndex::Next(size_t hash, size_t& step) const {
    if (slots_.empty()) return None;
    for (uint32_t mixed = Mix(hash);;) {
        // Moves step past this slot, so the next call resumes behind a rejected candidate.
        const Slot& slot = slots_[(mixed + step++) & (slots_.size() - 1)];
        if (slot.position == Free) return None;
        if (slot.hash == mixed) return slot.position;
    }
}

}

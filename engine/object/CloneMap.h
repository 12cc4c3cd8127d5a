#pragma once

#include <unordered_map>

#include "engine/object/Object.h"

namespace engine::detail {

/// Knows, while objects are cloned, which copy stands for which original. Copies get their identity before they are
/// constructed, so that references between them hold whatever the order of construction.
class CloneMap {
public:
    CloneMap() = default;
    CloneMap(const CloneMap&) = delete;
    ~CloneMap();

    /// Gives the copy of `original` an identity; it will live `shift` bytes from the original.
    void Announce(const Object& original, std::ptrdiff_t shift);
    /// For an object that was constructed already.
    void Add(const Object& original, const Object& copy, std::ptrdiff_t shift);

    const Identity* Find(const ObjectSlot* slot) const;
    /// The announced identity for the copy under construction, once.
    bool Claim(const Object& original, ObjectSlot*& slot, uint64_t& id);

    /// References copied inside this scope point into the copy.
    class Scope {
    public:
        explicit Scope(CloneMap& map) : previous_(activeClone) { activeClone = &map; }
        ~Scope() { activeClone = previous_; }

    private:
        CloneMap* previous_;
    };

private:
    struct Entry {
        Identity identity;
        bool claimed;
    };
    std::unordered_map<const ObjectSlot*, Entry> copies_;
};

}

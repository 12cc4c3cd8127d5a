#pragma once

#include <atomic>
#include <cstdint>
#include <stdexcept>
#include <string_view>

namespace engine {

class Object;

/// Thrown by `ref->` on a reference whose object is gone or was never there.
struct MissingReference : std::runtime_error {
    explicit MissingReference(std::string_view type);
};

/// Thrown when another thread than an app's main one makes objects or follows references.
struct WrongThread : std::logic_error {
    WrongThread();
};

namespace detail {

/// Where references look whether their object lives. Slots are recycled, never freed, so a reference may outlive
/// its object by any time. The state is the object's id, or id + 1 while a destroyed object waits for its memory
/// to be freed at the end of the frame; ids are even and never used twice.
struct ObjectSlot {
    std::atomic<uint64_t> state{0};
    ObjectSlot* next = nullptr;
};

/// What a copied reference points to while objects are being cloned.
struct Identity {
    ObjectSlot* slot = nullptr;
    uint64_t id = 0;
    std::ptrdiff_t shift = 0;
};

class CloneMap;
extern constinit thread_local CloneMap* activeClone;
extern constinit thread_local bool isWorkerThread;

const Identity* FindCloned(const ObjectSlot* slot);
[[noreturn]] void ThrowMissing(std::string_view type);
[[noreturn]] void ThrowWrongThread();

}

}

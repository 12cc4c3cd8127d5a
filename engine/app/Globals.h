#pragma once

#include <array>
#include <atomic>
#include <mutex>
#include <vector>

namespace engine::detail {

/// One app's values of all `Global`s. Reading takes no lock.
class Globals {
public:
    Globals() = default;
    Globals(const Globals&) = delete;
    ~Globals();

    void* Find(uint32_t index) const {
        Chunk* chunk = chunks_[index / chunkSize].load(std::memory_order_acquire);
        return chunk ? (*chunk)[index % chunkSize].load(std::memory_order_acquire) : nullptr;
    }
    void* Make(uint32_t index, void* (*make)(const void*), const void* initial, void (*destroy)(void*));

    /// Newest first. A value that another one's end brings to life again is destroyed as well.
    void Clear();

private:
    static constexpr uint32_t chunkSize = 256;
    using Chunk = std::array<std::atomic<void*>, chunkSize>;
    struct Made {
        uint32_t index;
        void* value;
        void (*destroy)(void*);
    };

    std::array<std::atomic<Chunk*>, 64> chunks_{};
    std::recursive_mutex mutex_;
    std::vector<Made> made_;
};

}

#include "engine/app/Globals.h"

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/app/Global.h"

namespace engine::detail {

namespace {

uint32_t IndexOf(std::atomic<uint32_t>& index) {
    static std::atomic<uint32_t> last{0};
    uint32_t known = index.load(std::memory_order_acquire);
    if (known) return known;
    uint32_t fresh = ++last;
    return index.compare_exchange_strong(known, fresh) ? fresh : known;
}

}

void* FindGlobal(std::atomic<uint32_t>& index) { return App::Current().Globals().Find(IndexOf(index)); }

void* MakeGlobal(std::atomic<uint32_t>& index, void* (*make)(const void*), const void* initial,
                 void (*destroy)(void*)) {
    return App::Current().Globals().Make(IndexOf(index), make, initial, destroy);
}

Globals::~Globals() {
    Clear();
    for (auto& chunk : chunks_) delete chunk.load();
}

void* Globals::Make(uint32_t index, void* (*make)(const void*), const void* initial, void (*destroy)(void*)) {
    std::lock_guard lock(mutex_);
    if (void* value = Find(index)) return value;
    if (index / chunkSize >= chunks_.size()) throw std::length_error("too many globals");

    void* value = make(initial);
    auto& chunk = chunks_[index / chunkSize];
    if (!chunk.load()) chunk.store(new Chunk{}, std::memory_order_release);
    (*chunk.load())[index % chunkSize].store(value, std::memory_order_release);
    made_.push_back({index, value, destroy});
    return value;
}

void Globals::Clear() {
    while (true) {
        Made newest;
        {
            std::lock_guard lock(mutex_);
            if (made_.empty()) return;
            newest = made_.back();
            made_.pop_back();
        }
        newest.destroy(newest.value);
        (*chunks_[newest.index / chunkSize].load())[newest.index % chunkSize].store(nullptr);
    }
}

}

/*
 * Gives each object its identity: a slot from a pool shared by the process, and an even id. The
 * constructors take a slot, or claim the one a CloneMap announced for the copy; MarkDead raises
 * the slot's state by one; the destructor zeroes it and puts the slot on the free list. References
 * compare their id with the state and so never need to touch a freed object. The mutex guards list
 * and counters, while states are atomics that are read without it.
 */
#include "engine/object/Object.h"

#include <fmt/format.h>

#include <deque>
#include <mutex>

#include "engine/object/CloneMap.h"

namespace engine {

MissingReference::MissingReference(std::string_view type)
    : std::runtime_error(fmt::format("a {} was used that is not there", type)) {}

WrongThread::WrongThread() : std::logic_error("objects belong to their app's main thread") {}

namespace detail {

constinit thread_local CloneMap* activeClone = nullptr;
constinit thread_local bool isWorkerThread = false;

void ThrowMissing(std::string_view type) { throw MissingReference(type); }
void ThrowWrongThread() { throw WrongThread(); }

namespace {

struct SlotPool {
    std::mutex mutex;
    // A deque that grows at its end doesn't move its elements, so slot pointers in objects and
    // references stay valid.
    std::deque<ObjectSlot> slots;
    ObjectSlot* free = nullptr;
    uint64_t lastId = 0;
    size_t live = 0;
};

SlotPool& Pool() {
    // Never deleted, so that static objects can still return their slots while the process ends.
    static SlotPool* pool = new SlotPool;
    return *pool;
}

ObjectSlot* TakeSlot(uint64_t& id) {
    if (isWorkerThread) ThrowWrongThread();
    SlotPool& pool = Pool();
    std::lock_guard lock(pool.mutex);
    ObjectSlot* slot = pool.free;
    if (slot)
        pool.free = slot->next;
    else
        slot = &pool.slots.emplace_back();
    // Steps of two keep id + 1 free for MarkDead: the first object gets 2 and reads 3 once dead.
    id = pool.lastId += 2;
    slot->state.store(id, std::memory_order_relaxed);
    ++pool.live;
    return slot;
}

void ReturnSlot(ObjectSlot* slot) {
    SlotPool& pool = Pool();
    std::lock_guard lock(pool.mutex);
    slot->state.store(0, std::memory_order_relaxed);
    slot->next = pool.free;
    pool.free = slot;
    --pool.live;
}

}

const Identity* FindCloned(const ObjectSlot* slot) { return activeClone->Find(slot); }

CloneMap::~CloneMap() {
    // A claimed slot belongs to a copy whose destructor returns it; returning it here too would
    // put it on the free list twice.
    for (auto& [original, entry] : copies_)
        if (!entry.claimed) ReturnSlot(entry.identity.slot);
}

void CloneMap::Announce(const Object& original, std::ptrdiff_t shift) {
    Identity identity{.shift = shift};
    identity.slot = TakeSlot(identity.id);
    copies_[original.slot_] = {identity, false};
}

void CloneMap::Add(const Object& original, const Object& copy, std::ptrdiff_t shift) {
    copies_[original.slot_] = {{copy.slot_, copy.id_, shift}, true};
}

const Identity* CloneMap::Find(const ObjectSlot* slot) const {
    auto found = copies_.find(slot);
    return found == copies_.end() ? nullptr : &found->second.identity;
}

bool CloneMap::Claim(const Object& original, ObjectSlot*& slot, uint64_t& id) {
    auto found = copies_.find(original.slot_);
    // Refused a second time, so that another copy of the same original takes a fresh slot in its
    // constructor.
    if (found == copies_.end() || found->second.claimed) return false;
    found->second.claimed = true;
    slot = found->second.identity.slot;
    id = found->second.identity.id;
    return true;
}

}

Object::Object() : slot_(detail::TakeSlot(id_)) {}

Object::Object(const Object& other) : std::enable_shared_from_this<Object>() {
    if (!detail::activeClone || !detail::activeClone->Claim(other, slot_, id_)) slot_ = detail::TakeSlot(id_);
}

Object::~Object() { detail::ReturnSlot(slot_); }

void Object::MarkDead() { slot_->state.store(id_ + 1, std::memory_order_relaxed); }

size_t Object::LiveCount() {
    detail::SlotPool& pool = detail::Pool();
    std::lock_guard lock(pool.mutex);
    return pool.live;
}

}

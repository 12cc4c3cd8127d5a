#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/object/Object.h"
#include "engine/object/TypeName.h"

namespace engine {

/// A reference to an Object, or to an interface that an Object implements, which reads empty once the object is
/// destroyed. `if (ref)` asks; `ref->` on an empty one throws MissingReference. Any thread may copy one, only the
/// main thread may follow it. While an object is cloned, copied references into it point into the copy.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* object) : target_(object) {
        if (object) Bind(object);
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const std::shared_ptr<U>& object) : Ref(object.get()) {}
    template <class U>
        requires(std::convertible_to<U*, T*> && !std::same_as<U, T>)
    Ref(const Ref<U>& other) : target_(other.target_), slot_(other.slot_), id_(other.id_) {
        if (detail::activeClone) [[unlikely]]
            PointIntoClone();
    }
    Ref(const Ref& other) : target_(other.target_), slot_(other.slot_), id_(other.id_) {
        if (detail::activeClone) [[unlikely]]
            PointIntoClone();
    }
    Ref& operator=(const Ref& other) = default;

    explicit operator bool() const { return slot_ && slot_->state.load(std::memory_order_relaxed) == id_; }

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!slot_ || slot_->state.load(std::memory_order_relaxed) - id_ > 1) detail::ThrowMissing(TypeName<T>());
        if (detail::isWorkerThread) [[unlikely]]
            detail::ThrowWrongThread();
        return *target_;
    }

    /// The object, or null when it is gone. Not for keeping.
    T* Get() const { return *this ? target_ : nullptr; }

    /// The same object seen as another class or interface; empty when it isn't one.
    template <class U>
    Ref<U> As() const {
        Ref<U> other;
        if (U* cast = dynamic_cast<U*>(Get())) other.Take(cast, slot_, id_);
        return other;
    }

    /// Differs for any two objects that ever lived; stays when the object is gone.
    uint64_t Id() const { return id_; }

    /// Destroyed objects equal none.
    template <class U>
    bool operator==(const Ref<U>& other) const {
        bool here = static_cast<bool>(*this);
        return here == static_cast<bool>(other) && (!here || id_ == other.id_);
    }
    bool operator==(std::nullptr_t) const { return !*this; }
    template <class U>
        requires(std::convertible_to<U*, T*> || std::convertible_to<T*, U*>)
    bool operator==(U* object) const {
        return Get() == object;
    }

private:
    template <class U>
    friend class Ref;

    void Take(T* target, detail::ObjectSlot* slot, uint64_t id) {
        target_ = target;
        slot_ = slot;
        id_ = id;
    }

    template <class U>
    void Bind(U* object) {
        const Object* base;
        if constexpr (std::is_base_of_v<Object, U>) {
            base = object;
        } else {
            base = dynamic_cast<const Object*>(object);
            if (!base) detail::ThrowMissing(TypeName<T>());
        }
        slot_ = base->slot_;
        id_ = base->id_;
    }

    void PointIntoClone() {
        const detail::Identity* copy = slot_ ? detail::FindCloned(slot_) : nullptr;
        if (!copy || slot_->state.load(std::memory_order_relaxed) != id_) return;
        auto* bytes = reinterpret_cast<char*>(const_cast<std::remove_cv_t<T>*>(target_));
        Take(reinterpret_cast<T*>(bytes + copy->shift), copy->slot, copy->id);
    }

    T* target_ = nullptr;
    detail::ObjectSlot* slot_ = nullptr;
    uint64_t id_ = 0;
};

template <class T>
Ref(T*) -> Ref<T>;
template <class T>
Ref(const std::shared_ptr<T>&) -> Ref<T>;

}

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const noexcept { return std::hash<uint64_t>()(ref.Id()); }
};

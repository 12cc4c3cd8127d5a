#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <type_traits>

namespace engine {

namespace detail {

/// The value of one Global in the current app; null when it wasn't made yet. Throws without an app.
void* FindGlobal(std::atomic<uint32_t>& index);
/// Makes it, once, whichever thread asks first.
void* MakeGlobal(std::atomic<uint32_t>& index, void* (*make)(const void*), const void* initial, void (*destroy)(void*));

}

/// State that belongs to the running app: what other code would keep in a mutable static. It is made on first use in
/// the current app and destroyed after the scene objects, newest first. The first use may come from any thread; what
/// happens to the value afterwards is T's affair.
///
///     static inline Global<Ref<PanelManager>> Instance;
///     static inline Global<float> Volume{[] { return 0.5f; }};
template <class T>
class Global {
public:
    constexpr Global() = default;
    constexpr explicit Global(T (*initial)()) : initial_(initial) {}
    Global(const Global&) = delete;

    T& operator*() const {
        void* value = detail::FindGlobal(index_);
        if (!value) [[unlikely]]
            value = detail::MakeGlobal(index_, &Make, this, [](void* object) { delete static_cast<T*>(object); });
        return *static_cast<T*>(value);
    }

    /// Goes through to what a reference or pointer points to.
    decltype(auto) operator->() const {
        if constexpr (requires(T& value) { value.operator->(); })
            return (**this);
        else
            return &**this;
    }

    template <class U>
    T& operator=(U&& value) const {
        return **this = std::forward<U>(value);
    }

    explicit operator bool() const
        requires requires(const T& value) { static_cast<bool>(value); }
    {
        return static_cast<bool>(**this);
    }

private:
    static void* Make(const void* self) {
        auto initial = static_cast<const Global*>(self)->initial_;
        return initial ? new T(initial()) : new T();
    }

    mutable std::atomic<uint32_t> index_{0};
    T (*initial_)() = nullptr;
};

}

#pragma once

#include <array>
#include <atomic>
#include <cstddef>
#include <cstring>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/object/Ref.h"

namespace engine {

/// Keeps a lambda added to an event; it is called until this ends.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<std::atomic<bool>> active) : active_(std::move(active)) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) {
        End();
        active_ = std::move(other.active_);
        return *this;
    }
    /// A copied object subscribes for itself.
    Subscription(const Subscription&) {}
    ~Subscription() { End(); }

    void End() {
        if (active_) *active_ = false;
        active_.reset();
    }

private:
    std::shared_ptr<std::atomic<bool>> active_;
};

namespace detail {

/// Tells one method from another.
class MethodKey {
public:
    MethodKey() = default;
    template <class Method>
    explicit MethodKey(Method method) {
        static_assert(sizeof(Method) <= sizeof(bytes_));
        std::memcpy(bytes_.data(), &method, sizeof(Method));
    }
    bool operator==(const MethodKey&) const = default;

private:
    std::array<std::byte, 2 * sizeof(void*)> bytes_{};
};

struct Handler {
    /// Has an owner whose end ends this handler too.
    bool owned = false;
    /// Set by the scene: stays when all are removed, and goes along when the event's object is cloned.
    bool bound = false;
    Ref<Object> owner;
    MethodKey method;
    std::shared_ptr<std::atomic<bool>> active;
    std::shared_ptr<void> call;

    bool Alive() const { return (!owned || owner) && (!active || *active); }
};

/// The list behind events and queries. It is replaced, never changed, so a raise walks the list as it was.
class Handlers {
public:
    using List = std::vector<Handler>;

    Handlers() = default;
    Handlers(Handlers&& other) noexcept : list_(other.Snapshot()) { other.Clear(true); }
    Handlers& operator=(Handlers&& other) noexcept;

    void Add(Handler handler);
    /// The latest one that was added.
    void Remove(const Object* owner, const MethodKey& method);
    void Clear(bool boundToo);
    bool Any() const;
    size_t Count() const;

    std::shared_ptr<const List> Snapshot() const {
        std::lock_guard lock(mutex_);
        return list_;
    }

private:
    mutable std::mutex mutex_;
    std::shared_ptr<const List> list_;
};

/// Calls what is alive in the list; keeps plain objects alive meanwhile. Logs what a handler throws.
void CallEach(const Handlers& handlers, void (*invoke)(void* call, void* context), void* context);

template <class T>
T* RawOwner(T* owner) {
    return owner;
}
template <class T>
T* RawOwner(const Ref<T>& owner) {
    return owner.Get();
}
template <class T>
T* RawOwner(const std::shared_ptr<T>& owner) {
    return owner.get();
}

template <class Owner>
const Object* AsObject(Owner* owner) {
    if constexpr (std::is_base_of_v<Object, Owner>)
        return owner;
    else
        return dynamic_cast<const Object*>(owner);
}

/// What events and queries share: adding and removing by owner and method, function or lambda.
template <class R, class... Args>
class HandlerSet {
public:
    using Function = std::function<R(Args...)>;

    HandlerSet() = default;
    HandlerSet(HandlerSet&&) = default;
    HandlerSet& operator=(HandlerSet&&) = default;
    /// A copy has only what the scene bound.
    HandlerSet(const HandlerSet& other) {
        if (auto list = other.handlers_.Snapshot())
            for (Handler handler : *list) {
                if (!handler.bound || !handler.Alive()) continue;
                handler.call = std::make_shared<Function>(*static_cast<Function*>(handler.call.get()));
                handlers_.Add(std::move(handler));
            }
    }

    template <class Owner, class Class, class Result, class... Params>
    void Add(const Owner& owner, Result (Class::*method)(Params...)) {
        AddMethod(owner, method, false);
    }
    template <class Owner, class Class, class Result, class... Params>
    void Add(const Owner& owner, Result (Class::*method)(Params...) const) {
        AddMethod(owner, method, false);
    }
    /// A plain function that stays until it is removed.
    void Add(R (*function)(Args...)) { handlers_.Add({.method = MethodKey(function), .call = Keep(function)}); }
    /// A lambda is called as long as its subscription is kept.
    template <class F>
        requires(std::is_class_v<F> && std::is_invocable_v<F&, Args...>)
    [[nodiscard]] Subscription Add(F function) {
        auto active = std::make_shared<std::atomic<bool>>(true);
        handlers_.Add({.active = active, .call = Keep(std::move(function))});
        return Subscription(std::move(active));
    }
    /// As the scene would set it: see Handler::bound.
    template <class Owner, class Method>
    void Bind(const Owner& owner, Method method) {
        AddMethod(owner, method, true);
    }

    template <class Owner, class Method>
    void Remove(const Owner& owner, Method method) {
        if (auto* raw = RawOwner(owner)) handlers_.Remove(AsObject(raw), MethodKey(method));
    }
    void Remove(R (*function)(Args...)) { handlers_.Remove(nullptr, MethodKey(function)); }
    /// All but those that the scene bound.
    void RemoveAll() { handlers_.Clear(false); }
    bool HasListeners() const { return handlers_.Any(); }
    size_t ListenerCount() const { return handlers_.Count(); }

protected:
    template <class Owner, class Method>
    void AddMethod(const Owner& owner, Method method, bool bound) {
        auto* raw = RawOwner(owner);
        if (!raw) return;
        Ref self(raw);
        handlers_.Add({.owned = true,
                       .bound = bound,
                       .owner = Ref<Object>(const_cast<Object*>(AsObject(raw))),
                       .method = MethodKey(method),
                       .call = Keep([self, method](Args... args) -> R {
                           return std::invoke(method, *self.Get(), std::forward<Args>(args)...);
                       })});
    }

    /// In one place: for each lambda anew it would cost the compiler more than all else here.
    static std::shared_ptr<void> Keep(Function function) { return std::make_shared<Function>(std::move(function)); }

    Handlers handlers_;
};

}

}

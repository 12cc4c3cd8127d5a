#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>

#include "engine/object/Ref.h"

namespace engine {

namespace detail {
class Run;

/// What every coroutine of a run knows; the run resumes the innermost one.
struct PromiseBase {
    Run* run = nullptr;
    PromiseBase* caller = nullptr;
    std::coroutine_handle<> handle;
    std::exception_ptr failure;
    /// The object whose method this is. A component's coroutine ends with it; a plain object is held until the
    /// coroutine ends, so a timer that nobody keeps still fires.
    bool isMethod = false;
    Ref<Object> self;
    std::shared_ptr<Object> held;

    void BelongTo(Object& object) {
        isMethod = true;
        self = &object;
        held = object.weak_from_this().lock();
    }

    std::suspend_always initial_suspend() const noexcept { return {}; }
    auto final_suspend() const noexcept {
        struct Ended {
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        return Ended{};
    }
    void unhandled_exception() { failure = std::current_exception(); }
};

/// Hands control to an awaited coroutine; the run goes on with it.
void EnterInner(PromiseBase& caller, PromiseBase& inner);
[[noreturn]] void ThrowAbandoned();

template <class T>
struct PromiseResult : PromiseBase {
    std::optional<T> value;
    template <class U>
    void return_value(U&& result) {
        value.emplace(std::forward<U>(result));
    }
};
template <>
struct PromiseResult<void> : PromiseBase {
    void return_void() const {}
};

}

/// Work that pauses and goes on in later frames, not yet started. Start it on a component (`StartRoutine`) or on the
/// app (`StartPersistent`), or await it inside another one, whose part it then is. Parameters go by value.
template <class T>
class [[nodiscard]] Task {
public:
    struct promise_type : detail::PromiseResult<T> {
        promise_type() = default;
        template <class First, class... Rest>
            requires std::derived_from<First, Object>
        explicit promise_type(First& self, Rest&...) {
            this->BelongTo(const_cast<std::remove_const_t<First>&>(self));
        }

        Task get_return_object() {
            auto handle = std::coroutine_handle<promise_type>::from_promise(*this);
            this->handle = handle;
            return Task(handle);
        }
    };

    Task() = default;
    Task(Task&& other) noexcept : coroutine_(std::exchange(other.coroutine_, nullptr)) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(coroutine_, other.coroutine_);
        return *this;
    }
    ~Task() {
        if (coroutine_) coroutine_.destroy();
    }

    explicit operator bool() const { return static_cast<bool>(coroutine_); }
    detail::PromiseBase* Promise() const { return coroutine_ ? &coroutine_.promise() : nullptr; }

    bool await_ready() const { return !coroutine_; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> caller) {
        detail::EnterInner(caller.promise(), coroutine_.promise());
    }
    T await_resume() {
        if (coroutine_ && coroutine_.promise().failure) std::rethrow_exception(coroutine_.promise().failure);
        if constexpr (!std::is_void_v<T>) {
            if (!coroutine_ || !coroutine_.promise().value) detail::ThrowAbandoned();
            return std::move(*coroutine_.promise().value);
        }
    }

private:
    explicit Task(std::coroutine_handle<promise_type> coroutine) : coroutine_(coroutine) {}

    std::coroutine_handle<promise_type> coroutine_;
};

using Routine = Task<void>;

/// A started routine. Stopping one that has ended, or an empty handle, is harmless; a routine that stops itself ends
/// at its next wait. Awaiting it waits for its end. A copied object has no part in the original's routines.
class Running {
public:
    Running() = default;
    explicit Running(std::shared_ptr<detail::Run> run) : run_(std::move(run)) {}
    Running(const Running& other);
    Running(Running&&) = default;
    Running& operator=(const Running&) = default;
    Running& operator=(Running&&) = default;

    void Stop();
    bool Active() const;
    explicit operator bool() const { return Active(); }

private:
    friend struct RunningWait;
    std::shared_ptr<detail::Run> run_;
};

namespace detail {

template <class First>
constexpr bool IsMethodOrPlain() {
    using Bare = std::remove_cvref_t<First>;
    if constexpr (std::is_lvalue_reference_v<First>)
        return std::derived_from<Bare, Object> || std::is_empty_v<Bare>;
    else
        return !std::is_reference_v<First> && !std::is_pointer_v<First>;
}

template <class T>
constexpr bool CanBeKept =
    !std::is_reference_v<T> && !std::is_pointer_v<T> && !std::same_as<std::remove_cv_t<T>, std::string_view>;

template <class... Args>
constexpr bool CheckParameters() {
    if constexpr (sizeof...(Args) > 0) {
        return []<class First, class... Rest>(std::type_identity<First>, std::type_identity<Rest>...) {
            static_assert(IsMethodOrPlain<First>(),
                          "a routine is a method of an engine::Object or a static function, takes its parameters by "
                          "value and is never a lambda with captures");
            static_assert((CanBeKept<Rest> && ...),
                          "a routine's parameters must outlive its caller: take values or Refs, no references, views "
                          "or pointers");
            return true;
        }(std::type_identity<Args>()...);
    }
    return true;
}

}

}

template <class T, class... Args>
struct std::coroutine_traits<engine::Task<T>, Args...> {
    static_assert(engine::detail::CheckParameters<Args...>());
    using promise_type = typename engine::Task<T>::promise_type;
};

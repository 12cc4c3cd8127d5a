#pragma once

#include <functional>
#include <utility>

#include "engine/event/Handlers.h"

namespace engine {

namespace detail {

template <class F>
struct Alive {
    Ref<Object> owner;
    F function;

    template <class... Args>
    auto operator()(Args&&... args) -> std::invoke_result_t<F&, Args...> {
        using Result = std::invoke_result_t<F&, Args...>;
        Object* living = owner.Get();
        if (!living) return Result();
        auto held = living->weak_from_this().lock();
        return std::invoke(function, std::forward<Args>(args)...);
    }
};

}

/// A callback for timers, requests and tweens that does nothing once its owner is gone.
///
///     timer->DelayedExecute(5, WhileAlive(this, [this] { RunTimer(); }));
template <class Owner, class F>
auto WhileAlive(const Owner& owner, F function) {
    return detail::Alive<F>{Ref<Object>(const_cast<Object*>(detail::AsObject(detail::RawOwner(owner)))),
                            std::move(function)};
}

/// The same for a method.
template <class Owner, class Class, class Result, class... Params>
auto WhileAlive(const Owner& owner, Result (Class::*method)(Params...)) {
    return WhileAlive(owner, [self = Ref(detail::RawOwner(owner)), method](Params... args) {
        return ((*self).*method)(std::forward<Params>(args)...);
    });
}

}

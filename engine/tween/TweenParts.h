#pragma once
// How tweens read and write the parts that they are given.

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/event/WhileAlive.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"

namespace engine::detail {

template <class T, class... Options>
concept OneOf = (std::same_as<T, Options> || ...);

/// The type in which a value runs; what merely reads as a number runs as a float.
template <class T>
using TweenType = std::conditional_t<OneOf<std::remove_cvref_t<T>, float, double, int, int64_t, Vec2, Vec3, Color>,
                                     std::remove_cvref_t<T>, float>;

/// What a setter takes.
template <class F>
struct Taken {};
template <class R, class T>
struct Taken<std::function<R(T)>> {
    using Type = TweenType<T>;
};
template <class F>
struct TakenBy {};
template <class F>
    requires requires(F setter) { std::function(setter); }
struct TakenBy<F> : Taken<decltype(std::function(std::declval<F>()))> {};
template <class F>
struct TakenBy<Alive<F>> : TakenBy<F> {};

/// A reference to an object, or a share in an asset.
template <class T>
Ref<T> Hold(T* part) {
    return part;
}
template <class T>
Ref<T> Hold(const Ref<T>& part) {
    return part;
}
template <class T>
auto Hold(const std::shared_ptr<T>& part) {
    if constexpr (std::derived_from<T, Object>)
        return Ref<T>(part);
    else
        return part;
}

inline constexpr auto GetColor = []<class T>(T& part) -> Color {
    if constexpr (requires { part.color; })
        return part.color;
    else
        return part.GetColor();
};
inline constexpr auto SetColor = []<class T>(T& part, Color color) {
    if constexpr (requires { part.color = color; })
        part.color = color;
    else
        part.SetColor(color);
};
inline constexpr auto GetAlpha = []<class T>(T& part) -> float {
    if constexpr (requires { part.alpha; })
        return part.alpha;
    else if constexpr (requires { part.Alpha(); })
        return part.Alpha();
    else
        return GetColor(part).a;
};
inline constexpr auto SetAlpha = []<class T>(T& part, float alpha) {
    if constexpr (requires { part.alpha = alpha; })
        part.alpha = alpha;
    else if constexpr (requires { part.SetAlpha(alpha); })
        part.SetAlpha(alpha);
    else
        SetColor(part, GetColor(part).WithAlpha(alpha));
};

}

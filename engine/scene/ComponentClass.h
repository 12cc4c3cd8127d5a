#pragma once

#include <cstddef>
#include <new>
#include <string_view>
#include <type_traits>

#include "engine/object/TypeName.h"

namespace engine {

class Component;

namespace detail {

/// The hooks that every frame has to think of, for which a class must be known to want them.
enum FrameHook { FrameHookFrame, FrameHookFixedStep, FrameHookLateFrame, FrameHookRectChanged, FrameHookCount };

/// What the scene knows of a component's class.
struct ComponentClass {
    std::string_view name;
    int scriptOrder;
    bool hooks[FrameHookCount];
    std::size_t size;
    std::align_val_t alignment;
    /// Constructs a copy in the given memory; null when the class can't be copied.
    Component* (*copy)(const Component& original, void* memory);
};

// A hook that is overridden has another type than the base's, or can't be seen from here.
#define ENGINE_OVERRIDES(T, hook) (!requires { requires std::is_same_v<decltype(&T::hook), void (Component::*)()>; })

template <class T>
const ComponentClass& ClassOf() {
    static const ComponentClass info{
        .name = TypeName<T>(),
        .scriptOrder = T::scriptOrder,
        .hooks = {ENGINE_OVERRIDES(T, OnFrame), ENGINE_OVERRIDES(T, OnFixedStep), ENGINE_OVERRIDES(T, OnLateFrame),
                  ENGINE_OVERRIDES(T, OnRectChanged)},
        .size = sizeof(T),
        .alignment = std::align_val_t(alignof(T)),
        .copy =
            [] {
                if constexpr (std::is_copy_constructible_v<T>)
                    return +[](const Component& original, void* memory) -> Component* {
                        return new (memory) T(static_cast<const T&>(original));
                    };
                else
                    return static_cast<Component* (*)(const Component&, void*)>(nullptr);
            }(),
    };
    return info;
}

#undef ENGINE_OVERRIDES

}

}

#pragma once

#include <cstddef>
#include <cstdint>
#include <typeinfo>

#include "engine/scene/SceneObject.h"

namespace engine {

/// dynamic_cast for questions that are asked again and again: where a class keeps its T never changes, so it is looked
/// up once for each class.
template <class T>
T* CachedCast(Component& component) {
    struct Place {
        const std::type_info* type;
        std::ptrdiff_t offset;
    };
    constexpr std::ptrdiff_t None = PTRDIFF_MIN;
    thread_local Place places[256];
    const std::type_info* type = &typeid(component);
    Place& place = places[(reinterpret_cast<std::uintptr_t>(type) >> 4) % 256];
    char* start = reinterpret_cast<char*>(&component);
    if (place.type != type) {
        T* found = dynamic_cast<T*>(&component);
        place = {type, found ? reinterpret_cast<char*>(found) - start : None};
    }
    return place.offset == None ? nullptr : reinterpret_cast<T*>(start + place.offset);
}

template <class T>
T* FirstOf(const SceneObject& object) {
    T* first = nullptr;
    object.Each<Component>([&](Component& component) {
        if (!first) first = CachedCast<T>(component);
    });
    return first;
}

}

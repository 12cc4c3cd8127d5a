#pragma once

#include <cstddef>
#include <cstdint>
#include <typeinfo>

namespace engine::detail {

/// Where the objects of one class keep their part of another. That never changes, so it is found out once.
struct CastPlace {
    static constexpr std::ptrdiff_t None = PTRDIFF_MIN;

    const std::type_info *from = nullptr, *to = nullptr;
    std::ptrdiff_t offset = None;

    /// This thread's entry for the two, which may still hold another pair.
    static CastPlace& Of(const std::type_info& from, const std::type_info& to);
};

/// dynamic_cast for questions that a screen asks thousands of times.
template <class T, class Base>
T* QuickCast(Base& object) {
    const std::type_info &from = typeid(object), &to = typeid(T);
    CastPlace& place = CastPlace::Of(from, to);
    char* start = reinterpret_cast<char*>(&object);
    if (place.from != &from || place.to != &to) {
        T* found = dynamic_cast<T*>(&object);
        place = {&from, &to, found ? reinterpret_cast<char*>(found) - start : CastPlace::None};
    }
    return place.offset == CastPlace::None ? nullptr : reinterpret_cast<T*>(start + place.offset);
}

}

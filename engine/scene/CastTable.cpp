/*
 * Picks one of 4096 places per thread from the two type addresses; pairs that share a place
 * replace each other.
 */
#include "engine/scene/CastTable.h"

namespace engine::detail {

CastPlace& CastPlace::Of(const std::type_info& from, const std::type_info& to) {
    constexpr std::uintptr_t size = 4096;
    thread_local CastPlace places[size];
    auto a = reinterpret_cast<std::uintptr_t>(&from) >> 3, b = reinterpret_cast<std::uintptr_t>(&to) >> 3;
    return places[(a * 31 + b + (b >> 12)) % size];
}

}

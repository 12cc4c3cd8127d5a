#pragma once
// What every test file needs.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "tests/support/TestApp.h"

namespace glm {

// So that a failed comparison shows the numbers.
inline void PrintTo(const vec2& v, std::ostream* out) { *out << fmt::format("({}, {})", v.x, v.y); }
inline void PrintTo(const vec3& v, std::ostream* out) { *out << fmt::format("({}, {}, {})", v.x, v.y, v.z); }
inline void PrintTo(const vec4& v, std::ostream* out) { *out << fmt::format("({}, {}, {}, {})", v.x, v.y, v.z, v.w); }

}

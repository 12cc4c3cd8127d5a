#pragma once

#include <chrono>
#include <string_view>

/// The same in all processes.
inline double Milliseconds() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

inline void Print(double value, std::string_view unit, std::string_view what) {
    fmt::print("{:8.1f} {:6}  {}\n", value, unit, what);
}

/*
 * Gives the benchmarks a steady clock in milliseconds, the heap in use and one format for their
 * results.
 */
#pragma once

#include <malloc.h>

#include <chrono>
#include <string_view>

/// The same in all processes.
inline double Milliseconds() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

inline double HeapMegabytes() {
    // Large blocks are mapped on their own and missing from uordblks, so hblkhd is added. The word
    // struct is needed because a function has the same name.
    struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
}

inline void Print(double value, std::string_view unit, std::string_view what) {
    fmt::print("{:8.1f} {:6}  {}\n", value, unit, what);
}

#pragma once

#include <array>
#include <cmath>
#include <cstdint>

#include "game/gear/StatModifiers.h"

namespace gear {

/// Stat values have at most 3 decimal places; halves go to the even digit.
inline float RoundStat(double value) { return float(std::nearbyint(value * 1000) / 1000); }

/// A value for some of the stats. The match asks thousands of times a second, so it is flat.
class StatTable {
public:
    bool Has(StatModifiers stat) const { return has_ >> int(stat) & 1; }
    /// 0 when the table doesn't have the stat.
    float operator[](StatModifiers stat) const { return values_[size_t(stat)]; }
    void Add(StatModifiers stat, float value) {
        has_ |= uint64_t(1) << int(stat);
        values_[size_t(stat)] += value;
    }
    void Erase(StatModifiers stat) {
        has_ &= ~(uint64_t(1) << int(stat));
        values_[size_t(stat)] = 0;
    }

private:
    std::array<float, size_t(StatModifiers::None) + 1> values_{};
    uint64_t has_ = 0;
};

}

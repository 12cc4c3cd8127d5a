#pragma once

#include <cstddef>
#include <cstdint>
#include <random>
#include <vector>

#include "engine/math/Math.h"

namespace engine {

/// The game's chance. Rules draw from it in a fixed order, so the same seed gives the same game. Keys, credentials
/// and nonces never come from here.
class Random {
public:
    virtual ~Random() = default;

    /// 0 to 1, both ends included.
    float Value() { return static_cast<float>(Draw()); }
    /// min to max, both ends included.
    float Range(float min, float max) { return min + (max - min) * Value(); }
    /// min to below max; min when there is nothing between.
    int Range(int min, int max);
    /// A point no further than 1 from the middle.
    Vec2 InUnitDisc();
    Vec3 InUnitSphere();

    template <class List>
    auto& Pick(List& list) {
        return list[static_cast<size_t>(Range(0, static_cast<int>(list.size())))];
    }

protected:
    /// 0 to 1, both ends included.
    virtual double Draw() = 0;
};

class SeededRandom : public Random {
public:
    explicit SeededRandom(uint64_t seed) : generator_(seed) {}

protected:
    double Draw() override { return static_cast<double>(generator_() >> 11) / static_cast<double>((1ull << 53) - 1); }

private:
    std::mt19937_64 generator_;
};

/// Gives the numbers that a test has written down, then starts again.
class ScriptedRandom : public Random {
public:
    explicit ScriptedRandom(std::vector<double> values) : values_(std::move(values)) {}
    size_t Drawn() const { return drawn_; }

protected:
    double Draw() override { return values_[drawn_++ % values_.size()]; }

private:
    std::vector<double> values_;
    size_t drawn_ = 0;
};

/// The current app's chance.
Random& Chance();

}

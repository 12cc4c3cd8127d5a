#pragma once

#include "engine/math/Math.h"

namespace engine {

/// A number that stays within 0..1, whatever is assigned.
class Fraction {
public:
    Fraction(float value = 0) : value_(Clamp01(value)) {}
    operator float() const { return value_; }

private:
    float value_;
};

}

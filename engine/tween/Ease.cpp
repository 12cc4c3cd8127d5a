/*
 * Turns the passed part of the time into the part of the way. Eased settles the ends, the linear
 * ease and the flashes first, then finds family and form by arithmetic on the enum value. So
 * Families must keep the order of Ease, with three forms for each family.
 */
#include "engine/tween/Ease.h"

#include "engine/math/Math.h"

namespace engine {

namespace {

constexpr float Overshoot = 1.70158f;

// Each family as it speeds up; the other two forms follow from it.
float Sine(float t) { return 1 - std::cos(t * Pi / 2); }
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Expo(float t) { return std::pow(2.0f, 10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(1 - t * t); }
float Elastic(float t) { return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f); }
float Back(float t) { return t * t * ((Overshoot + 1) * t - Overshoot); }

float Bounce(float t) {
    struct Hop {
        float end, middle, low;
    };
    constexpr float strength = 7.5625f;
    constexpr Hop hops[] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {2.75f, 2.625f, 0.984375f}};
    // Runs backwards from the end. Eased passes `t` from 0 to 1, so this is at most 2.75 and the
    // last hop stops the search. For 0.5 it is 1.375, in the second hop: 1 - (0.015625 + 0.75) =
    // 0.234375.
    float left = (1 - t) * 2.75f;
    const Hop* hop = hops;
    while (left > hop->end) ++hop;
    float distance = (left - hop->middle) / 2.75f;
    return 1 - (strength * distance * distance + hop->low);
}

constexpr float (*Families[])(float) = {Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce};

}

float Eased(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;

    if (ease >= Ease::InFlash) {
        // The way reaches its end at about 0.59 of the time, is back at about 0.3 just before the
        // end, and the check above then jumps to 1.
        float strokes = t * Overshoot;
        int form = static_cast<int>(ease) - static_cast<int>(Ease::InFlash);
        return Eased(static_cast<Ease>(static_cast<int>(Ease::InQuad) + form), strokes <= 1 ? strokes : 2 - strokes);
    }

    // OutCubic has place 7: 7 / 3 = 2 is Cubic and 7 % 3 = 1 is the form mirrored in time and
    // value.
    int place = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    auto* in = Families[place / 3];
    switch (place % 3) {
        case 0:
            return in(t);
        case 1:
            return 1 - in(1 - t);
        default:
            return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    }
}

}

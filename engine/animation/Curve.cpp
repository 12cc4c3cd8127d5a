/*
 * Evaluates cubic curves through keys that the constructor puts in order of time, an order that
 * the search in At depends on.
 */
#include "engine/animation/Curve.h"

#include <algorithm>
#include <cmath>

namespace engine {

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
    // Stable, so of several inner keys at one time the last one given counts from that time on.
    std::stable_sort(keys_.begin(), keys_.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Curve Curve::Line(float fromTime, float fromValue, float toTime, float toValue) {
    float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

float Curve::At(float time) const {
    if (keys_.empty()) return 0;
    if (time <= keys_.front().time) return keys_.front().value;
    if (time >= keys_.back().time) return keys_.back().value;

    // The first key later than `time`. The checks above ensure that it exists and has a key before
    // it, so the length below is above zero.
    auto next =
        std::upper_bound(keys_.begin(), keys_.end(), time, [](float t, const Key& key) { return t < key.time; });
    const Key &a = next[-1], &b = *next;
    if (std::isinf(a.out) || std::isinf(b.in)) return a.value;

    // Slopes are per unit of time, hence the factor `length`. Line(0, 0, 2, 4) has slope 2; at
    // time 1, t is 0.5 and the terms give 0 + 0.5 + 2 - 0.5 = 2.
    float length = b.time - a.time;
    float t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * length * b.in;
}

}

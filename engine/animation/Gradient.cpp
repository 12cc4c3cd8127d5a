/*
 * Samples colour and opacity from two independent lists of keys, blending between neighbours and
 * holding the end values outside.
 */
#include "engine/animation/Gradient.h"

#include "engine/math/Math.h"

namespace engine {

namespace {

template <class Key, class Value>
Value Mix(const std::vector<Key>& keys, Value Key::* value, float time, Value none) {
    if (keys.empty()) return none;
    if (time <= keys.front().time) return keys.front().*value;
    // With keys in order, a strict comparison skips neighbours of equal time, so InverseLerp gets
    // no span of zero length.
    for (size_t i = 1; i < keys.size(); ++i)
        if (time < keys[i].time)
            return Lerp(keys[i - 1].*value, keys[i].*value, InverseLerp(keys[i - 1].time, keys[i].time, time));
    return keys.back().*value;
}

}

Color Gradient::At(float time) const {
    return Mix(colorKeys, &ColorKey::color, time, Color()).WithAlpha(Mix(alphaKeys, &AlphaKey::alpha, time, 1.0f));
}

}

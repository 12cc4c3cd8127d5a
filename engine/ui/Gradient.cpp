/*
 * Samples colours and opacities separately with the same search, so their keys needn't share
 * times, then joins the two results.
 */
#include "engine/ui/Gradient.h"

#include "engine/math/Math.h"

namespace engine {

namespace {

template <class Key, class Mix>
void Blend(const std::vector<Key>& keys, float time, Mix mix) {
    if (keys.empty()) return;
    size_t next = 0;
    while (next < keys.size() && keys[next].time < time) ++next;
    // Before the first key and after the last, both ends are one key. Between keys at 0.2 and 0.6,
    // time 0.3 mixes a quarter.
    const Key& to = keys[std::min(next, keys.size() - 1)];
    const Key& from = next == 0 ? to : keys[next - 1];
    mix(from, to, InverseLerp(from.time, to.time, time));
}

}

Color Gradient::At(float time) const {
    Color color;
    float alpha = 1;
    Blend(colors, time, [&](const ColorKey& a, const ColorKey& b, float t) { color = Lerp(a.color, b.color, t); });
    Blend(alphas, time, [&](const AlphaKey& a, const AlphaKey& b, float t) { alpha = Lerp(a.alpha, b.alpha, t); });
    return color.WithAlpha(alpha);
}

}

/*
 * Does the sums for painted polygons: blends and tints colours, measures a signed area and cuts a
 * convex polygon along a straight edge.
 */
#include "engine/paint/Corner.h"

namespace engine {

Pixel Mix(Pixel a, Pixel b, float t) {
    auto mix = [&](uint8_t from, uint8_t to) { return static_cast<uint8_t>(from + (to - from) * t + 0.5f); };
    return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

Pixel Tinted(Pixel pixel, Pixel tint) {
    auto times = [](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a * b / 255); };
    return {times(pixel.r, tint.r), times(pixel.g, tint.g), times(pixel.b, tint.b), times(pixel.a, tint.a)};
}

// Adds up the triangles that fan out from the first corner, so fewer than three corners give 0.
float AreaOf(std::span<const Corner> polygon) {
    float area = 0;
    for (size_t i = 2; i < polygon.size(); ++i) {
        Vec3 a = polygon[i - 1].at - polygon[0].at, b = polygon[i].at - polygon[0].at;
        area += a.x * b.y - a.y * b.x;
    }
    return area / 2;
}

void Cut(std::vector<Corner>& polygon, Vec3 direction, float least) {
    auto inside = [&](const Corner& corner) { return glm::dot(corner.at, direction) - least; };
    if (std::ranges::all_of(polygon, [&](const Corner& corner) { return inside(corner) >= 0; })) return;
    std::vector<Corner> rest;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Corner &a = polygon[i], &b = polygon[(i + 1) % polygon.size()];
        if (inside(a) >= 0) rest.push_back(a);
        // Strictly below 0, so that a corner right on the edge isn't added a second time.
        if (!(inside(a) * inside(b) < 0)) continue;
        // With `a` 3 inside and `b` 1 outside, t is 3 / (3 + 1): three quarters of the way to `b`.
        float t = inside(a) / (inside(a) - inside(b));
        rest.push_back({Lerp(a.at, b.at, t), Mix(a.color, b.color, t), Lerp(a.uv, b.uv, t)});
    }
    polygon = std::move(rest);
}

}

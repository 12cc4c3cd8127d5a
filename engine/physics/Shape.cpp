#include "engine/physics/Shape.h"

namespace engine {

namespace {

/// Nearer than this is a touch.
constexpr float touch = 1e-4f;

struct Gap {
    float distance;
    Vec3 point;
    Vec3 normal;
};

/// Going to and fro between the nearest points of two convex bodies ends at the nearest pair; with spheres at once.
Gap Between(const Shape& a, const Shape& b) {
    Vec3 onA = a.center, onB = b.Nearest(onA);
    for (int i = 0; i < 32; ++i) {
        Vec3 next = a.Nearest(onB);
        if (glm::distance(next, onA) < touch * 0.1f) break;
        onA = next;
        onB = b.Nearest(onA);
    }
    float apart = glm::distance(onA, onB);
    Vec3 normal = apart > 1e-6f ? (onA - onB) / apart : Vec3(0, 1, 0);
    return {apart - a.radius - b.radius, onB + normal * b.radius, normal};
}

}

Vec3 Shape::Nearest(Vec3 point) const {
    Vec3 local = glm::inverse(rotation) * (point - center);
    Vec3 inside = glm::clamp(local, -half, half);
    return inside == local ? point : center + rotation * inside;
}

Bounds Shape::GetBounds() const {
    Vec3 reach = glm::abs(rotation * Vec3(half.x, 0, 0)) + glm::abs(rotation * Vec3(0, half.y, 0)) +
                 glm::abs(rotation * Vec3(0, 0, half.z)) + Vec3(radius);
    return {center - reach, center + reach};
}

/// The other shape lies wholly behind the plane through its nearest point. So the moving one may go on to that plane
/// without meeting it, and never meets it when it doesn't come nearer to the plane.
std::optional<Meeting> Meet(Shape moving, Vec3 way, const Shape& other, float most) {
    float share = 0;
    for (int i = 0; i < 32; ++i) {
        Gap gap = Between(moving, other);
        if (gap.distance <= touch) return Meeting{share, gap.point, gap.normal, std::max(0.0f, -gap.distance)};
        float approach = -glm::dot(way, gap.normal);
        if (approach <= 0 || approach * (most - share) < gap.distance) return {};
        share += gap.distance / approach;
        moving.center += way * (gap.distance / approach);
    }
    return {};
}

}

/*
 * Builds the points and faces of simple solids. Boxes are put together from squares, and round
 * solids by turning an outline of radius and height about the upright axis, with discs to close
 * their ends. Every face goes through AddFace, which sets its direction by the normals, so the
 * builders needn't care in which order they list corners. Normals tell a direction and don't
 * always have length one.
 */
#include "engine/paint/SolidShape.h"

#include <numeric>

namespace engine {

namespace {

/// Turns the face the way that its normals point.
void AddFace(SolidShape& shape, std::vector<size_t> face) {
    // The cross products around the face add up to a vector that stands upright on it, wherever
    // the origin is. This also works where two corners fall together, as at the tip of a cone.
    Vec3 area(0), outwards(0);
    for (size_t i = 0; i < face.size(); ++i) {
        area += glm::cross(shape.points[face[i]].at, shape.points[face[(i + 1) % face.size()]].at);
        outwards += shape.points[face[i]].normal;
    }
    if (glm::dot(area, outwards) < 0) std::ranges::reverse(face);
    shape.faces.push_back(std::move(face));
}

// Adds points of its own instead of sharing those of neighbours, so the edges keep separate
// normals and stay sharp.
void AddPlane(SolidShape& shape, const std::vector<Vec3>& corners, Vec3 normal) {
    std::vector<size_t> face(corners.size());
    std::iota(face.begin(), face.end(), shape.points.size());
    for (Vec3 corner : corners) shape.points.push_back({corner, normal});
    AddFace(shape, std::move(face));
}

void AddSquare(SolidShape& shape, Vec3 normal) {
    // Swapping the coordinates round gives the two directions along the square. For the normal (0,
    // 1, 0) the middle is (0, 0.5, 0), a is (0.5, 0, 0) and b is (0, 0, 0.5).
    Vec3 middle = normal / 2.0f, a(middle.y, middle.z, middle.x), b(middle.z, middle.x, middle.y);
    AddPlane(shape, {middle - a - b, middle - a + b, middle + a + b, middle + a - b}, normal);
}

/// A point of an outline, given as radius and height, turned about the upright axis.
Vec3 Turned(Vec2 point, int corner, int corners) {
    float angle = 2 * Pi * static_cast<float>(corner) / static_cast<float>(corners);
    return {point.x * std::cos(angle), point.y, point.x * std::sin(angle)};
}

void AddDisc(SolidShape& shape, float height, int corners) {
    std::vector<Vec3> rim;
    for (int i = 0; i < corners; ++i) rim.push_back(Turned({0.5f, height}, i, corners));
    // The sign of the height makes the normal: a disc at -0.5 looks down, one at 0.5 up. A height
    // of 0 would give it no direction.
    AddPlane(shape, rim, {0, height, 0});
}

struct OutlinePoint {
    Vec2 at, normal;
};

// Lays one ring of points for each point of the outline and joins each ring to the next. Two
// outline points with 8 corners make 16 points and 8 faces. Neighbouring faces share their points,
// which lets the surface look round.
void AddTurned(SolidShape& shape, const std::vector<OutlinePoint>& outline, int corners) {
    size_t first = shape.points.size(), around = static_cast<size_t>(corners);
    for (auto [at, normal] : outline)
        for (int i = 0; i < corners; ++i) shape.points.push_back({Turned(at, i, corners), Turned(normal, i, corners)});
    for (size_t ring = first; ring + around < shape.points.size(); ring += around)
        for (size_t i = 0; i < around; ++i) {
            // The last corner joins the first again.
            size_t next = (i + 1) % around;
            AddFace(shape, {ring + i, ring + around + i, ring + around + next, ring + next});
        }
}

/// Of a circle, counter-clockwise from one angle to another; 0 points outwards.
std::vector<OutlinePoint> Arc(float from, float to, int pieces, Vec2 middle = Vec2(0), Vec2 radii = Vec2(0.5f)) {
    // Both ends are included, so 6 pieces give 7 points; a full circle repeats its first point,
    // which closes the surface. Dividing by the radii instead of multiplying keeps the normal
    // upright on an ellipse.
    std::vector<OutlinePoint> outline;
    for (int i = 0; i <= pieces; ++i) {
        float angle = Lerp(from, to, static_cast<float>(i) / static_cast<float>(pieces));
        Vec2 way(std::cos(angle), std::sin(angle));
        outline.push_back({middle + way * radii, way / radii});
    }
    return outline;
}

void AddFlat(SolidShape& shape, Solid::Kind kind, int corners, float hole) {
    if (kind == Solid::Kind::Box) return AddSquare(shape, {0, 1, 0});
    // The hole is a share of the full width: 0.5 leaves an inner radius of 0.25.
    if (kind == Solid::Kind::Ring) return AddTurned(shape, {{{0.5f, 0}, {0, 1}}, {{hole / 2, 0}, {0, 1}}}, corners);
    AddDisc(shape, 0.5f, corners);
}

}

SolidShape SolidShape::Of(Solid::Kind kind, bool flat, int corners, float hole) {
    SolidShape shape;
    if (flat) {
        AddFlat(shape, kind, corners, hole);
        return shape;
    }
    switch (kind) {
        case Solid::Kind::Box:
            for (Vec3 axis : {Vec3(1, 0, 0), Vec3(0, 1, 0), Vec3(0, 0, 1)})
                AddSquare(shape, axis), AddSquare(shape, -axis);
            break;
        case Solid::Kind::Ball:
            // Half a circle from the lowest point to the highest; 8 corners around give 4 pieces.
            AddTurned(shape, Arc(-Pi / 2, Pi / 2, corners / 2), corners);
            break;
        case Solid::Kind::Dome:
            // A quarter of a circle, with the quarter of the corners rounded: 8 give 2 pieces, 10
            // give 3. The underside stays open.
            AddTurned(shape, Arc(0, Pi / 2, (corners + 2) / 4), corners);
            break;
        case Solid::Kind::Ring:
            // The cross-section is an ellipse that reaches from hole / 2 to 0.5 and is one unit
            // high. A hole of 0.5 puts its middle at 0.375 with a radius of 0.125.
            AddTurned(shape, Arc(0, 2 * Pi, 6, {(1 + hole) / 4, 0}, {(1 - hole) / 4, 0.5f}), corners);
            break;
        case Solid::Kind::Tube:
            AddTurned(shape, {{{0.5f, -0.5f}, {1, 0}}, {{0.5f, 0.5f}, {1, 0}}}, corners);
            AddDisc(shape, -0.5f, corners);
            AddDisc(shape, 0.5f, corners);
            break;
        case Solid::Kind::Cone:
            // The side runs by (-0.5, 1), and (1, 0.5) stands upright on that. The tip is a ring
            // of radius 0, so each of its points keeps a normal of its own.
            AddTurned(shape, {{{0.5f, -0.5f}, {1, 0.5f}}, {{0, 0.5f}, {1, 0.5f}}}, corners);
            AddDisc(shape, -0.5f, corners);
            break;
    }
    return shape;
}

}

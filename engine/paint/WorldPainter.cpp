/*
 * Turns what a camera sees into flat polygons and paints them in order, without a depth buffer.
 * `Paint` walks the scene, `Add` picks the conversion for each component, and the shapes end in
 * `AddPolygon`, which cuts, projects and collects what lies in `polygon_`. Faces hold only ranges
 * of `corners_`, so they can be sorted before anything reaches the brush. `view_` must be set
 * before the first `Add`, and `polygon_` and `points_` are scratch space that the next shape
 * overwrites.
 */
#include "engine/paint/WorldPainter.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/paint/RendererColor.h"
#include "engine/paint/Specks.h"
#include "engine/render/Camera.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/ui/Canvas.h"

namespace engine {

namespace {

/// Pixels up to which a round ball is painted as a dot: a crowd has hundreds.
constexpr float LargestDot = 48;
// A sprite 200 pixels wide thus spans 2 units before its object's scale.
constexpr float SpritePixelsPerUnit = 100;

/// The light comes from above and along with the camera, so that no side that is seen lies in the dark.
Vec3 SunOf(const View& view) { return glm::normalize(view.SeeWay({0.3f, 1, 0}) - Vec3(0, 0, 1)); }

// Full colour towards the sun, 0.64 of it side on, and no less than 0.64 - 0.36 * 0.3 = 0.532 when
// turned away. The normal may have any length; one of zero counts as side on.
Pixel Lit(Pixel color, Vec3 normal, Vec3 sun) {
    float length = glm::length(normal), facing = length > 0 ? glm::dot(normal, sun) / length : 0;
    return Mix({0, 0, 0, color.a}, color, 0.64f + 0.36f * std::max(-0.3f, facing));
}

/// Near the camera corners lie millions of pixels away, more than renderers can compute with.
void CutToPicture(std::vector<Corner>& polygon, Vec2 size) {
    auto inside = [&](const Corner& c) { return c.at.x >= 0 && c.at.y >= 0 && c.at.x <= size.x && c.at.y <= size.y; };
    if (std::ranges::all_of(polygon, inside)) return;
    Cut(polygon, {1, 0, 0}, 0);
    Cut(polygon, {0, 1, 0}, 0);
    // Cuts keep what lies at or beyond a limit along a direction, so an upper limit is written
    // with both signs turned: -x >= -width means x <= width.
    Cut(polygon, {-1, 0, 0}, -size.x);
    Cut(polygon, {0, -1, 0}, -size.y);
}

}

void WorldPainter::Paint(const Camera& camera) {
    view_.emplace(camera, brush_.Size());
    faces_.clear(), corners_.clear(), texts_.clear();
    auto visit = [&](const SceneObject& object) {
        // The shift binds before the mask: an object on layer 3 is shown if bit 3 is set.
        if (camera.cullingMask >> object.layer & 1)
            object.Each<Component>([&](Component& component) { Add(component); });
        return false;
    };
    for (auto& root : detail::SceneRoots())
        if (root->ActiveSelf()) root->Visit(false, visit);

    // Flat faces come first because false sorts before true. Among standing ones the order is the
    // negative depth, so -10 is painted before -2. A stable sort keeps equal faces in the order of
    // the scene, so they don't swap between pictures.
    std::ranges::stable_sort(faces_, {}, &Face::turn);
    for (const Face& face : faces_) {
        // The span is made only now: while faces were collected, `corners_` could still grow and
        // move its memory.
        auto corners = std::span(corners_).subspan(face.firstCorner, face.corners);
        brush_.Fan(corners, face.picture);
        if (!face.turn.standing) brush_.Soften(corners);
    }
    for (Label* text : texts_) PaintText(*text);
}

void WorldPainter::Add(Component& component) {
    // A function and not a value, so that the search through the parents runs only for components
    // that can be painted here. What belongs to a canvas is left out.
    auto shown = [&] { return component.Enabled() && !component.Owner().GetInParents<Canvas>(); };
    if (auto* renderer = dynamic_cast<Renderer*>(&component)) {
        if (shown()) Add(*renderer);
    } else if (auto* label = dynamic_cast<Label*>(&component)) {
        if (shown()) texts_.push_back(label);
    } else if (auto* particles = dynamic_cast<ParticleSystem*>(&component); particles && shown()) {
        for (const Speck& speck : SpecksOf(*particles)) AddSpeck(speck);
    }
}

void WorldPainter::Add(const Renderer& renderer) {
    Color color = ColorOf(renderer);
    if (auto* body = dynamic_cast<const MeshRenderer*>(&renderer)) {
        if (body->mesh) AddMesh(*body->mesh, *body, body->Place());
    } else if (auto* skin = dynamic_cast<const SkinnedMeshRenderer*>(&renderer)) {
        for (size_t bone = 0; bone < skin->bones.size(); ++bone)
            if (skin->bones[bone] && skin->mesh) AddMesh(*skin->mesh, *skin, skin->bones[bone]->transform, bone);
    } else if (auto* trail = dynamic_cast<const TrailRenderer*>(&renderer)) {
        std::vector<Vec3> points;
        for (auto& point : trail->Points()) points.push_back(point.position);
        AddStrip(points, trail->width, color, true);
    } else if (auto* line = dynamic_cast<const LineRenderer*>(&renderer)) {
        AddStrip(line->points, line->width, color, false);
    } else if (auto* sprite = dynamic_cast<const SpriteRenderer*>(&renderer)) {
        AddSprite(*sprite);
    }
}

void WorldPainter::AddMesh(const Mesh& mesh, const Renderer& renderer, const Transform& place,
                           std::optional<size_t> bone) {
    auto isCarried = [&](const Solid& solid) { return !bone || !solid.bone || solid.bone == bone; };
    // A bone that carries nothing is done before its transform is worked out.
    if (std::ranges::none_of(mesh.solids, isCarried)) return;
    Vec3 origin = place.Position();
    // The columns are the object's unit axes as they lie in the world, so they hold turn and scale
    // together. An object scaled by 2 and not turned gives (2, 0, 0), (0, 2, 0) and (0, 0, 2).
    glm::mat3 axes(place.ToWorld({1, 0, 0}) - origin, place.ToWorld({0, 1, 0}) - origin,
                   place.ToWorld({0, 0, 1}) - origin);
    for (const Solid& solid : mesh.solids) {
        if (!isCarried(solid)) continue;
        Color own = ColorOf(renderer, solid.tone, solid.slot);
        // A solid's own colour replaces the renderer's but still fades with it: 0.5 of its own and
        // 0.5 from the renderer give an alpha of 0.25.
        if (solid.color) own = solid.color->WithAlpha(solid.color->a * own.a);
        if (own.a > 0) AddSolid(solid, axes, origin, own);
    }
}

void WorldPainter::AddSolid(const Solid& solid, const glm::mat3& axes, Vec3 origin, Color color) {
    Vec3 center = origin + axes * solid.center, middle = view_->See(center);
    glm::mat3 edges, turned = solid.turn == Vec3(0) ? axes : axes * glm::mat3_cast(FromEuler(solid.turn));
    for (int i = 0; i < 3; ++i) edges[i] = view_->SeeWay(turned[i] * solid.size[i]);
    // The diagonal of the box around the solid; half of it is the radius of a ball that holds the
    // box. For a cube of 1 that is 1.73 / 2, about 0.87.
    float across = glm::length(Vec3(glm::length(edges[0]), glm::length(edges[1]), glm::length(edges[2])));
    if (!view_->MaySee(middle, across / 2)) return;

    Pixel pixel = ToPixel(color);
    // The middle may lie before the near plane or behind the camera while a part is still seen, so
    // the scale is taken no nearer than that plane.
    float pixelsPerUnit = view_->PixelsAt(std::max(middle.z, view_->nearPlane)), width = glm::length(edges[0]);
    // At 100 pixels per unit a ball 0.3 wide takes 30 pixels and becomes a dot; at 200 it takes 60
    // and gets its full shape.
    if (solid.kind == Solid::Kind::Ball && solid.size == Vec3(solid.size.x) && width * pixelsPerUnit < LargestDot)
        return AddDot(middle, width, pixel, Mix({0, 0, 0, pixel.a}, pixel, 0.72f));

    bool flat = solid.size.y <= 0, mirrored = glm::determinant(axes) < 0;
    // Cross products of the edges keep normals upright on their faces even when the solid is
    // stretched unevenly. Mirrored axes turn them inwards, so the sun is turned round below to
    // match.
    glm::mat3 normals(glm::cross(edges[1], edges[2]), glm::cross(edges[2], edges[0]), glm::cross(edges[0], edges[1]));
    Vec3 sun = mirrored ? -SunOf(*view_) : SunOf(*view_);
    const SolidShape& shape = ShapeOf(solid, across * pixelsPerUnit);
    // Points are placed and lit once, since several faces may share them.
    points_.clear();
    for (auto& [at, normal] : shape.points)
        points_.push_back({middle + edges * at, flat ? pixel : Lit(pixel, normals * normal, sun)});

    // Solids hide the faces that are turned away, and mirroring reverses which way round those
    // run. A flat one is seen from both sides.
    Side side = flat ? Side::Both : mirrored ? Side::CounterClockwise : Side::Clockwise;
    for (auto& face : shape.faces) {
        polygon_.clear();
        for (size_t point : face) polygon_.push_back(points_[point]);
        // The whole solid takes its turn by its own middle, so its faces stay together. Flat ones
        // go by their height in the world.
        AddPolygon({!flat, flat ? center.y : -middle.z}, side);
    }
}

/// The larger it is seen, the more corners it gets.
const SolidShape& WorldPainter::ShapeOf(const Solid& solid, float pixels) {
    bool flat = solid.size.y <= 0;
    // Coarse steps let many solids share one shape: those of 50 and 100 pixels both get 16
    // corners.
    int corners = flat ? 32 : pixels < 16 ? 6 : pixels < 40 ? 10 : pixels < 120 ? 16 : 28;
    // Shapes are built on first use and kept. Entries of a map don't move, so the returned
    // reference outlasts later additions.
    auto [shape, isNew] = shapes_.try_emplace({solid.kind, flat, corners, solid.hole});
    if (isNew) shape->second = SolidShape::Of(solid.kind, flat, corners, solid.hole);
    return shape->second;
}

/// A band that faces the camera. One that tapers grows thin and faint towards its first point.
void WorldPainter::AddStrip(const std::vector<Vec3>& points, float width, Color color, bool tapers) {
    auto edge = [&](size_t i, float towards) {
        Vec3 at = view_->See(points[i]);
        // The direction runs from the point before to the point after, so neighbouring pieces
        // share their edge and leave no gap. At both ends the point itself stands in for the
        // missing one.
        Vec3 way = points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0];
        Vec3 side = glm::cross(view_->SeeWay(way), at);
        float part = tapers ? static_cast<float>(i + 1) / static_cast<float>(points.size()) : 1;
        // Where the line points straight at the camera there is no sideways direction, and
        // normalizing zero would give NaN.
        if (side != Vec3(0)) at += glm::normalize(side) * (towards * part * width / 2);
        return Corner{at, ToPixel(color.WithAlpha(color.a * (tapers ? 0.7f * part : 1)))};
    };
    // Fewer than two points paint nothing; with `size() - 1` as the limit an empty list would wrap
    // around.
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        polygon_ = {edge(i, -1), edge(i, 1), edge(i + 1, 1), edge(i + 1, -1)};
        AddPolygon({true, -view_->See(Lerp(points[i], points[i + 1], 0.5f)).z});
    }
}

void WorldPainter::AddDot(Vec3 seen, float width, Pixel top, Pixel bottom) {
    int corners = width * view_->PixelsAt(std::max(seen.z, view_->nearPlane)) < 24 ? 8 : 14;
    polygon_.clear();
    for (int i = 0; i < corners; ++i) {
        float angle = 2 * Pi * (static_cast<float>(i) + 0.5f) / static_cast<float>(corners);
        Vec3 way(std::sin(angle), std::cos(angle), 0);
        polygon_.push_back({seen + way * width / 2.0f, Mix(bottom, top, (1 + way.y) / 2)});
    }
    AddPolygon({true, -seen.z});
}

/// Dots glow from their middles.
void WorldPainter::AddSpeck(const Speck& speck) {
    constexpr int corners = 10;
    Vec3 seen = view_->See(speck.at);
    Pixel color = ToPixel(speck.color), edge = ToPixel(speck.color.WithAlpha(0));
    polygon_.clear();
    if (!speck.tumbled) {
        polygon_.push_back({seen, color});
        // The ring ends on its first corner again, so that the fan around the middle closes: 12
        // corners for 10 sides.
        for (int i = 0; i <= corners; ++i) {
            float angle = 2 * Pi * static_cast<float>(i) / corners;
            polygon_.push_back({seen + speck.size * 0.7f * Vec3(std::sin(angle), std::cos(angle), 0), edge});
        }
        return AddPolygon({true, -seen.z});
    }
    Vec2 along = speck.size / 2 * Vec2(std::cos(*speck.tumbled), std::sin(*speck.tumbled));
    // The same angle also tilts the piece. At 0 it is 0.6 as high as it is long, and as the cosine
    // passes 0 it shrinks to a line and seems to flip over.
    Vec2 across = 0.6f * std::cos(1.7f * *speck.tumbled) * Vec2(-along.y, along.x);
    for (Vec2 corner : {along + across, along - across, -along - across, across - along})
        polygon_.push_back({seen + Vec3(corner, 0), color});
    AddPolygon({true, -seen.z});
}

void WorldPainter::AddSprite(const SpriteRenderer& renderer) {
    SDL_Texture* picture = renderer.sprite ? pictures_.Of(*renderer.sprite) : nullptr;
    if (!picture) return;
    polygon_.clear();
    for (Vec2 uv : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
        // The pivot is a share of the sprite: at 0.5, one 200 pixels wide reaches from -1 to 1.
        Vec2 local = (uv - renderer.sprite->pivot) * renderer.sprite->size / SpritePixelsPerUnit;
        polygon_.push_back({view_->See(renderer.Place().ToWorld({local, 0})), ToPixel(renderer.color), uv});
    }
    AddPolygon({true, -view_->See(renderer.Place().Position()).z}, Side::Both, picture);
}

void WorldPainter::AddPolygon(Turn turn, Side side, SDL_Texture* picture) {
    // This cut has to come before the projection, which can't handle points at or behind the
    // camera.
    Cut(polygon_, {0, 0, 1}, view_->nearPlane);
    for (Corner& corner : polygon_) corner.at = {view_->ToPixels(corner.at), 0};
    float area = AreaOf(polygon_);
    // The sign of the area tells which way round the corners run on the picture. A polygon seen
    // edge on has no area and is dropped.
    bool isSeen = (area < 0 && side != Side::CounterClockwise) || (area > 0 && side != Side::Clockwise);
    if (!isSeen) return;
    CutToPicture(polygon_, brush_.Size());
    // The start of the range is read before the corners are appended.
    faces_.push_back({turn, picture, corners_.size(), polygon_.size()});
    corners_.insert(corners_.end(), polygon_.begin(), polygon_.end());
}

/// Texts in the world always face the player.
void WorldPainter::PaintText(Label& label) {
    Vec3 seen = view_->See(label.Place().Position());
    // A text is left out as a whole by its position, not cut like a polygon.
    if (seen.z < view_->nearPlane) return;
    // The sign of the scale is dropped, so a mirrored object doesn't mirror its text.
    Vec2 unit = glm::abs(Vec2(label.Place().Scale())) * view_->PixelsAt(seen.z);
    labels_.Paint(label, {view_->ToPixels(seen), {unit.x, 0}, {0, unit.y}});
}

}

/*
 * Collects polygons as indexed triangles and paints them in one SDL call once the picture, the
 * clip, the target or the need to blend changes, or on Flush. Fan is the way in: for the software
 * renderer it first splits triangles that are too large for their picture, then Collect appends
 * them. Callers count y upwards and SDL downwards, so vertices, clip and places in the picture are
 * all flipped here. Begin must come first, since the flip uses the size it reads, and Flush last,
 * or the final batch stays unpainted.
 */
#include "engine/paint/Brush.h"

namespace engine {

namespace {

/// The software renderer cuts places in a picture down to whole pixels: 3.99999 would be 3.
constexpr float Nudge = 1e-6f;
/// In pixels: too little to be seen, and enough to make a rectangle none.
constexpr float Skew = 1.0f / 64;

/// The software renderer multiplies a triangle's area by places in its picture in 32 bits, and reads beside the picture
/// when they overflow. Answers how often the sides must be halved to stay below that.
int HalvingsFor(std::span<const Corner> corners, SDL_Texture* picture) {
    constexpr float Limit = 1 << 28;
    int width = 0, height = 0;
    SDL_QueryTexture(picture, nullptr, nullptr, &width, &height);
    int halvings = 0;
    // Halving the sides quarters the area. An area of 2^22 with a picture 1024 wide gives 2^32,
    // then 2^30, then 2^28, which no longer exceeds the limit: two halvings. Four at most, as that
    // already makes 256 triangles of one.
    float product = std::abs(AreaOf(corners)) * std::max(width, height);
    for (; product > Limit && halvings < 4; product /= 4) ++halvings;
    return halvings;
}

/// The software renderer copies the picture of an upright rectangle, mirrored if need be, but never turned.
bool LiesOnItsSide(std::span<const Corner> corners) {
    if (corners.size() != 4) return false;
    // The first edge decides: if it hardly moves along x on the target but does in the picture,
    // the picture is turned by a quarter; likewise for y.
    Vec2 side = glm::abs(Vec2(corners[1].at - corners[0].at)), inPicture = glm::abs(corners[1].uv - corners[0].uv);
    return (side.x < Skew / 2 && inPicture.x > 0) || (side.y < Skew / 2 && inPicture.y > 0);
}

Corner Middle(const Corner& a, const Corner& b) {
    return {(a.at + b.at) / 2.0f, Mix(a.color, b.color, 0.5f), (a.uv + b.uv) / 2.0f};
}

}

bool Covers(SDL_Texture* picture) {
    SDL_BlendMode mode = SDL_BLENDMODE_NONE;
    if (picture) SDL_GetTextureBlendMode(picture, &mode);
    return mode == SDL_BLENDMODE_NONE;
}

Brush::Brush(SDL_Renderer& renderer) : renderer_(renderer) {
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(&renderer, &info);
    isAccelerated_ = info.flags & SDL_RENDERER_ACCELERATED;
}

void Brush::Begin(SDL_Texture* target, Color background) {
    // What was collected belongs to the old target and must be painted before the switch.
    Flush();
    SDL_SetRenderTarget(&renderer_, target);
    SDL_RenderSetClipRect(&renderer_, nullptr);
    // Takes the whole target, matching the clip just lifted; Clip compares with it, and Fan paints
    // nothing while it is empty.
    clip_ = {};
    SDL_GetRendererOutputSize(&renderer_, &clip_.w, &clip_.h);
    size_ = {clip_.w, clip_.h};
    Pixel pixel = ToPixel(background);
    SDL_SetRenderDrawColor(&renderer_, pixel.r, pixel.g, pixel.b, pixel.a);
    SDL_RenderClear(&renderer_);
}

void Brush::Clip(const Span& span) {
    glm::ivec2 min(glm::round(glm::clamp(span.min, Vec2(0), size_))),
        max(glm::round(glm::clamp(span.max, Vec2(0), size_)));
    // SDL wants the upper edge, counted from the top: on a target 600 high, a span from 100 to 250
    // gives y 350 and height 150. A span without extent gets size 0.
    SDL_Rect clip{min.x, static_cast<int>(size_.y) - max.y, std::max(0, max.x - min.x), std::max(0, max.y - min.y)};
    if (SDL_RectEquals(&clip, &clip_)) return;
    Flush();
    clip_ = clip;
    SDL_RenderSetClipRect(&renderer_, &clip);
}

void Brush::Fan(std::span<const Corner> corners, SDL_Texture* picture) {
    if (corners.size() < 3 || SDL_RectEmpty(&clip_)) return;
    int halvings = picture && !isAccelerated_ ? HalvingsFor(corners, picture) : 0;
    if (halvings == 0) return Collect(corners, picture);
    for (size_t i = 1; i + 1 < corners.size(); ++i)
        CollectHalved(corners[0], corners[i], corners[i + 1], picture, halvings);
}

void Brush::CollectHalved(const Corner& a, const Corner& b, const Corner& c, SDL_Texture* picture, int halvings) {
    if (halvings-- == 0) return Collect({{a, b, c}}, picture);
    // The middles of the sides make four triangles of a quarter of the area each, which all keep
    // the direction of the original.
    Corner ab = Middle(a, b), bc = Middle(b, c), ca = Middle(c, a);
    CollectHalved(a, ab, ca, picture, halvings);
    CollectHalved(ab, b, bc, picture, halvings);
    CollectHalved(ca, bc, c, picture, halvings);
    CollectHalved(ab, bc, ca, picture, halvings);
}

void Brush::Collect(std::span<const Corner> corners, SDL_Texture* picture) {
    // Without a graphics chip, what need not be blended is painted several times faster.
    bool blends = std::ranges::any_of(corners, [](const Corner& corner) { return corner.color.a < 255; });
    // Only a picture that covers has its blending switched by Flush; others blend by their own
    // mode, so opaque and faint polygons can share a call.
    if (picture != picture_ || (blends != blends_ && Covers(picture))) Flush();
    picture_ = picture;
    blends_ = blends;
    // Read after the flush, which empties the list. A quad that starts at vertex 4 gets the
    // triangles 4, 5, 6 and 4, 6, 7.
    int first = static_cast<int>(vertices_.size());
    for (auto& [at, color, uv] : corners)
        vertices_.push_back({{at.x, size_.y - at.y},
                             {color.r, color.g, color.b, color.a},
                             {Clamp01(uv.x + Nudge), Clamp01(1 - uv.y + Nudge)}});
    if (picture && !isAccelerated_ && LiesOnItsSide(corners)) vertices_.back().position.x += Skew;
    for (int i = first + 1; i + 1 < std::ssize(vertices_); ++i) indices_.insert(indices_.end(), {first, i, i + 1});
}

void Brush::Soften(std::span<const Corner> corners) {
    if (!isAccelerated_ || corners.size() < 3 || corners[0].color.a < 255) return;
    // The sign of the area tells which way the corners run, so that the normals below point
    // outwards either way.
    float turn = AreaOf(corners) < 0 ? 1 : -1;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Corner &a = corners[i], &b = corners[(i + 1) % corners.size()];
        // An edge without length has no direction, and normalizing it would give NaN.
        if (a.at == b.at) continue;
        Vec3 outwards = turn * glm::normalize(Vec3(a.at.y - b.at.y, b.at.x - a.at.x, 0));
        // Only alpha drops to 0; the colour stays, so the rim doesn't darken as it fades.
        auto faded = [&](const Corner& c) { return Corner{c.at + outwards, {c.color.r, c.color.g, c.color.b, 0}}; };
        Fan({{a, b, faded(b), faded(a)}});
    }
}

void Brush::Flush() {
    if (vertices_.empty()) return;
    SDL_SetRenderDrawBlendMode(&renderer_, blends_ ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
    bool fades = picture_ && blends_ && Covers(picture_);
    // A covering picture has blending off, which would ignore faint corners. The mode is set back
    // after the call because Covers recognizes such pictures by it.
    if (fades) SDL_SetTextureBlendMode(picture_, SDL_BLENDMODE_BLEND);
    SDL_RenderGeometry(&renderer_, picture_, vertices_.data(), static_cast<int>(vertices_.size()), indices_.data(),
                       static_cast<int>(indices_.size()));
    if (fades) SDL_SetTextureBlendMode(picture_, SDL_BLENDMODE_NONE);
    vertices_.clear();
    indices_.clear();
}

}

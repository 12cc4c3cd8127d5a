#pragma once

#include <span>
#include <vector>

#include "engine/math/Color.h"
#include "engine/paint/Corner.h"
#include "engine/paint/Sdl.h"
#include "engine/paint/Span.h"

namespace engine {

/// Whether it needn't be blended: `Pictures` says so of those without a clear pixel. No picture: a plain colour.
bool Covers(SDL_Texture* picture);

/// Hands polygons to SDL, as many in one call as show the same picture. Places are pixels of the target with y up.
class Brush {
public:
    explicit Brush(SDL_Renderer& renderer);

    /// No texture: the window.
    void Begin(SDL_Texture* target, Color background);
    Vec2 Size() const { return size_; }
    /// Nothing is painted outside, until the next one.
    void Clip(const Span& span);

    /// All triangles between the first corner and two neighbours; without a picture in plain colours.
    void Fan(std::span<const Corner> corners, SDL_Texture* picture = nullptr);
    /// Lets the edges of an opaque convex polygon fade out over one more pixel, which hides their steps. The software
    /// renderer knows only whole pixels and leaves this out.
    void Soften(std::span<const Corner> corners);
    /// What was collected is painted now.
    void Flush();

private:
    void Collect(std::span<const Corner> corners, SDL_Texture* picture);
    void CollectHalved(const Corner& a, const Corner& b, const Corner& c, SDL_Texture* picture, int halvings);

    SDL_Renderer& renderer_;
    bool isAccelerated_;
    Vec2 size_{0, 0};
    SDL_Rect clip_{};
    SDL_Texture* picture_ = nullptr;
    bool blends_ = false;
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;
};

}

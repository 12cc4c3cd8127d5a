/*
 * Paints a frame in a fixed order: first the cameras that have a target of their own, since the
 * scene may show those pictures, then the cameras without one, then the canvases on top. The
 * canvases are looked at before the scene is painted, because they tell which part of it stays
 * open.
 */
#include "engine/paint/Painter.h"

#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"

namespace engine {

Painter::Painter(SDL_Renderer& renderer)
    : brush_(renderer), letters_(renderer, brush_, fonts_), pictures_(renderer, fonts_) {}

void Painter::PaintScreen(SDL_Texture* target) {
    pictures_.Sweep();
    PaintTargets();
    auto scene = canvases_.Look();
    PaintCamerasOf(nullptr, target, scene.open * (1.0f / Screen::Current->Size()));
    canvases_.Paint(scene);
    brush_.Flush();
}

void Painter::PaintTargets() {
    constexpr size_t most = 2;
    auto cameras = Camera::All();
    std::erase_if(cameras, [](auto& camera) { return !camera->target; });
    // Rounds up: five cameras make three turns, so a frame paints those whose index leaves the
    // same rest by 3, at most two.
    size_t turns = takesTurns ? std::max<size_t>(1, (cameras.size() + most - 1) / most) : 1, turn = ++frame_ % turns;
    for (size_t i = 0; i < cameras.size(); ++i) {
        auto& target = cameras[i]->target;
        // A target that doesn't exist yet is painted out of turn, so that it has a picture from
        // the start.
        if (i % turns == turn || !pictures_.HasTarget(target)) PaintCamerasOf(target.get(), pictures_.Target(target));
    }
}

/// The lowest camera gives the background.
void Painter::PaintCamerasOf(const RenderTexture* texture, SDL_Texture* target, const Span& seen) {
    auto cameras = Camera::All();
    std::erase_if(cameras, [&](auto& camera) { return camera->target.get() != texture; });
    Color background = cameras.empty() ? Color{0, 0, 0, 0} : cameras.front()->background;
    // Begins before the check below, so that the target gets its background even if no camera is
    // painted.
    brush_.Begin(target, texture ? background : background.WithAlpha(1));
    if (seen.Area() == 0) return;
    brush_.Clip(seen * brush_.Size());
    for (auto& camera : cameras) world_.Paint(*camera);
    brush_.Flush();
}

}

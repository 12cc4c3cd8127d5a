#include "engine/paint/Painter.h"

#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"

namespace engine {

Painter::Painter(SDL_Renderer& renderer)
    : brush_(renderer), letters_(renderer, brush_, fonts_), pictures_(renderer, fonts_) {}

void Painter::PaintScreen(SDL_Texture* target) {
    pictures_.Sweep();
    for (auto& camera : Camera::All())
        if (camera->target) PaintCamerasOf(camera->target.get(), pictures_.Target(camera->target));
    PaintCamerasOf(nullptr, target);
    canvases_.Paint();
    brush_.Flush();
}

/// The lowest camera gives the background.
void Painter::PaintCamerasOf(const RenderTexture* texture, SDL_Texture* target) {
    auto cameras = Camera::All();
    std::erase_if(cameras, [&](auto& camera) { return camera->target.get() != texture; });
    Color background = cameras.empty() ? Color{0, 0, 0, 0} : cameras.front()->background;
    brush_.Begin(target, texture ? background : background.WithAlpha(1));
    for (auto& camera : cameras) world_.Paint(*camera);
    brush_.Flush();
}

}

#include "engine/paint/Painter.h"

#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"

namespace engine {

Painter::Painter(SDL_Renderer& renderer)
    : brush_(renderer), letters_(renderer, brush_, fonts_), pictures_(renderer, fonts_) {}

void Painter::PaintScreen(SDL_Texture* target) {
    pictures_.Sweep();
    PaintTargets();
    PaintCamerasOf(nullptr, target);
    canvases_.Paint();
    brush_.Flush();
}

void Painter::PaintTargets() {
    constexpr size_t Few = 2;
    auto cameras = Camera::All();
    std::erase_if(cameras, [](auto& camera) { return !camera->target; });
    size_t turn = ++frame_ % 2;
    for (size_t i = 0; i < cameras.size(); ++i) {
        auto& target = cameras[i]->target;
        bool waits = takesTurns && cameras.size() > Few && i % 2 != turn && pictures_.HasTarget(target);
        if (!waits) PaintCamerasOf(target.get(), pictures_.Target(target));
    }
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

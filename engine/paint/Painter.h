#pragma once

#include "engine/paint/CanvasPainter.h"
#include "engine/paint/WorldPainter.h"

namespace engine {

/// Paints one moment of the current app with a renderer that outlives it. It reads scene objects and never changes
/// them.
class Painter {
public:
    explicit Painter(SDL_Renderer& renderer);

    /// Cameras with a target into that, then the other cameras, then the canvases. No target: the window.
    void PaintScreen(SDL_Texture* target = nullptr);
    /// What the cameras see that paint this texture, in the size of the target.
    /// Nothing is painted beside the part that will be seen.
    void PaintCamerasOf(const RenderTexture* texture, SDL_Texture* target, const Span& seen = {{0, 0}, {1, 1}});
    SdlPtr<SDL_Texture> MakeTarget(int width, int height) { return pictures_.MakeTarget(width, height); }

    /// Where more than two cameras paint pictures of their own, such as the champs on the story's map, no frame paints
    /// more than two of them.
    bool takesTurns = false;

private:
    void PaintTargets();

    size_t frame_ = 0;
    Brush brush_;
    Fonts fonts_;
    LetterSheet letters_;
    Pictures pictures_;
    LabelPainter labels_{brush_, letters_, pictures_};
    WorldPainter world_{brush_, pictures_, labels_};
    CanvasPainter canvases_{brush_, pictures_, labels_};
};

}

#pragma once

#include "engine/paint/ImageShape.h"
#include "engine/paint/LabelPainter.h"

namespace engine {

class LineRenderer;

/// Paints all canvases, in the order in which they take touches, and then the lines that lie on them.
class CanvasPainter {
public:
    CanvasPainter(Brush& brush, Pictures& pictures, LabelPainter& labels)
        : brush_(brush), pictures_(pictures), labels_(labels) {}

    /// A graphic, and what the pages above it leave open.
    struct Shown {
        Ref<Graphic> graphic;
        Span open;
    };
    /// What is seen in this moment, lowest first, and what all pages leave open of the world. Spans are pixels of the
    /// screen.
    struct Scene {
        std::vector<Shown> graphics;
        Span open;
    };
    Scene Look() const;
    void Paint(const Scene& scene);

private:
    Span HiddenBy(const Graphic& graphic) const;
    void PaintGraphic(Graphic& graphic, const Span& open);
    void PaintLabel(Label& label, const Placement& place, const Span& opening);
    void PaintImage(const Image& image, const Placement& place);
    void PaintRawImage(const RawImage& image, const Placement& place);
    void PaintPatches(const Graphic& graphic, const Placement& place, const std::vector<Patch>& patches,
                      SDL_Texture* picture, const Texture* texture);
    void PaintLine(const LineRenderer& line);
    /// From pixels of the screen to those of the target.
    Vec2 Scale() const;

    Brush& brush_;
    Pictures& pictures_;
    LabelPainter& labels_;
};

}

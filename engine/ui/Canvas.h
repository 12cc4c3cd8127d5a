#pragma once

#include "engine/ui/Widget.h"

namespace engine {

class Camera;

/// Carries widgets. The topmost one fills the screen, and below it the world's units are the screen's pixels, in
/// both modes. Canvases with a higher order lie on top; one further down follows its parent unless it overrides that.
class Canvas : public Widget {
public:
    enum class Mode { Overlay, Camera };

    Mode mode = Mode::Overlay;
    /// Which one shows it, in camera mode. Those canvases lie below all overlays.
    Ref<engine::Camera> camera;
    int sortingOrder = 0;
    bool overrideSorting = false;

    /// The topmost canvas above, or this one.
    Ref<Canvas> RootCanvas() const;
    /// The one whose order counts for this one.
    Ref<Canvas> SortingCanvas() const;
    /// Pixels in one unit of its widgets.
    float ScaleFactor() const { return RootCanvas()->Place().LocalScale().x; }

    /// Fills the screen as it is now. Happens by itself in every frame.
    void FitScreen();

    void OnCreated() override { FitScreen(); }
    void OnEnabled() override;
};

}

#pragma once

#include "engine/paint/Painter.h"

namespace engine {

/// Shows one app and hands it fingers, keys and typed text. All calls are made inside that app.
class Window {
public:
    Window(const std::string& title, SDL_Rect place, bool waitsForDisplay);

    uint32_t Id() const { return SDL_GetWindowID(window_.get()); }
    void Handle(const SDL_Event& event);
    void Show();

private:
    void FitScreen();
    void PutAside(bool aside);
    Vec2 Size() const;
    /// From pixels of the window, with y down.
    Vec2 ToScreen(int x, int y) const;

    SdlPtr<SDL_Window> window_;
    SdlPtr<SDL_Renderer> renderer_;
    Painter painter_{*renderer_};
    bool isAside_ = false;
};

}

#pragma once

#include <memory>

#include "engine/paint/Painter.h"

namespace engine {

/// A phone on the desk: a window that shows the current app and hands it fingers, keys and typed text.
class Window {
public:
    explicit Window(const char* title, int height = 1080);
    ~Window();

    /// What happened since the last call; false when the player closed the window.
    bool HandleEvents();
    void Show();
    Painter::Figures figures() const { return painter_->figures; }

private:
    void Fit();
    Vec2 ToScreen(float x, float y) const;
    void Type(const SDL_Event& event);

    SDL_Window* window_;
    SDL_Renderer* renderer_;
    std::unique_ptr<Painter> painter_;
};

}

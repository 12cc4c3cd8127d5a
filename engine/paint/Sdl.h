/*
 * Ties SDL's objects to unique_ptr: the pointer's type picks the call that frees it. Own also
 * turns a null from SDL into an exception, so what it returns is never null; an SdlPtr built
 * directly may be.
 */
#pragma once

#include <SDL2/SDL.h>

#include <memory>
#include <stdexcept>

namespace engine {

struct SdlDeleter {
    void operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};

template <class T>
using SdlPtr = std::unique_ptr<T, SdlDeleter>;

/// Takes what SDL has made, or throws its reason for making nothing.
template <class T>
SdlPtr<T> Own(T* made) {
    if (!made) throw std::runtime_error(SDL_GetError());
    return SdlPtr<T>(made);
}

}

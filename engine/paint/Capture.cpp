/*
 * Paints off the screen with SDL's software renderer and reads the pixels back as a bitmap.
 * Captures, saved screens and render textures all go through the one Studio, whose Take makes a
 * target, lets the caller paint on it and copies the result.
 */
#include "engine/paint/Capture.h"

#include <filesystem>
#include <fstream>

#include "engine/input/Screen.h"
#include "engine/paint/Halved.h"
#include "engine/paint/Painter.h"
#include "engine/picture/Png.h"
#include "engine/render/RenderTexture.h"

namespace engine {

namespace {

/// A painter that needs no display. The app keeps it, so that letters and pictures are made once.
struct Studio {
    // SDL wants a surface for a software renderer, though the painting goes to targets. The order
    // of the members matters: each uses the one before and is destroyed ahead of it.
    SdlPtr<SDL_Surface> unused = Own(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
    SdlPtr<SDL_Renderer> renderer = Own(SDL_CreateSoftwareRenderer(unused.get()));
    Painter painter{*renderer};

    Bitmap Take(int width, int height, const std::function<void(SDL_Texture*)>& paint) {
        Bitmap picture(width, height);
        if (picture.Area() == 0) return picture;
        auto target = painter.MakeTarget(width, height);
        paint(target.get());
        // Reads whatever target is set at this moment, so the paint function must leave its own in
        // place.
        if (SDL_RenderReadPixels(renderer.get(), nullptr, SDL_PIXELFORMAT_RGBA32, picture.Data(), width * 4) != 0)
            throw std::runtime_error(SDL_GetError());
        return picture;
    }
};

Global<Studio> studio;

}

Bitmap Capture(int width, int height) {
    return studio->Take(width, height, [](SDL_Texture* target) { studio->painter.PaintScreen(target); });
}

void SaveScreen(const std::string& path) {
    auto png = EncodePng(Halved(Capture(Screen::Current->width, Screen::Current->height)));
    // Made absolute first, since a bare file name has no parent path.
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    // A failed opening or writing also shows here, as the stream keeps its error.
    if (!file.flush()) throw std::runtime_error(fmt::format("Can't write {}.", path));
}

void PaintRenderTexturesWhenRead() {
    RenderTexture::Paint = [](const RenderTexture& texture) {
        auto paint = [&](SDL_Texture* target) { studio->painter.PaintCamerasOf(&texture, target); };
        return Halved(studio->Take(2 * texture.Width(), 2 * texture.Height(), paint));
    };
}

}

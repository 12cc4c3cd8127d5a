#pragma once

#include <memory>
#include <string>

#include "engine/picture/Bitmap.h"

namespace engine {

/// A picture that widgets, sprites and materials show. It lives as long as somebody holds it.
class Texture {
public:
    enum class Filter { Point, Bilinear, Trilinear };
    enum class Wrap { Repeat, Clamp };

    explicit Texture(Bitmap pixels, std::string name = "") : name(std::move(name)), pixels(std::move(pixels)) {}
    Texture(int width, int height) : pixels(width, height) {}
    virtual ~Texture() = default;

    std::string name;
    Bitmap pixels;
    Filter filter = Filter::Bilinear;
    Wrap wrap = Wrap::Repeat;
    /// Came with the app; never destroyed.
    bool builtIn = false;

    virtual int Width() const { return pixels.Width(); }
    virtual int Height() const { return pixels.Height(); }
    /// A copy of what it shows.
    virtual Bitmap Read() const { return pixels; }
    bool Destroyed() const { return destroyed_; }

private:
    friend void Destroy(const std::shared_ptr<Texture>& texture);
    bool destroyed_ = false;
};

/// Frees the pixels, whoever still holds the texture. Twice is harmless, none too.
void Destroy(const std::shared_ptr<Texture>& texture);

}

#pragma once

#include <map>
#include <string>

#include "engine/paint/Fonts.h"
#include "engine/paint/Sdl.h"
#include "engine/render/Sprite.h"

namespace engine {

class RenderTexture;

/// Makes SDL's textures from the app's and keeps them as long as those live. Where a picture is asked for with the
/// width in which it will be seen, it comes in a size that doesn't flicker there. Null: there is nothing to show.
class Pictures {
public:
    static constexpr float FullSize = 1e9f;

    Pictures(SDL_Renderer& renderer, Fonts& fonts);

    SDL_Texture* Of(const std::shared_ptr<Texture>& texture, float width = FullSize);
    SDL_Texture* Of(const Sprite& sprite, float width = FullSize);
    /// The sign that "pictures.json" gives this name, else a disc in a colour of the name's own.
    SDL_Texture* Named(const std::string& name, float width);
    SDL_Texture* Sign(const std::string& text, float width);
    /// What cameras paint into; `Of` then shows it.
    SDL_Texture* Target(const std::shared_ptr<RenderTexture>& texture);
    bool HasTarget(const std::shared_ptr<RenderTexture>& texture) const;
    SdlPtr<SDL_Texture> MakeTarget(int width, int height);

    /// Frees those whose textures are gone.
    void Sweep();

private:
    struct Kept {
        /// Tell when the texture was given other pixels.
        const Pixel* pixels = nullptr;
        size_t area = 0;
        /// By how often they were halved.
        std::map<int, SdlPtr<SDL_Texture>> sizes;
        SdlPtr<SDL_Texture> target;
    };

    SdlPtr<SDL_Texture> Upload(const Bitmap& picture, int halvings, Texture::Filter filter);

    SDL_Renderer& renderer_;
    Fonts& fonts_;
    std::map<std::string, std::string> signOfName_;
    std::map<std::string, std::shared_ptr<Texture>> signs_, discs_;
    std::map<std::weak_ptr<Texture>, Kept, std::owner_less<>> kept_;
};

}

/*
 * Finds or makes the SDL texture for whatever is to be shown. Sprites without a texture go by
 * their name to a sign or a disc, and these are textures too, so that they end in the same Of.
 * That one keeps, for each texture, the sizes uploaded so far and the target that cameras paint
 * into. The keys are weak pointers: they keep no texture alive, and Sweep drops the entries of
 * those that are gone.
 */
#include "engine/paint/Pictures.h"

#include "engine/data/Json.h"
#include "engine/data/JsonType.h"
#include "engine/device/Device.h"
#include "engine/paint/Halved.h"
#include "engine/render/RenderTexture.h"
#include "engine/storage/PackagedFiles.h"

namespace engine {

namespace {

/// Every renderer takes textures of this size.
constexpr int LargestSide = 4096;

// Hashes the name (FNV-1a), so a name has the same colour in every run. The hue runs from 0 to 6,
// and each channel stays within 0.35 and 0.95: hue 0 gives red 0.95, green and blue 0.35.
Color ColorOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
    float hue = static_cast<float>(hash % 360) / 60;
    auto channel = [&](float shift) { return 0.35f + 0.6f * Clamp01(std::abs(std::fmod(hue + shift, 6.0f) - 3) - 1); };
    return {channel(0), channel(4), channel(2), 1};
}

// The alpha falls from 255 to 0 over the last pixel before the rim, which keeps the edge soft.
Bitmap Disc(Pixel color) {
    constexpr int side = 192;
    constexpr float middle = (side - 1) / 2.0f;
    Bitmap disc(side, side, color);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            disc.At(x, y).a = static_cast<uint8_t>(255 * Clamp01(middle - std::hypot(x - middle, y - middle)));
    return disc;
}

// Halves as long as the result is still at least as wide as it will be seen: 512 pixels for a
// width of 100 go to 256 and 128, two halvings. FullSize leaves just the limit of LargestSide. The
// short side doesn't fall below one pixel.
int HalvingsFor(const Bitmap& picture, float width) {
    int shortSide = std::min(picture.Width(), picture.Height()), longSide = std::max(picture.Width(), picture.Height());
    int halvings = 0;
    while (shortSide >> halvings >= 2 &&
           (static_cast<float>(picture.Width() >> halvings) >= 2 * width || longSide >> halvings > LargestSide))
        ++halvings;
    return halvings;
}

}

Pictures::Pictures(SDL_Renderer& renderer, Fonts& fonts) : renderer_(renderer), fonts_(fonts) {
    if (auto table = Packaged().ReadText("pictures.json")) signOfName_ = FromJson<decltype(signOfName_)>(*table);
}

SDL_Texture* Pictures::Of(const std::shared_ptr<Texture>& texture, float width) {
    Kept& kept = kept_[texture];
    const Bitmap& picture = texture->pixels;
    // A render texture has no pixels of its own; what cameras painted for it is shown instead, or
    // null before that.
    if (picture.Area() == 0) return texture->Destroyed() ? nullptr : kept.target.get();
    // Other pixels make all kept sizes stale, so the whole entry is replaced.
    if (kept.pixels != picture.Data() || kept.area != picture.Area()) kept = {picture.Data(), picture.Area()};
    int halvings = HalvingsFor(picture, width);
    // A failed upload stays here as null and isn't tried again until the pixels change.
    auto [size, isNew] = kept.sizes.try_emplace(halvings);
    if (isNew) size->second = Upload(picture, halvings, texture->filter);
    return size->second.get();
}

SDL_Texture* Pictures::Of(const Sprite& sprite, float width) {
    return sprite.texture ? Of(sprite.texture, width) : Named(sprite.name, width);
}

SDL_Texture* Pictures::Named(const std::string& name, float width) {
    auto sign = signOfName_.find(name);
    // An empty sign in the table counts as none and leads to the disc.
    if (sign != signOfName_.end() && !sign->second.empty()) return Sign(sign->second, width);
    auto& disc = discs_[name];
    if (!disc) disc = std::make_shared<Texture>(Disc(ToPixel(ColorOf(name))));
    return Of(disc, width);
}

SDL_Texture* Pictures::Sign(const std::string& text, float width) {
    auto& sign = signs_[text];
    if (!sign) sign = std::make_shared<Texture>(fonts_.DrawSign(text));
    return Of(sign, width);
}

SDL_Texture* Pictures::Target(const std::shared_ptr<RenderTexture>& texture) {
    // The same key that Of looks up, which is how a painted target gets shown.
    auto& target = kept_[texture].target;
    if (!target) target = MakeTarget(texture->Width(), texture->Height());
    return target.get();
}

bool Pictures::HasTarget(const std::shared_ptr<RenderTexture>& texture) const {
    auto kept = kept_.find(texture);
    return kept != kept_.end() && kept->second.target;
}

SdlPtr<SDL_Texture> Pictures::MakeTarget(int width, int height) {
    // Throws if SDL makes no texture, whereas Upload answers null.
    auto target = Own(SDL_CreateTexture(&renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                                        std::max(1, width), std::max(1, height)));
    SDL_SetTextureBlendMode(target.get(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(target.get(), SDL_ScaleModeLinear);
    return target;
}

void Pictures::Sweep() {
    std::erase_if(kept_, [](const auto& entry) { return entry.first.expired(); });
}

SdlPtr<SDL_Texture> Pictures::Upload(const Bitmap& picture, int halvings, Texture::Filter filter) {
    // Halves once per call and uploads when none are left to do.
    if (halvings > 0) return Upload(Halved(picture), halvings - 1, filter);
    SdlPtr<SDL_Texture> texture(SDL_CreateTexture(&renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                                  picture.Width(), picture.Height()));
    if (!texture) return nullptr;
    SDL_UpdateTexture(texture.get(), nullptr, picture.Data(), picture.Width() * 4);
    // A picture without a see-through pixel needs no blending and is simply copied.
    bool covers = std::all_of(picture.Data(), picture.Data() + picture.Area(), [](Pixel p) { return p.a == 255; });
    SDL_SetTextureBlendMode(texture.get(), covers ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture.get(),
                            filter == Texture::Filter::Point ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
    return texture;
}

}

/*
 * Supplies colours and sprites for everything built on a screen. `Tone` reads the current theme at
 * each call, and passes grounds and accent through `AreaHue::Turned`; texts and the colours for
 * good, gold and bad keep their hue. The hue is one shared value that an `AreaHue` sets and puts
 * back.
 */
#include "game/ui/build/Style.h"

#include <map>

#include "engine/device/Device.h"
#include "engine/picture/Picture.h"
#include "engine/storage/PackagedFiles.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

namespace {

template <int Size>
std::shared_ptr<Sprite> MakeDisc() {
    constexpr float Radius = Size / 2.0f;
    Bitmap disc(Size, Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            // Distance from the edge, measured at the pixel's centre and positive inside. Half a
            // pixel to either side of the edge fades, which keeps it smooth.
            float inside = Radius - glm::length(Vec2(x, y) + 0.5f - Radius);
            disc.At(x, y) = {255, 255, 255, static_cast<uint8_t>(255 * Clamp01(inside + 0.5f))};
        }
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(disc), "Rounded"));
    sprite->texture->builtIn = true;
    // Leaves two pixels in the middle to be stretched: of 48, 23 on each side stay as corners.
    sprite->border = Radius - 1;
    return sprite;
}

Global<float> areaHue;
Global<std::map<std::string, std::shared_ptr<Sprite>>> packaged;

Global<std::shared_ptr<Sprite>> disc{&MakeDisc<48>}, largeDisc{&MakeDisc<384>};

}

Color Tone::Text() { return ThemeManager::Current().generalTextColor; }
Color Tone::Dim() { return ThemeManager::Current().subTitleTextColor; }
Color Tone::Ink() { return ThemeManager::Current().generalTextColor03; }
Color Tone::Back() { return AreaHue::Turned(ThemeManager::Current().plainBGColor); }
Color Tone::Card() { return AreaHue::Turned(ThemeManager::Current().bgPopupColor); }
Color Tone::Quiet() { return AreaHue::Turned(ThemeManager::Current().profileBlocksColor); }
Color Tone::Accent() { return AreaHue::Turned(ThemeManager::Current().dotsColor); }
Color Tone::Good() { return ThemeManager::Current().updatedTextColor; }
Color Tone::Gold() { return ThemeManager::Current().generalTextColor02; }
Color Tone::Bad() { return ThemeManager::Current().errorTextColor; }

// Keeps the hue that was set before, so these objects can be nested, provided that they end in
// reverse order, as locals do.
AreaHue::AreaHue(float degrees) : before_(std::exchange(*areaHue, degrees)) {}
AreaHue::~AreaHue() { areaHue = before_; }

/// About the greys, so that a colour stays as bright as it is.
Color AreaHue::Turned(Color color) {
    if (*areaHue == 0) return color;
    // Blue (0, 0, 1) turned by 60 degrees comes to about (0.67, -0.33, 0.67), and clamping makes
    // it the violet (0.67, 0, 0.67). Greys lie on the axis and don't change.
    Vec3 turned =
        glm::angleAxis(*areaHue * DegreesToRadians, glm::normalize(Vec3(1))) * Vec3(color.r, color.g, color.b);
    return {Clamp01(turned.r), Clamp01(turned.g), Clamp01(turned.b), color.a};
}

// All callers share this one sprite, so a change to it would show in every rounded image.
std::shared_ptr<Sprite> Rounded() { return *disc; }
std::shared_ptr<Sprite> LargeDisc() { return *largeDisc; }

std::shared_ptr<Sprite> NamedPicture(const std::string& name) {
    return name.empty() ? nullptr : std::make_shared<Sprite>(name);
}

std::shared_ptr<Sprite> PackagedPicture(const std::string& file) {
    // The entry is made before the file is read, so a missing file is remembered as null and not
    // looked for again.
    auto [place, isNew] = packaged->try_emplace(file);
    auto bytes = isNew ? Packaged().ReadBytes(file) : std::nullopt;
    if (bytes) {
        auto texture = std::make_shared<Texture>(DecodePicture(*bytes), file);
        texture->builtIn = true;
        place->second = std::make_shared<Sprite>(texture);
    }
    return place->second;
}

}

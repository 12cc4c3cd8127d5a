/*
 * Reads the arenas' artwork from the built-in content, paints a background for each and hands out
 * the finished card records by arena name. The records are shared and not copied, so what a caller
 * writes into one is seen by whoever asks for that arena again.
 */
#include "game/launchpad/arena/ArenaResourceConfigs.h"

#include "engine/render/Texture.h"
#include "game/core/content/BuiltIn.h"

namespace launchpad {

namespace {

struct ArenaArt {
    std::string arenaName, tourName;
    /// A name in content/pictures.json.
    std::string tourIcon;
    /// Red, green and blue: the card at its top and at its bottom, and the progress bar.
    std::vector<float> sky, ground, bar;
};
RECORD(ArenaArt, arenaName, tourName, tourIcon, sky, ground, bar)

Color ColorOf(const std::vector<float>& parts) { return {parts.at(0), parts.at(1), parts.at(2), 1}; }

/// A card with round corners whose colour runs from top to bottom.
std::shared_ptr<Sprite> PaintBackground(const ArenaArt& art) {
    constexpr int Width = 260, Height = 400;
    constexpr float Radius = 18;
    const Vec2 half = Vec2(Width, Height) / 2.f;
    // The lower colour is reached at 0.7 of the height, which is row 280 of 400.
    Gradient shades{.colorKeys = {{ColorOf(art.sky), 0}, {ColorOf(art.ground), 0.7f}}};
    Bitmap card(Width, Height);
    for (int y = 0; y < Height; ++y) {
        Color shade = shades.At(float(y) / Height);
        for (int x = 0; x < Width; ++x) {
            // How far the pixel's centre reaches into the 18 wide border, per axis; it is 0
            // further inside. At the outermost corner pixel both parts are 17.5, the length is
            // about 24.7, and 18 less that is below 0, so it is clear. In the middle of a side the
            // length is 17.5, which leaves an alpha of 0.5 and a soft edge.
            Vec2 intoCorner = glm::max(glm::abs(Vec2(x, y) + 0.5f - half) - half + Radius, Vec2(0));
            card.At(x, y) = ToPixel(shade.WithAlpha(Clamp01(Radius - glm::length(intoCorner))));
        }
    }
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(card), art.arenaName));
    sprite->texture->builtIn = true;
    return sprite;
}

ArenaResourceConfigs Load() {
    ArenaResourceConfigs configs;
    auto arenas = BuiltIn::Table<std::vector<ArenaArt>>("ScriptableObjects/ArenaConfigs");
    // If the table can't be had, the list stays empty and `GetCardData` answers null for any name.
    for (const ArenaArt& art : arenas.value_or(std::vector<ArenaArt>())) {
        auto card = std::make_shared<ArenaCardData>();
        card->background = PaintBackground(art);
        card->tourIcon = std::make_shared<Sprite>(art.tourIcon, Vec2(200));
        card->tourName = art.tourName;
        // Just the first key is replaced; the bar still runs to the white of the default gradient.
        card->effectGradient.colorKeys.front().color = ColorOf(art.bar);
        configs.arenaCardDataMapping.push_back({art.arenaName, card});
    }
    return configs;
}

Global<ArenaResourceConfigs> loaded{&Load};

}

std::shared_ptr<ArenaCardData> ArenaResourceConfigs::GetCardData(std::string_view arenaName) {
    const auto& cards = loaded->arenaCardDataMapping;
    auto found = std::ranges::find(cards, arenaName, &ArenaCardMap::arenaName);
    return found == cards.end() ? nullptr : found->arenaCardData;
}

}

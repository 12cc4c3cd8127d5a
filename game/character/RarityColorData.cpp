/*
 * Builds the default looks of champs and gear from one shared table of colours, and finds a look
 * by the name of its rarity. The two constructors differ in the enum into which they parse the
 * name and in the pictures they make.
 */
#include "game/character/RarityColorData.h"

#include <algorithm>

namespace character {
namespace {

struct Look {
    const char* rarity;
    const char* background;
    const char* text;
};
// Each name has to exist in both CharacterRarity and NFTRarity, in whatever case, since the
// constructors use the parsed value without a check. None and Locked have no look here, so by
// default a search for them gives null.
constexpr Look Looks[] = {
    {"common", "#8A94A6", "#FFFFFF"}, {"uncommon", "#3FA34D", "#FFFFFF"},  {"rare", "#2F7FD6", "#FFFFFF"},
    {"epic", "#8E44C9", "#FFFFFF"},   {"legendary", "#F2A516", "#2B1B00"},
};

Color Html(const char* text) {
    Color color;
    Color::FromHtml(text, color);
    return color;
}

// "champ_card" and "epic" give the sprite "champ_card_epic".
std::shared_ptr<Sprite> Picture(const char* kind, const char* rarity) {
    return std::make_shared<Sprite>(fmt::format("{}_{}", kind, rarity));
}

// Returns a pointer into the vector, valid only until the list changes or its owner goes; of
// duplicates the first wins.
template <class Entry>
const Entry* Find(const std::vector<Entry>& colors, std::string_view rarity) {
    auto entry = std::ranges::find_if(
        colors, [&](const Entry& color) { return EqualsIgnoreCase(EnumName(color.rarity), rarity); });
    return entry != colors.end() ? &*entry : nullptr;
}

}

CharacterRarityColorData::CharacterRarityColorData() {
    for (const Look& look : Looks)
        rarityColors.push_back({*ParseEnum<CharacterRarity>(look.rarity, {.anyCase = true}), Html(look.background),
                                Picture("champ_card", look.rarity), Html(look.text)});
}

GearRarityColorData::GearRarityColorData() {
    for (const Look& look : Looks)
        rarityColors.push_back({*ParseEnum<NFTRarity>(look.rarity, {.anyCase = true}), Html(look.background),
                                Picture("gear_icon", look.rarity), Picture("gear_card", look.rarity), Html(look.text)});
}

const CharacterRarityColor* CharacterRarityColorData::GetRarityColor(std::string_view rarity) const& {
    return Find(rarityColors, rarity);
}

const GearRarityColor* GearRarityColorData::GetRarityColor(std::string_view rarity) const& {
    return Find(rarityColors, rarity);
}

}

/*
 * Answers questions about how a champ is presented, from its own fields and the game's settings,
 * with a fallback where something is absent.
 */
#include "game/character/CharacterDisplayConfig.h"

#include <algorithm>

#include "game/core/configuration/GameConfigManager.h"

namespace character {
namespace {

/// Champs of the first generation that have no crown.
constexpr std::string_view Uncrowned[] = {"Dax", "Rilla", "Zed"};

}

bool CharacterDisplayConfig::FoundersCrown() const {
    return generation == 0 && !std::ranges::count(Uncrowned, std::string_view(GetNftCharacter()));
}

const std::string& CharacterDisplayConfig::GetNFTRarity() {
    // Stored in the field and not just returned, so later readers of `rarity` see it too and the
    // returned reference stays valid.
    if (rarity.IsEmpty()) rarity = "COMMON";
    return rarity;
}

Text CharacterDisplayConfig::GetDisplayName(bool uppercase) const {
    if (!display) return {};
    return uppercase && !display->Name.IsNone() ? Text(ToUpper(display->Name)) : display->Name;
}

// The first trait of that name, or null. The pointer leads into `traits` and ends when that list
// changes.
const Attribute* CharacterDisplayConfig::FindTrait(std::string_view name) const {
    auto trait = std::ranges::find_if(traits, [&](const Attribute& other) { return other.name == name; });
    return trait != traits.end() ? &*trait : nullptr;
}

Text CharacterDisplayConfig::GetTrait(std::string_view name) const {
    if (traits.empty()) return "";
    const Attribute* trait = FindTrait(name);
    return trait ? trait->value : Text();
}

Text CharacterDisplayConfig::GetPlayStyleDisplayName(const std::string& playStyle) {
    Ref<GameConfigManager> settings = *GameConfigManager::Instance;
    // Without settings the type itself serves as the name; with them, an unknown type gives a
    // default `Text`.
    if (!settings || settings->CharacterPlayStyleData.CharacterPlayStyle.empty()) return playStyle;
    for (const auto& style : settings->CharacterPlayStyleData.CharacterPlayStyle)
        if (style.Type == playStyle) return style.DisplayName;
    return {};
}

}

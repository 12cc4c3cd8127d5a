/*
 * Turns champs, gear and passes into the parameters of analytics events. The kinds fill the same
 * text slots, mostly with "-1" where one has nothing to say, so that an event can treat them
 * alike. Nothing is stored here; IsSelected alone looks beyond its argument, at the champ who is
 * selected now.
 */
#include "game/character/bi/ItemFacts.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/EnumExtensions.h"

namespace character {

using namespace bi;

namespace {

constexpr const char* Missing = "-1";

// An item without a config gives "-1".
std::string IndexOf(const CharacterModelInfoData& item) {
    auto config = item.CharacterConfig();
    return config ? ToText(config->nftIndex) : Missing;
}

}

StrParams ItemFacts::Champ(const Record& champ) {
    auto config = champ.CharacterConfig();
    // Without a config the traits are an empty text, while the index falls back to "-1".
    return {{Str10, champ.GetNftId()},
            {Str11, champ.GetBiNftType()},
            {Str12, EnumExtensions::GetCharacterStatsString(champ)},
            {Str13, champ.GetNftPlayStyle()},
            {Str14, config ? EnumExtensions::GetAttributesString(config->traits) : ""},
            {Str23, IndexOf(champ)}};
}

StrParams ItemFacts::Champ(const Record& champ, bool isActive) {
    StrParams texts = Champ(champ);
    texts[Str15] = ActiveText(isActive);
    return texts;
}

StrParams ItemFacts::Gear(const Record& gear) {
    // Gear gives its characterId here, where champs and passes give GetNftId.
    return {{Str10, gear.characterId},
            {Str11, gear.GetBiNftType()},
            {Str12, EnumExtensions::GetGearStatsConfig(gear)},
            {Str13, gear.GetNftPlayStyle()},
            {Str14, Missing},
            {Str23, IndexOf(gear)}};
}

StrParams ItemFacts::Pass(const Record& pass) {
    // The index of a pass is its own id, so no config is needed.
    return {{Str10, pass.GetNftId()}, {Str11, pass.GetBiNftType()}, {Str12, Missing}, {Str13, Missing},
            {Str14, Missing},         {Str23, ToText(pass.id)}};
}

FloatParams ItemFacts::Progress(const Record& item) {
    // A float holds whole numbers exactly up to 16,777,216; larger experience is rounded.
    return {{Float0, static_cast<float>(item.xp)},
            {Float1, static_cast<float>(item.nextLevelXp)},
            {Float2, static_cast<float>(item.GetAbsoluteCurrentTier(true))}};
}

IntParams ItemFacts::Rarity(const Record& item) { return {{Int16, CharacterModelUtility::GetRarityAsInt(item)}}; }

bool ItemFacts::IsSelected(const Item& champ) {
    const Item& selected = *CharacterDataHandler::SelectedCharacter;
    // Compared by id, so another object for the same champ counts as selected. Two nulls don't.
    return champ && selected && champ->characterId == selected->characterId;
}

}

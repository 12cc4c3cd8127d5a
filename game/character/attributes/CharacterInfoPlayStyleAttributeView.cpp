/*
 * Shows a play style as its display name with a matching icon. Champs and gear reach the same
 * SetIcon by different ways: a champ's style comes from its display block, a gear item's from the
 * gear data.
 */
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"

#include "game/character/CharacterDisplayConfig.h"
#include "game/gear/GearModelInfoData.h"
#include "game/ui/build/Style.h"

namespace character {

std::vector<CharacterPlayStyleIcon> CharacterInfoPlayStyleAttributeView::OwnIcons() {
    using enum CharacterPlayStyle;
    return {{Baseliner, NamedPicture("target")},
            {Balanced, NamedPicture("scales")},
            {Pusher, NamedPicture("muscle")},
            {Server, NamedPicture("rocket")}};
}

void CharacterInfoPlayStyleAttributeView::SetAttributeData(const Config& config) {
    // Without a display block the style is empty; when no display name comes back, the row shows a
    // dash.
    std::string style = config ? config->GetNftPlayStyle().Str() : "";
    Text name = CharacterDisplayConfig::GetPlayStyleDisplayName(style);
    SetAttributeText(name.IsEmpty() ? "-" : name.Str());
    SetIcon(style);
}

void CharacterInfoPlayStyleAttributeView::SetGearAttributeData(const gear::GearModelInfoData& gear) {
    std::string style = gear.GetPlaystyle();
    // Unlike for champs, an empty name gets no dash here.
    SetAttributeText(CharacterDisplayConfig::GetPlayStyleDisplayName(style).Str());
    SetIcon(style);
}

void CharacterInfoPlayStyleAttributeView::SetIcon(std::string_view playStyle) {
    if (!attributeIcon || thisAttributeType != CharacterAttributeTypes::PlayStyle) return;
    // Case doesn't matter, so "SERVER" finds the entry Server. A style without an entry gets
    // "Astrik", the picture with which AddParts starts the row.
    auto entry = std::ranges::find_if(playStyleIcons, [&](const CharacterPlayStyleIcon& icon) {
        return EqualsIgnoreCase(EnumName(icon.playStyle), playStyle);
    });
    attributeIcon->sprite = entry != playStyleIcons.end() ? entry->icon : NamedPicture("Astrik");
}

}

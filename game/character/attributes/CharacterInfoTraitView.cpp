/*
 * Builds a row with an icon and texts for one trait, and fills it from a champ's display config.
 * Make fixes the trait and gives the row a table of icons and names. SetTraitData finds the
 * heading and the icon in that table, while the value comes from the config.
 */
#include "game/character/attributes/CharacterInfoTraitView.h"

#include "game/character/CharacterDisplayConfig.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

Ref<CharacterInfoTraitView> CharacterInfoTraitView::Make(SceneObject& column, CharacterTraitTypes type) {
    SceneObject& row = Row(column, {.gap = 20, .inset = 16, .color = Tone::Back()});
    return row.Add<CharacterInfoTraitView>([&](CharacterInfoTraitView& view) {
        using enum CharacterTraitTypes;
        view.thisTraitType = type;
        view.traitIcon = Icon(row, "", 64);
        SceneObject& texts = Grow(Column(row, {.gap = 2}));
        view.traitHeading = WriteLine(texts, "", Small, Tone::Dim());
        view.traitValue = WriteLine(texts, "");
        view.traitDescription = Write(texts, "", Small, Tone::Dim());
        // Each row carries the whole table, so thisTraitType alone decides which entry it shows.
        view.traitStyleIcons = {{Character, NamedPicture("champs"), "Character"},
                                {Moves, NamedPicture("bolt"), "Moves"},
                                {Bling, NamedPicture("gem"), "Bling"},
                                {Feels, NamedPicture("player"), "Feels"},
                                {Mood, NamedPicture("sparkles"), "Mood"}};
    });
}

void CharacterInfoTraitView::SetTraitData(const CharacterDisplayConfig& config) {
    SetVisible(traitDescription, false);
    traitValue->text = config.GetTrait(EnumName(thisTraitType)).Str();
    auto entry = std::ranges::find(traitStyleIcons, thisTraitType, &CharacterTraitIcon::traitStyle);
    // Without an entry the value is already written, but the heading and the icon stay as they
    // were.
    if (entry == traitStyleIcons.end()) return;
    traitHeading->text = entry->displayName;
    SetSprite(traitIcon, entry->icon);
}

}

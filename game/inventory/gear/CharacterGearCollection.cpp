/*
 * Builds and fills a square badge that shows the start of a gear set's id in capitals. Both public
 * setters reduce their input to an id and a flag for Show, which picks the ground and the text.
 */
#include "game/inventory/gear/CharacterGearCollection.h"

#include "engine/ui/Widgets.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearModelInfoData.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace inventory {

Ref<CharacterGearCollection> CharacterGearCollection::Make(SceneObject& parent, float size) {
    SceneObject& box = FixSize(Centered(parent), Vec2(size));
    box.name = "Set";
    return box.Add<CharacterGearCollection>([&](CharacterGearCollection& badge) {
        badge.collectionImage = Stretch(MakeWidget<Image>("Ground", box)->Owner()).Get<Image>();
        badge.collectionImage->catchesTouches = false;
        badge.hasCollectionIcon = badge.noCollectionIcon = Rounded();
        badge.collectionImage->color = Tone::Quiet();
        badge.collectionName = Grow(WriteLine(box, "", size * 0.4f));
        badge.collectionName->bold = true;
        badge.collectionName->alignment = Align::Center;
    });
}

// The text needs both the flag and an item, but the ground follows the flag alone: a null item
// with showCollection set gets the ground of a set and no letters.
void CharacterGearCollection::SetGearCollectionImage(const character::Item& record, bool showCollection) {
    Show(showCollection && record ? record->nftSetId.Str() : "", showCollection);
    if (showCollection && collectionImage) collectionImage->SetAlpha(1);
}

void CharacterGearCollection::SetGearCollectionImage(const gear::GearModelInfoData& gear) {
    Show(gear.SetId, !gear.SetId.empty());
}

void CharacterGearCollection::Show(const std::string& setId, bool hasCollection) {
    SetSprite(collectionImage, hasCollection ? hasCollectionIcon : noCollectionIcon);
    // "dragon" becomes "DRA"; an id of fewer than three characters is used whole.
    SetText(collectionName, ToUpper(setId.substr(0, ABBREVIATION_CHARACTERS)));
}

}

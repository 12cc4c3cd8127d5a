/*
 * Gives an image its category icon first and then asks for the piece's own picture, in that order
 * so that the icon can't replace the picture. An item's first configured medium goes before the
 * picture of its kind.
 */
#include "game/inventory/gear/popups/GearPicture.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/gear/GearUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"

namespace inventory {

void ShowGearPicture(const Ref<Image>& image, const character::CharacterModelInfoData& gear) {
    if (!image) return;
    SetSprite(image, GearSlotsIconConfig::SharedIcon(gear.gearSubType.Str()));
    auto config = gear.CharacterConfig();
    auto kind = gear.GearModelInfo();
    if (config && !config->media.empty())
        ShowPicture(image, config->media.front().file.Str());
    else
        ShowPicture(image, kind ? gear::PictureOf(*kind) : "");
}

void ShowGearPicture(const Ref<Image>& image, const gear::GearModelInfoData& gear) {
    // Without an icon the image keeps the sprite it has.
    if (auto icon = GearSlotsIconConfig::SharedIcon(gear.SubType)) SetSprite(image, icon);
    ShowPicture(image, gear::PictureOf(gear));
}

}

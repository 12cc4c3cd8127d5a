/*
 * Puts an item's picture into an image: for a pass a shared icon, set at once, for anything else a
 * card loaded from an address.
 */
#include "game/marketplace/ItemPicture.h"

#include "engine/web/WebRequest.h"
#include "game/character/CharacterModelInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/currency/PassConfig.h"

namespace marketplace {

/// Another player may have written the address.
void ShowItemPicture(const Ref<Image>& image, const character::CharacterModelInfoData& item) {
    if (character::CharacterModelInfo::IsPassType(item.characterType))
        return SetSprite(image, wallet_and_xp::PassConfig::SharedIcon(item.characterType));
    auto config = item.CharacterConfig();
    // Stays empty when the item is no default one and has no config or display.
    std::string address;
    if (item.defaultCharacter)
        address = character::CharacterDisplay::DefaultTransparentCardBgUrl();
    else if (config && config->display)
        address = config->display->GetNFTCardUrl(true);
    // Hidden while loading, so that the former picture doesn't show; the callback enables it only
    // if there is a sprite.
    image->SetEnabled(false);
    ShowPicture(image, IsWebAddress(address) ? address : "",
                [image] { SetPartEnabled(image, image && image->sprite); });
}

}

/*
 * Puts an item's picture into an image: a pass has its icon in the configuration, while a champ's
 * card is fetched by its address.
 */
#include "game/marketplace/sell/ItemPicture.h"

#include "game/character/CharacterModelInfo.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/currency/PassConfig.h"

namespace marketplace {

void ShowItemPicture(const Ref<Image>& image, const character::CharacterModelInfoData& item) {
    if (character::CharacterModelInfo::IsPassType(item.characterType))
        return SetSprite(image,
                         GameConfigManager::Instance->configData->passConfig->GetPassIcon(item.characterType.Str()));
    auto config = item.CharacterConfig();
    // A missing config or display is tolerated: no address is set, and ShowPicture is called all
    // the same.
    std::string address;
    if (item.defaultCharacter)
        address = character::CharacterDisplay::DefaultTransparentCardBgUrl();
    else if (config && config->display)
        address = config->display->GetNFTCardUrl(true);
    // Hidden first, so that a former picture isn't seen meanwhile; the callback shows it only if
    // there is a sprite by then.
    image->SetEnabled(false);
    ShowPicture(image, address, [image] { SetPartEnabled(image, image && image->sprite); });
}

}

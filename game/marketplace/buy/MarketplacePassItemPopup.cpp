#include "game/marketplace/buy/MarketplacePassItemPopup.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/PassConfig.h"

namespace marketplace {

void MarketplacePassItemPopup::LoadImage() {
    if (auto icon = wallet_and_xp::PassConfig::SharedIcon(currentInfoData->characterType)) SetSprite(image, icon);
}

std::string MarketplacePassItemPopup::GetBiSectionName() const {
    return MarketplaceTabs::ToUIString(MarketplaceTabs::PASSES);
}

}

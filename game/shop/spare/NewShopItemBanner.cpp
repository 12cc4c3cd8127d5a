/*
 * Shows "NEW" on an item's card while the shop handler counts the item as new. Initialize has to
 * come before MarkSeen, which takes the id from the stored item.
 */
#include "game/shop/spare/NewShopItemBanner.h"

#include "engine/ui/Label.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

void NewShopItemBanner::Initialize(const ShopHandler::Item& itemData, bool additionalConditionMet) {
    itemData_ = itemData;
    SetBannerText("NEW");
    SetBannerVisibility(additionalConditionMet && ShopHandler::Instance()->IsNewShopItem(*itemData));
}

// An item whose banner isn't on screen stays new.
void NewShopItemBanner::MarkSeen() {
    if (!newBanner || !newBanner->ActiveInHierarchy()) return;
    SetBannerVisibility(false);
    ShopHandler::Instance()->ClearNewShopItemId(ToText(itemData_->Id));
}

std::string NewShopItemBanner::GetLabelText() const { return bannerText ? bannerText->text : ""; }

}

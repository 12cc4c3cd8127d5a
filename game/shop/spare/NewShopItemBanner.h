#pragma once

#include "game/shop/ShopHandler.h"
#include "game/ui/widgets/NewBannerInfo.h"

namespace shop {

/// Marks the card of an item that the player hasn't seen yet.
class NewShopItemBanner : public NewBannerInfo {
public:
    using NewBannerInfo::Initialize;
    void Initialize(const ShopHandler::Item& itemData, bool additionalConditionMet);
    void MarkSeen() override;
    std::string GetLabelText() const;

private:
    ShopHandler::Item itemData_;
};

}

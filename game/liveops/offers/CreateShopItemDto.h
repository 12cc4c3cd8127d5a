#pragma once

#include <memory>

namespace gameContent {
struct ShopItemDto;
}
namespace shop {
class MerchandizeOfferPopupData;
}

namespace liveops {

/// The live offer as an item of the shop.
std::shared_ptr<gameContent::ShopItemDto> CreateShopItemDto(const shop::MerchandizeOfferPopupData& offer);

}

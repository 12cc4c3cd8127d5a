/*
 * Reads from an item's record what a listing shows, and turns prices into text, without keeping
 * any state.
 */
#include "game/marketplace/Listing.h"

#include "engine/text/ToText.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/configuration/GameConfigManager.h"

namespace marketplace {

std::optional<Decimal> ListedPrice(const character::CharacterModelInfoData& item) {
    const auto& prices = item.marketplaceListingParamsList;
    // Only the first entry counts, however many there are.
    return prices.empty() ? std::nullopt : std::optional(prices.front().price);
}

bool IsOnOpenSea(const character::CharacterModelInfoData& item) {
    const auto& listing = item.SellerMarketplaceListingDto;
    return listing && EqualsIgnoreCase(listing->Marketplace, "OPENSEA");
}

std::string CurrencySprite(const character::CharacterModelInfoData& item) {
    return IsOnOpenSea(item) ? "icon_ethereum" : GameConfigManager::Instance->GetRealCurrencyDisplayName(false);
}

std::string SellerAddress(const character::CharacterModelInfoData& item) {
    auto config = item.CharacterConfig();
    // No config gives an empty text, which callers can tell from the "N/A" of an empty address.
    if (!config) return "";
    return config->ownerAddress.IsEmpty() ? "N/A" : StripTags(config->ownerAddress);
}

std::string PriceText(const Decimal& price) {
    return price == price.Truncate() ? ToText(price, "n0") : price.ToString();
}

std::string GroupedPriceText(const Decimal& price) {
    // Whole prices must leave here: without a point in the digits, substr would throw. For 1234.50
    // the whole part gives "1,234" and the digits from the point on give ".50".
    if (price == price.Truncate()) return PriceText(price);
    std::string digits = price.ToString();
    return PriceText(price.Truncate()) + digits.substr(digits.find('.'));
}

}

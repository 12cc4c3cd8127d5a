#pragma once

#include <optional>
#include <string>

#include "engine/data/Decimal.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

// What players read of an item that is for sale.
namespace marketplace {

/// What a buyer pays; none when the item has no price.
std::optional<Decimal> ListedPrice(const character::CharacterModelInfoData& item);
/// Sold on the marketplace outside the game, in the browser.
bool IsOnOpenSea(const character::CharacterModelInfoData& item);
/// The picture beside the price.
std::string CurrencySprite(const character::CharacterModelInfoData& item);

/// The whole address of the owner's wallet; "N/A" when it is empty.
std::string SellerAddress(const character::CharacterModelInfoData& item);

/// "1,500" for a whole price; any other with all its decimals: "1234.50".
std::string PriceText(const Decimal& price);
/// The same, with its thousands apart in any case: "1,234.50".
std::string GroupedPriceText(const Decimal& price);

}

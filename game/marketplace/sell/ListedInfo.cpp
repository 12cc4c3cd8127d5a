/*
 * Writes the header, the price and the date of a listing, with "N/A" for what is missing.
 */
#include "game/marketplace/sell/ListedInfo.h"

#include "engine/date/DateTime.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/time/DateTimeExtensions.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/sell/SellHeader.h"

namespace marketplace {

void ListedInfo::UpdateListedData(const SellState::Record& record, const SellState& state, bool fades) {
    ShowHeader(headerText, state, fades);
    auto price = SellState::AskedPrice(record);
    // A price of 0 counts as none.
    listedToSellPriceText->text = price && *price != 0 ? PriceText(*price) : "N/A";
    const auto& listing = record.SellerMarketplaceListingDto;
    // UpdatedAt is in milliseconds and is cut to whole seconds: 1999 becomes 1.
    listingToSellDateText->text =
        listing ? DateTimeExtensions::PreferredDateFormat(DateTime::FromUnixSeconds(listing->UpdatedAt / 1000)) : "N/A";
}

}

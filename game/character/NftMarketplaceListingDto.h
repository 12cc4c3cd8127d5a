/*
 * Describes an offer on the marketplace and, apart from it, a price in one currency, both as plain
 * records without logic.
 */
#pragma once

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace character {

/// An item that a player offers for sale.
struct NftMarketplaceListingDto {
    int64_t ListedAt = 0;
    int64_t UpdatedAt = 0;
    int64_t CreatedAt = 0;
    int UserMarketplaceListingId = 0;
    engine::Text AppId;
    engine::Text UserId;
    engine::Text CharacterId;
    engine::Text CharacterType;
    engine::Text Marketplace;
    engine::Text State;
    engine::Decimal Price;
    engine::Text Currency;
};
// One key differs from its member by more than the first letter: UserMarketplaceListingId goes by
// "id". Since keys are given apart from the names, a member can be renamed without changing the
// JSON.
RECORD(NftMarketplaceListingDto, (ListedAt, "listedAt"), (UpdatedAt, "updatedAt"), (CreatedAt, "createdAt"),
       (UserMarketplaceListingId, "id"), (AppId, "appId"), (UserId, "userId"), (CharacterId, "characterId"),
       (CharacterType, "characterType"), (Marketplace, "marketplace"), (State, "state"), (Price, "price"),
       (Currency, "currency"))

/// The price of a listing in one currency.
struct MarketplaceListingParams {
    engine::Text currency;
    engine::Decimal price;
};
RECORD(MarketplaceListingParams, currency, price)

}

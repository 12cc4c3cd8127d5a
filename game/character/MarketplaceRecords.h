/*
 * Holds three flat marketplace records, which RECORD describes field by field: an offer, the
 * reason a purchase failed, and a sale. They carry data only and check nothing.
 */
#pragma once

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace character {

/// Offers an item for sale.
struct ListNftDto {
    Text currency;
    Decimal price;
};
RECORD(ListNftDto, currency, price)

/// Why a purchase failed: what there is to tell of an `api::GenericErrorParam`.
struct ResponseData {
    int64_t httpStatusCode = 0;
    Text errorCode;
    Text detail;
};
RECORD(ResponseData, httpStatusCode, errorCode, detail)

/// An item that changed hands.
struct NftMarketplaceTransactionDto {
    int Id = 0;
    Text AppId;
    Text BuyerId;
    Text SellerId;
    Text CharacterId;
    Text CharacterType;
    Decimal Price;
    Decimal MarketplaceFee;
    Decimal CreatorFee;
    Text Currency;
    int64_t UpdatedAt = 0;
    int64_t CreatedAt = 0;
    int SoftDeletedId = 0;
};
// Ties each member to a key that starts in lower case, so Id goes by "id"; the two records above
// give no keys of their own and go by their member names.
RECORD(NftMarketplaceTransactionDto, (Id, "id"), (AppId, "appId"), (BuyerId, "buyerId"), (SellerId, "sellerId"),
       (CharacterId, "characterId"), (CharacterType, "characterType"), (Price, "price"),
       (MarketplaceFee, "marketplaceFee"), (CreatorFee, "creatorFee"), (Currency, "currency"), (UpdatedAt, "updatedAt"),
       (CreatedAt, "createdAt"), (SoftDeletedId, "softDeletedId"))

}

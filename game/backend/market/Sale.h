#pragma once

#include "game/backend/champs/Collections.h"
#include "game/character/MarketplaceRecords.h"
#include "game/character/NftMarketplaceListingDto.h"

namespace backend {

/// One item that somebody offers.
struct Sale {
    character::NftMarketplaceListingDto listing;
    /// What the seller gets, and what a buyer pays: fees come on top.
    Decimal amount, price;
    /// For the filters; of a champ.
    std::string style, rarity;
    int32_t grade = 0;

    std::string Id() const { return std::to_string(listing.UserMarketplaceListingId); }
    const std::string& Seller() const { return listing.UserId.Str(); }
    bool IsChamp() const { return listing.CharacterType == "NFT"; }
};
RECORD(Sale, listing, amount, price, style, rarity, grade)

/// What a request for listings asks for: a page of them, with a filter or without one.
struct SaleQuery {
    size_t first = 0, most = 0;
    /// Empty: champs.
    std::string characterType;
    /// Null: any.
    std::optional<std::vector<std::string>> styles, rarities, grades;
    std::optional<Decimal> lowest, highest;
    /// "others", or the user whose items are asked for; empty for all.
    std::string seller;
    std::string sortBy, sortOrder;

    static SaleQuery Of(const Call& call);
    bool Fits(const Sale& sale, const std::string& asker) const;
    /// In ascending order.
    bool IsBefore(const Sale& one, const Sale& other) const;
    /// Those of the page, in the order that is asked for; else the cheapest first, as the phone's filter says at first.
    std::vector<const Sale*> Page(const std::map<std::string, Sale>& sales, const std::string& asker) const;
};

}

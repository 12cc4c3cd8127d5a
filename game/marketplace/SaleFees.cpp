/*
 * Converts between the seller's share and the buyer's price, both fees being reckoned from the
 * share.
 */
#include "game/marketplace/SaleFees.h"

#include "game/character/CharacterModelInfoData.h"

namespace marketplace {

SaleFees SaleFees::Of(const character::CharacterModelInfoData& item) {
    if (!item.marketplaceFeePercentage || !item.creatorFeePercentage) return {};
    return {*item.marketplaceFeePercentage, *item.creatorFeePercentage};
}

// With fees of 5 and 3, a share of 100 costs the buyer 108; SellerGets turns 108 back into 100.
Decimal SaleFees::BuyerPays(const Decimal& sellerGets) const {
    return (Decimal(1) + marketplace / 100 + creator / 100) * sellerGets;
}

Decimal SaleFees::SellerGets(const Decimal& buyerPays) const { return buyerPays * 100 / (marketplace + creator + 100); }

}

#pragma once

#include "engine/data/Decimal.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

namespace marketplace {

/// What a sale costs, in per cent of what the seller gets. The buyer pays it on top.
struct SaleFees {
    Decimal marketplace, creator;

    /// None unless the item names both.
    static SaleFees Of(const character::CharacterModelInfoData& item);

    Decimal BuyerPays(const Decimal& sellerGets) const;
    Decimal SellerGets(const Decimal& buyerPays) const;
};

}

#pragma once

#include <optional>
#include <string>

#include "engine/data/Decimal.h"
#include "engine/data/Enum.h"
#include "engine/math/Color.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

namespace marketplace {

ENUM(SellButtonState, CantSell, ListForSale, Confirm, UpdateListing, Done, UpdateListing_Error, Listing_Error)

/// What the seller of a champ or pass sees in one state, and what he can do.
struct SellState {
    using Record = character::CharacterModelInfoData;

    std::string header;
    Color headerColor;
    std::string caption;
    /// The price that the item has on the market is shown, in place of the one that he types.
    bool showsListing = false;
    bool isSellable = true, canType = false, canPress = false, canEndSale = false;

    /// `isUnderWay`: a request is.
    static SellState Of(const Record& record, SellButtonState state, const Decimal& typedPrice, bool isUnderWay);
    /// When the item is first shown.
    static SellButtonState OpeningOf(const Record& record);

    /// With a place for a sign before it; empty for what can be sold.
    static std::string WhyNotForSale(const Record& record);
    /// "This champ just got sold", for the header and for analytics.
    static std::string UpdateErrorText(const Record& record);
    /// What he asks for his item; none when it isn't listed.
    static std::optional<Decimal> AskedPrice(const Record& record);
};

}

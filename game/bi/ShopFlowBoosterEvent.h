/*
 * Packs a booster purchase into the maps of a "shop_flow" event at construction; sending is left
 * to the caller.
 */
#pragma once

#include "game/bi/BiEvent.h"

namespace bi {

/// A booster was bought, or couldn't be paid.
class ShopFlowBoosterEvent : public BiEvent {
public:
    // Only the duration stays a whole number. The others become floats, which hold whole numbers
    // exactly up to 16,777,216 and may round larger ones.
    ShopFlowBoosterEvent(const std::string& eType, const std::string& eValue, const std::string& eContext,
                         const std::string& tSource, const std::string& productType, const std::string& currentType,
                         int multiplier, int duration, int balance, int spendAmount)
        : BiEvent("shop_flow",
                  {{Str0, eType},
                   {Str1, eValue},
                   {Str2, eContext},
                   {Str3, tSource},
                   {Str9, productType},
                   {Str10, currentType}},
                  {{Int1, duration}},
                  {{Float6, float(balance)}, {Float10, float(spendAmount)}, {Float11, float(multiplier)}}) {}
};

}

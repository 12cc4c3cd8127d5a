/*
 * Holds the pixel's event names as plain constants. SendPixelEvent puts the chosen name into the
 * page's query, as a key with the value 1, and into the analytics record, so changing one changes
 * what both receive.
 */
#pragma once

#include "game/Namespaces.h"

namespace bi {

/// The names under which the web pixel knows what players do.
struct PixelEvents {
    static constexpr const char* CompleteRegistration = "CompleteRegistration";
    static constexpr const char* FirstGame = "first-game";
    static constexpr const char* SpendCredits = "SpendCredits";
    static constexpr const char* Purchase = "Purchase";
    static constexpr const char* PurchaseCurrency = "Purchase-currency";
    static constexpr const char* PurchaseValue = "Purchase-value";
    static constexpr const char* AddToWishlist = "AddToWishlist";
    static constexpr const char* CustomizeProduct = "CustomizeProduct";
    static constexpr const char* Donate = "Donate";
    static constexpr const char* InitiateCheckout = "InitiateCheckout";
    static constexpr const char* AddPaymentInfo = "AddPaymentInfo";
};

}

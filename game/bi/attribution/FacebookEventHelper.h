/*
 * Offers one call per player action, each sending a fixed event name through the private Log. A
 * purchase also takes its currency and price.
 */
#pragma once

#include <string>

#include "game/Namespaces.h"
#include "game/common/lifetime/Singleton.h"
#include "game/core/platform/SocialAppEvents.h"

namespace bi {

/// Tells the social network what a player has done.
class FacebookEventHelper : public Singleton<FacebookEventHelper> {
public:
    // These strings are sent as they stand, as event names, parameter keys or the currency code.
    // Changing one starts a new event or key at the receiving end instead of renaming the old one.
    static constexpr const char* CUSTOMIZE_PRODUCT = "CustomizeProduct";
    static constexpr const char* DONATE = "Donate";
    static constexpr const char* APP_LAUNCH = "app_launch";
    static constexpr const char* USD = "USD";
    static constexpr const char* VALUE = "value";
    static constexpr const char* IMPLICITLY_LOGGED = "_implicitlyLogged";
    static constexpr const char* CUSTOM_PURCHASE = "CustomPurchase";

    void Initialize();

    void LogCompletedRegistrationEvent(const std::string& /*registrationMethod*/) {
        Log("fb_mobile_complete_registration");
    }
    void LogSpentCreditEvent() { Log("fb_mobile_spent_credits"); }
    void LogAddToWishListEvent() { Log("fb_mobile_add_to_wishlist"); }
    void LogCustomizeProductEvent() { Log(CUSTOMIZE_PRODUCT); }
    void LogDonateEvent() { Log(DONATE); }
    void LogAddPaymentInfoEvent() { Log("fb_mobile_add_payment_info"); }
    void LogInitiateCheckoutEvent() { Log("fb_mobile_initiated_checkout"); }
    void LogCompletedTutorialEvent() { Log("fb_mobile_tutorial_completion"); }
    void LogAppOpenEvent() { Log(APP_LAUNCH); }
    void LogPurchasedEvent(const std::string& currency, double price);

    static SocialAppEvents::Params AddCommonParams(float value);

private:
    // The default lets an event without an amount count as one: LogDonateEvent sends the value 1.
    static void Log(const char* event, float value = 1);
};

}

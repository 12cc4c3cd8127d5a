#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/data/Text.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace settings {

/// Our side of the phone's card-payment library and of its geocoder. Whoever stands for the device answers for both.
class StripeAndroidInterface {
public:
    /// The library tells it how a payment goes.
    struct StripePaymentStatusListener {
        void onPaymentOptionSelectedAndPaymentInitiated(int paymentAmount) const;
        void onPaymentProcessEnded(const Text& success, const Text& error) const;
    };
    struct Payment {
        Text userId, accessToken, appId, environment;
        int amount = 0;
        Text currency, product;
        StripePaymentStatusListener listener;
    };
    struct Address {
        Text countryCode, adminArea, postalCode;
    };

    /// Starts a payment, and answers the library's object that runs it.
    static inline Global<Query<std::shared_ptr<void>, const Payment&>> MakePaymentManager;
    /// At most so many addresses at a latitude and longitude.
    static inline Global<Query<std::vector<Address>, double, double, int>> Geocoder;
    /// The latest one.
    static inline Global<std::shared_ptr<void>> StripePM;

    static void RequestPayment(int amount, const std::string& currency, const std::string& product);
    /// "US/CA/94103". Throws where there is no address.
    static std::string GetLocation(double latitude, double longitude);
};

}

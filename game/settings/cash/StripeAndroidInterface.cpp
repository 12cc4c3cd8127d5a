/*
 * Hands card payments and address lookups to whoever answers the two queries in the header.
 * RequestPayment packs the app user and what is bought into a Payment and keeps the object it gets
 * back; the listener sent along only logs.
 */
#include "game/settings/cash/StripeAndroidInterface.h"

#include "game/authentication/UserService.h"
#include "game/core/configuration/Config.h"

namespace settings {

using authentication::UserService;
using Listener = StripeAndroidInterface::StripePaymentStatusListener;

void Listener::onPaymentOptionSelectedAndPaymentInitiated(int paymentAmount) const {
    LogWarning(">>>>>>>>>>>>>{} payment initiated.", paymentAmount);
}

void Listener::onPaymentProcessEnded(const Text& success, const Text& error) const {
    LogWarning(">>>>>>>>>>>>>{}\npayment credited.", success.IsNone() ? "No" : success.Str());
    LogWarning(">>>>>>>>>>>>>{} payment error.", error.IsNone() ? "No" : error.Str());
}

void StripeAndroidInterface::RequestPayment(int amount, const std::string& currency, const std::string& product) {
    auto appUser = UserService::RetrieveAppUser();
    // Without an app user nothing is started, and the caller isn't told.
    if (!appUser) return;
    Payment payment{UserService::GetUserId(),
                    UserService::RetrieveJWTAuthToken(),
                    appUser->appId,
                    Config::GetEnvironmentName(),
                    amount,
                    currency,
                    product,
                    {}};
    // Null when nobody answers. The object is kept here after the call returns, and the next
    // payment replaces it.
    StripePM = (*MakePaymentManager)(payment).value_or(nullptr);
}

std::string StripeAndroidInterface::GetLocation(double latitude, double longitude) {
    // An unanswered query counts as no address, so it throws as well.
    std::vector<Address> found = (*Geocoder)(latitude, longitude, 1).value_or(std::vector<Address>());
    if (found.empty()) throw std::runtime_error("There is no address at this place.");
    return Fill("{0}/{1}/{2}", found[0].countryCode, found[0].adminArea, found[0].postalCode);
}

}

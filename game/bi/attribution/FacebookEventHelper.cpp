/*
 * Forwards player actions to the social network's app events, but only in environments where
 * TellsAdvertisers holds. Events go through Log, which writes to our own log first, whatever the
 * environment. A purchase goes out twice, as a custom event and through the service's purchase
 * call.
 */
#include "game/bi/attribution/FacebookEventHelper.h"

#include "game/bi/attribution/AcquisitionEnvironments.h"

namespace bi {

namespace {

SocialAppEvents& Service() { return **SocialAppEvents::Current; }

}

void FacebookEventHelper::Initialize() {
    if (!TellsAdvertisers()) return;
    if (Service().IsInitialized()) return Service().ActivateApp();
    // Activation runs from the callback, so it waits until the service has been initialized.
    Service().Initialize([] { Service().ActivateApp(); });
}

void FacebookEventHelper::LogPurchasedEvent(const std::string& currency, double price) {
    auto amount = static_cast<float>(price);
    Log(CUSTOM_PURCHASE, amount);
    if (TellsAdvertisers()) Service().LogPurchase(amount, currency, AddCommonParams(amount));
}

SocialAppEvents::Params FacebookEventHelper::AddCommonParams(float value) {
    return {{"fb_currency", std::string(USD)}, {VALUE, value}, {IMPLICITLY_LOGGED, 1}};
}

void FacebookEventHelper::Log(const char* event, float value) {
    CustomLogger::Log("FacebookAppEvent", Fill("{0} of value {1}", event, value));
    if (TellsAdvertisers()) Service().LogAppEvent(event, AddCommonParams(value));
}

}

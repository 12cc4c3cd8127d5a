#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/core/device/INativeDevice.h"

namespace core {

/// What other features ask the phone for.
class PellmarBridge {
public:
    /// "country/area/postal code" of a place; none without a geocoder.
    static std::optional<std::string> GetLocation(double latitude, double longitude) {
        return (*OnGetLocation)(latitude, longitude);
    }
    static inline Global<Query<std::string, double, double>> OnGetLocation;

    static bool AreNotificationsEnabled() { return (*INativeDevice::Current)->AreNotificationsEnabled(); }
    /// Tells the engagement service "Authorized" or "Denied".
    static void GetNotificationStatus() {
        (*OnNotificationStatus)(AreNotificationsEnabled() ? "Authorized" : "Denied");
    }
    static inline Global<Event<const std::string&>> OnNotificationStatus;

    // This platform has no view for card payments.
    static void ShowStripeView(const std::string&, int, const std::string&) {}
    static void InitializeStripe(const std::string&) {}
    static void Servercallback(const std::string&) {}
};

}

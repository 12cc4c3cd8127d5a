#pragma once

#include <optional>

#include "game/common/lifetime/ComponentSingleton.h"
#include "game/wallet_and_xp/location/GameRestrictedRegions.h"

namespace splash {

/// Finds out in which country, area and postal code the phone is.
class LocationService : public PersistentComponentSingleton<LocationService> {
public:
    static constexpr StoredJson LAST_FETCHED_LOCATION_TIME{"LAST_FETCHED_LOCATION_TIME"};
    static constexpr StoredNumber LAST_LOCATION_PERMISSION{"LAST_LOCATION_PERMISSION"};

    /// The last one that was found, also before a restart.
    core::UserLocation userLocation;
    /// Once for each fetch: whether it succeeded, and then the location.
    Event<bool, const std::optional<core::UserLocation>&> OnReceivedLocation;

    /// Asks the player for the permission when the app lacks it.
    void FetchLocation();
    static bool IsRestrictedRegion(const core::UserLocation& userLocation) {
        return GameRestrictedRegions::IsRestrictedRegion(userLocation);
    }

    /// The geocoder's answer: "country/area/postal code".
    void GetLocationFromNative(const std::string& text);
    void GetLocationFromIOS(const std::string& text) { GetLocationFromNative(text); }

    void OnAppFocused(bool focused) override;

private:
    Routine Locate();
    Routine Read();
    void ResumeAfterDialog();
    void GetLocation(float latitude, float longitude);
    void Fail();

    bool pendingAndroidLocationPermission_ = false;
    Running resumed_;
};

}

/*
 * Runs the checks before a paid contest in a fixed order: location first, then region, then age.
 * One Check object carries the caller's callbacks through these asynchronous steps and listens for
 * the answer of LocationService. Each refusal shows a popup, and only the age step at the end
 * calls the caller's completion.
 */
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"

#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/location/LocationService.h"

namespace splash {

namespace {

int MinimumAge() { return GameServices::RemoteConfig().GetInt(RemoteConfig::CASH_GAME_MIN_AGE); }

void CheckStoredAge(std::function<void(bool)> OnComplete, const std::string&) {
    auto user = authentication::UserService::RetrieveUser();
    std::optional<int> age = user ? user->GetAge() : std::nullopt;
    // An unknown user or a missing age counts as not old enough.
    OnComplete(age && *age >= MinimumAge());
}

// One run of the gate. It must outlive CheckAgeAndLocation, because the location and perhaps the
// age arrive later.
struct Check : Object {
    std::function<void()> onComplete;
    std::shared_ptr<IDeductRequest> request;

    void OnLocation(bool found, const std::optional<UserLocation>& location) {
        // The event is shared by all fetches, so without this a later fetch would call this
        // finished check again.
        LocationService::Instance()->OnReceivedLocation.Remove(this, &Check::OnLocation);
        // Done before the branches, so the screen is unblocked on each outcome and a popup isn't
        // left behind the blocker.
        LoadingScreen::HideBlocker();
        if (!found) return LocationAndAgeHelper::AskForPermission();
        // The location has a value here, since LocationService sends an empty one only together
        // with found = false.
        if (!LocationService::IsRestrictedRegion(*location))
            return (*LocationAndAgeHelper::CheckAgeRequirement)(WhileAlive(this, &Check::OnAge), "battle_entry");
        request->SendInRestrictedAreaEvent();
        CommonPopUps::ShowGameUnvailableInLocationPopup();
    }

    void OnAge(bool isOldEnough) {
        if (isOldEnough) return onComplete();
        const std::string title = "Age Requirement";
        std::string message = fmt::format("You must be {} to play {} Games.", MinimumAge(),
                                          GameConfigManager::Instance->GetRealCurrencyDisplayName(false));
        request->SendAgeRequirementEvent(title, message);
        CommonPopUps::ShowGenericPopup(title, message, "Okay");
    }
};

// Keeps the running check alive; storing a new one lets go of the one before.
Global<std::shared_ptr<Check>> latest;

}

Global<LocationAndAgeHelper::AgeCheck> LocationAndAgeHelper::CheckAgeRequirement{
    [] { return AgeCheck(&CheckStoredAge); }};

void LocationAndAgeHelper::AskForPermission(std::function<void()> onSettings) {
    // The text is fetched once and captured, so both answers report the same wording.
    auto report = [text = CommonPopUps::LocationPermissionText()](const char* action) {
        std::string title = CommonPopUps::LocationPermissionTitle;
        (*OnPermissionAnswered)(action, ToLower(title), "matchmaking", title, text);
    };
    CommonPopUps::ShowLocationRetriveFailedPopup(
        [report, onSettings] {
            DeviceUtils::OpenAndroidAppSettings();
            if (onSettings) onSettings();
            report("allow");
        },
        [report] { report("skip"); });
}

void LocationAndAgeHelper::CheckAgeAndLocation(std::function<void()> OnComplete,
                                               std::shared_ptr<IDeductRequest> deductRequest,
                                               std::function<void()> OnShowPopup) {
    LoadingScreen::ShowScreenBlocker();
    latest = std::make_shared<Check>();
    latest->onComplete = std::move(OnComplete);
    latest->request = std::move(deductRequest);
    // Listening starts before the fetch, so the answer can't be missed.
    LocationService::Instance()->OnReceivedLocation.Add(*latest, &Check::OnLocation);
    if (OnShowPopup) OnShowPopup();
    LocationService::Instance()->FetchLocation();
}

}

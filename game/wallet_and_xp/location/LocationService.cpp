/*
 * Finds the player's country, state and postal code. FetchLocation starts Locate, which asks for
 * the permission if needed; Read then waits for a position, and the native bridge turns it into
 * text that is split into the stored fields. Success and failure both reach listeners through
 * OnReceivedLocation. While the permission dialog is open, a pending flag marks the run as
 * interrupted, and the player's answer or the app's regained focus resumes it.
 */
#include "game/wallet_and_xp/location/LocationService.h"

#include "game/common/logging/LogUtil.h"
#include "game/core/device/ILocationReadings.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"

namespace splash {

namespace {

constexpr double SettleSeconds = 0.5;
constexpr float AccuracyMetres = 500, UpdateDistanceMetres = 500;
constexpr int MostWaits = 15;

bool IsPermitted() { return INativeDevice::Current->HasPermission(ILocationReadings::Permission); }

// A missing piece is logged and left empty rather than failing the whole location.
Text Piece(const std::vector<std::string>& pieces, size_t index, std::string_view name) {
    if (index < pieces.size()) return pieces[index];
    CustomLogger::LogWarning(fmt::format("LocationService couldn't determine {}.", name));
    return {};
}

}

void LocationService::FetchLocation() {
    // The stored location only fills the field; listeners aren't told until Locate has a result.
    Guarded("stored location",
            [this] { userLocation = ReaderWriter::GetData<UserLocation>(UserLocation::LastFetched); });
    StartRoutine(Locate());
}

Routine LocationService::Locate() {
    co_await Seconds(SettleSeconds);
    // The first pass without permission asks and ends. The resumed pass finds the flag set, so it
    // doesn't ask again but reads or fails; without the flag a refusal would bring up the request
    // over and over.
    if (!pendingAndroidLocationPermission_ && !IsPermitted()) {
        // Set before the request, so that an answer that comes at once already finds it in
        // ResumeAfterDialog.
        pendingAndroidLocationPermission_ = true;
        INativeDevice::Current->RequestPermission(ILocationReadings::Permission,
                                                  WhileAlive(this, [this](auto) { ResumeAfterDialog(); }));
        co_return;
    }
    pendingAndroidLocationPermission_ = false;
    if (IsPermitted()) {
        co_await Read();
    } else {
        CustomLogger::Log("Android and Location not enabled");
        Fail();
    }
}

void LocationService::OnAppFocused(bool focused) {
    if (focused) ResumeAfterDialog();
}

// The answer counts as well as the focus: after "never ask again" no dialog takes the focus away.
void LocationService::ResumeAfterDialog() {
    // The flag keeps ordinary focus changes from starting a fetch. Locate clears it only after its
    // half-second pause, so the answer and the focus can both get here; both starts go through
    // resumed_.
    if (pendingAndroidLocationPermission_) StartRoutine(resumed_, Locate());
}

Routine LocationService::Read() {
    // Holding the pointer keeps the readings alive across the waits below.
    std::shared_ptr<ILocationReadings> readings = *ILocationReadings::Current;
    readings->Start(AccuracyMetres, UpdateDistanceMetres);
    int waits = MostWaits;
    // Polls once a second in real time. A service that is ready after 3 pauses leaves waits at 12;
    // zero means that all 15 were used up.
    for (; waits > 0 && readings->Status() == LocationStatus::Initializing; --waits) co_await RealSeconds(1);
    // Status and position are taken before Stop, while the service is still active.
    LocationStatus status = readings->Status();
    ILocationReadings::Position position = readings->LastPosition();
    readings->Stop();

    if (waits == 0) {
        CustomLogger::Log("Timed out");
        Fail();
    } else if (status != LocationStatus::Running) {
        CustomLogger::Log(fmt::format("LocationService Unable to determine device location. Failed with status {}",
                                      EnumName(status)));
        Fail();
    } else {
        CustomLogger::Log(fmt::format("LocationService Location service live. status {}", EnumName(status)));
        ReaderWriter::SetBool(LAST_LOCATION_PERMISSION, true);
        CustomLogger::Log(fmt::format("LocationService Location: {} {}", position.latitude, position.longitude));
        GetLocation(position.latitude, position.longitude);
    }
}

void LocationService::GetLocation(float latitude, float longitude) {
    std::string text;
    // An exception from the bridge becomes a normal failure, so listeners still get their answer.
    // A missing result becomes empty text, which GetLocationFromNative also treats as a failure.
    try {
        text = PellmarBridge::GetLocation(latitude, longitude).value_or("");
    } catch (const std::exception& failure) {
        LogUtil::Instance()->SendLog(fmt::format("LocationService::GetLocation::{}", failure.what()));
        return Fail();
    }
    GetLocationFromNative(text);
}

void LocationService::GetLocationFromNative(const std::string& text) {
    LogUtil::Instance()->SendLog("LocationService::GetLocationFromNative:: " + text);
    if (text.empty()) return Fail();
    if (Contains(text, "ERROR")) {
        CustomLogger::LogError("LocationService " + text);
        return Fail();
    }
    CustomLogger::Log("LocationService info: " + text);
    // The text has the form country/state/postal code: "US/CA/90001" fills all three, while "US"
    // alone leaves the other two empty, and a listed country is then restricted as a whole.
    std::vector<std::string> pieces = Split(text, "/");
    userLocation.userCountry = pieces[0];
    userLocation.userState = Piece(pieces, 1, "area code");
    userLocation.postalCode = Piece(pieces, 2, "postal code");
    OnReceivedLocation(true, userLocation);
    // Saved only on success, so a failure leaves the last stored location as it was.
    ReaderWriter::SaveData(UserLocation::LastFetched, userLocation);
    ReaderWriter::SaveData(LAST_FETCHED_LOCATION_TIME, TimeUtility::GetServerTime());
}

void LocationService::Fail() {
    // The flag is cleared on each failure, including a timeout or a native error, not just a
    // refused permission.
    ReaderWriter::SetBool(LAST_LOCATION_PERMISSION, false);
    OnReceivedLocation(false, std::nullopt);
}

}

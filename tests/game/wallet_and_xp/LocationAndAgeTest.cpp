/*
 * Runs the age and location gate that a player must pass before a contest, with a fake device,
 * fake location readings and a geocoder that answers with a chosen place. Each test sets the
 * obstacles, calls LocationAndAgeHelper::CheckAgeAndLocation and lets app time pass, since the
 * answer comes later through callbacks, popups and events. A refusal shows up in the recorded
 * request events or in a permission popup, and a pass in a counter. The stored permission flag and
 * the location results are watched alongside.
 */
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/FakeLocationReadings.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"
#include "game/wallet_and_xp/location/LocationService.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

namespace splash {
namespace {

using namespace testing;

// Keeps the refusals in the order they arrive, with age refusals as title and message joined by a
// colon.
struct Request : IDeductRequest {
    std::vector<std::string> events;

    void SendInRestrictedAreaEvent() override { events.push_back("restricted"); }
    void SendAgeRequirementEvent(const std::string& title, const std::string& message) override {
        events.push_back(title + ": " + message);
    }
};

/// A grown-up in a place where contests are allowed.
class Gate : public SignedInPlayer {
protected:
    Gate() {
        MakeSharedViews();
        app.Step(0);
        SetRemote(RemoteConfig::CASH_GAME_MIN_AGE, "18");
        // Washington is the one forbidden state, so the default place in California passes.
        // Location permission is left to the tests, as the way it is obtained is part of what they
        // check.
        RemoteConfig::OSConfig->GameRestrictedRegions = {{.cc = "US", .ac = {"WA"}}};
        SetAge(30);
        readings->status = LocationStatus::Running;
    }

    // Puts the birthday nine days back, so the player has just turned the given age, by the app's
    // own clock. SetAge(18) thus tests the lowest allowed age without landing on the birthday
    // itself.
    static void SetAge(int years) {
        DateTime born = DateTime::FromUnixSeconds(Time().utc.time_since_epoch() / std::chrono::seconds(1));
        authentication::UserService::RetrieveUser()->birthDate =
            born.AddYears(-years).AddDays(-9).ToString("yyyy-MM-dd");
    }
    // The last callback doesn't prove that it was called; it checks that the loading screen is
    // blocking input whenever it is.
    void Check(double seconds = 2) {
        LocationAndAgeHelper::CheckAgeAndLocation([this] { ++passed; }, request, [] { EXPECT_TRUE(IsBlocked()); });
        app.Run(seconds);
    }
    static bool IsBlocked() { return LoadingScreen::Instance->blockerScreen->ActiveInHierarchy(); }
    static bool WasPermitted() { return ReaderWriter::GetBool(LocationService::LAST_LOCATION_PERMISSION); }
    void Tap(std::string_view button) {
        TapButton(button);
        app.Run(0.5);
    }

    std::shared_ptr<FakeNativeDevice> device = FakeNativeDevice::Use();
    std::shared_ptr<FakeLocationReadings> readings = FakeLocationReadings::Use();
    // Written as country, state and postal code. The geocoder reads it at the time of the lookup,
    // so a test can change it between checks. It is declared before the subscription and so
    // outlives it.
    std::string place = "US/CA/94103";
    Subscription geocoder = PellmarBridge::OnGetLocation->Add([this](double, double) { return place; });
    std::vector<bool> results;
    // A listener apart from the helper's own, which shows how often a result is announced and that
    // the helper leaves other listeners in place.
    Subscription hearing = LocationService::Instance()->OnReceivedLocation.Add(
        [this](bool found, const std::optional<UserLocation>&) { results.push_back(found); });
    std::shared_ptr<Request> request = std::make_shared<Request>();
    int passed = 0;
};

TEST_F(Gate, APlayerWhoGivesThePermissionPassesOnce) {
    Check(0.6);
    // Focus is lost and regained partway through, as happens with a system permission dialog.
    // Coming back must not ask for the permission again or count the player twice.
    app.Focus(false);
    app.Focus(true);
    app.Run(2);
    EXPECT_EQ(passed, 1);
    EXPECT_THAT(results, ElementsAre(true));
    EXPECT_THAT(device->requestedPermissions, ElementsAre("android.permission.ACCESS_FINE_LOCATION"));
    EXPECT_FALSE(IsBlocked() || readings->isStarted || PopUp::IsPopUpShowing());
    EXPECT_TRUE(WasPermitted());
    EXPECT_THAT(ReaderWriter::GetData<UserLocation>(UserLocation::LastFetched), FieldsAre("94103", "US", "CA"));
}

TEST_F(Gate, ANewCheckEndsTheOneBeforeIt) {
    device->locationPermitted = true;
    // No app time passes before the second check starts, so this one is still pending. Its
    // callback must not run, although the outside listener hears a result for both.
    LocationAndAgeHelper::CheckAgeAndLocation([] { ADD_FAILURE(); }, request, nullptr);
    Check();
    EXPECT_EQ(passed, 1);
    EXPECT_THAT(results, ElementsAre(true, true)) << "other listeners stay";
}

TEST_F(Gate, NobodyPassesWhereContestsAreForbiddenOrTheAreaIsUnknown) {
    // A forbidden state, a country with neither state nor postal code, and the country ZZ are
    // refused alike. In the last two the place is not on the list, but it can't be cleared either.
    for (const char* forbidden : {"US/WA/98101", "US", "ZZ/CA/94103"}) {
        place = forbidden;
        Check();
        EXPECT_THAT(ShownTexts(), Contains(EndsWith(" Prizes Unavailable")));
        Tap("Ok");
    }
    EXPECT_THAT(request->events, ElementsAre("restricted", "restricted", "restricted"));
    EXPECT_EQ(passed, 0);
}

TEST_F(Gate, NobodyPassesWhoIsTooYoungOrOfUnknownAge) {
    SetAge(17);
    Check();
    EXPECT_THAT(ShownTexts(), Contains(MatchesRegex("You must be 18 to play .+ Games.")));
    ExpectNoScreenFaults("age-requirement");
    Tap("Okay");
    // An empty birth date is refused just like an age of 17, rather than being let through.
    authentication::UserService::RetrieveUser()->birthDate = {};
    Check();
    Tap("Okay");
    EXPECT_THAT(request->events, ElementsAre(StartsWith("Age Requirement: You must be 18"), _));
    EXPECT_EQ(passed, 0);
    SetAge(18);
    Check();
    EXPECT_EQ(passed, 1);
}

TEST_F(Gate, EveryWayOfFindingNoLocationEndsInThePermissionPopup) {
    app.Expect("LocationService ERROR");
    std::vector<std::string> answers;
    Subscription analytics = LocationAndAgeHelper::OnPermissionAnswered->Add(
        [&](std::string action, std::string reason, auto...) { answers.push_back(action + " " + reason); });
    // The steps build on each other: each one lifts the obstacle before it and sets the next. The
    // permission is refused, then granted with failing readings, then the readings work but the
    // place is empty, and at last the geocoder returns an error text.
    const std::function<void()> obstacles[] = {
        [&] { device->answer = INativeDevice::Permission::DeniedForGood; },
        [&] { device->locationPermitted = true, readings->status = LocationStatus::Failed; },
        [&] { readings->status = LocationStatus::Running, place = ""; },
        [&] { place = "ERROR: no network"; },
    };
    for (const auto& obstacle : obstacles) {
        obstacle();
        Check();
        // The flag stays false in the last three cases as well, where the device does grant the
        // permission but no location is found.
        EXPECT_FALSE(WasPermitted());
        Tap("Go to Settings");
    }
    EXPECT_EQ(device->openedSettings, 4);
    EXPECT_THAT(answers, AllOf(SizeIs(4), Each("allow location permission")));

    // Readings that never finish starting are given up on somewhere between 15 and 16.5 seconds.
    // This adds the fifth failed result to the four above.
    readings->status = LocationStatus::Initializing;
    Check(15);
    EXPECT_TRUE(IsBlocked());
    app.Run(1.5);
    EXPECT_THAT(ShownTexts(), Contains("Location Permission"));
    EXPECT_THAT(results, AllOf(SizeIs(5), Each(false)));
    EXPECT_EQ(passed, 0);
}

}
}

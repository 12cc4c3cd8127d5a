/*
 * Drives the device helpers with the phone's answers set by hand: most tests install a fake native
 * device, change its fields and call a static helper, while the mail test listens to the opener
 * and reads the address it was given. Each test makes its TestApp before anything else and keeps
 * its listener in a local, so that it still hears when the helper runs.
 */
#include "game/core/device/ATTRequest.h"
#include "game/core/device/ExternalCommunicationUtil.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/device/ISOCodeUtil.h"
#include "game/core/device/PellmarBridge.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;

TEST(ISOCodeUtil, AsksTheSimCardFirst) {
    struct Case {
        std::optional<std::string> sim, locale;
        std::string code;
    };
    TestApp app;
    auto device = FakeNativeDevice::Use();
    // The SIM country wins and is put in upper case. An empty or absent one falls back to the part
    // of the locale after the underscore, so "fil_PH" gives "PH" although its language has three
    // letters, and "fr" gives an empty code.
    for (const Case& one : {Case{"in", "en_US", "IN"}, Case{"", "fr_FR", "FR"}, Case{{}, "fr_FR", "FR"},
                            Case{{}, "fil_PH", "PH"}, Case{{}, "fr", ""}, Case{{}, {}, ""}}) {
        device->simCountry = one.sim;
        device->locale = one.locale;
        EXPECT_EQ(ISOCodeUtil::GetISOCode(), one.code);
    }
}

TEST(ATTRequest, GoesOnWhateverThePlayerAnswers) {
    TestApp app;
    auto device = FakeNativeDevice::Use();
    int done = 0;
    ATTRequest::RequestAppTrackingAuthorization([&] { ++done; });
    EXPECT_EQ(done, 1);
    device->notificationsEnabled = false;
    device->answer = INativeDevice::Permission::DeniedForGood;
    // A refusal still leads to the callback, and a null callback must be accepted. Three calls
    // therefore end with two callbacks and two recorded permission requests.
    ATTRequest::RequestAppTrackingAuthorization([&] { ++done; });
    ATTRequest::RequestAppTrackingAuthorization(nullptr);
    app.Step(0);
    EXPECT_EQ(done, 2);
    EXPECT_EQ(device->requestedPermissions.size(), 2u);
}

TEST(PellmarBridge, TellsTheNotificationStatus) {
    TestApp app;
    auto device = FakeNativeDevice::Use();
    std::string heard;
    auto listening =
        PellmarBridge::OnNotificationStatus->Add([&](const std::string& status) { heard += status + " "; });
    PellmarBridge::GetNotificationStatus();
    device->notificationsEnabled = false;
    PellmarBridge::GetNotificationStatus();
    EXPECT_EQ(heard, "Authorized Denied ");
}

TEST(ExternalCommunicationUtil, EncodesTheMail) {
    TestApp app;
    std::string opened;
    auto listening = UrlOpener::OnOpen->Add([&](const std::string& url) { opened = url; });
    ExternalCommunicationUtil::SendEmail("help@example.test", "Two words", "a+b&c\n");
    // A space must become %20 and a plus %2B; a bare & would start another field of the link.
    EXPECT_EQ(opened, "mailto:help@example.test?subject=Two%20words&body=a%2Bb%26c%0A");
}

/*
 * Checks what the device helpers report and keep: version, ids, support text and encrypted
 * credentials. Tests that concern a restart build two TestApps on one TestFolder, the first closed
 * before the second opens, so the second starts afresh over what the first left there. Others swap
 * in a native device whose answers the test controls.
 */
#include "game/core/device/DeviceUtils.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/authentication/UserService.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/storage/ReaderWriter.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;

namespace {

// Answers Encrypt with whatever the test put in cipher; an empty optional plays a device that
// can't encrypt.
class DeviceWithoutKeyStore : public FakeNativeDevice {
public:
    std::optional<std::string> cipher;
    std::optional<std::string> Encrypt(std::string_view, std::string_view) override { return cipher; }
};

}

TEST(DeviceUtils, AppVersionWithoutItsAppendix) {
    TestApp app;
    auto device = FakeNativeDevice::Use();
    // The version is cut at a dash, blank or underscore; without one it stays whole.
    for (auto [full, version] : std::initializer_list<std::pair<std::string, std::string>>{
             {"1.4.2-beta", "1.4.2"}, {"2.0.1 (45)", "2.0.1"}, {"1.0_7", "1.0"}, {"3.1", "3.1"}}) {
        device->appVersion = full;
        EXPECT_EQ(DeviceUtils::GetAppVersion(), version);
    }
}

TEST(DeviceUtils, AGuestStaysTheSameOverARestart) {
    TestFolder home;
    std::pair<std::string, std::string> first;
    {
        TestApp app(home);
        first = DeviceUtils::GetIdfaAIfvAsync();
        // Wiping the stored data must not change the ids that the next app gets.
        ReaderWriter::DeleteAll();
    }
    TestApp app(home);
    EXPECT_EQ(DeviceUtils::GetIdfaAIfvAsync(), first);
    EXPECT_EQ(first.first, first.second);
}

TEST(DeviceUtils, WithoutAVendorIdEachCallMakesOne) {
    TestApp app;
    FakeNativeDevice::Use()->vendorId = "";
    auto ids = DeviceUtils::GetIdfaAIfvAsync();
    EXPECT_EQ(ids.first.size(), 44u);
    EXPECT_EQ(ids.first, ids.second);
    // An id made for want of a vendor id is not kept, so a second call differs.
    EXPECT_NE(DeviceUtils::GetIdfaAIfvAsync(), ids);
}

TEST(DeviceUtils, KeepsOnlyRealDeviceIds) {
    TestApp app;
    EXPECT_EQ(DeviceUtils::GetDeviceID(), "-1");
    DeviceUtils::SetZandorDeviceId(7);
    // Neither 0 nor -3 may replace the 7 that was kept before.
    DeviceUtils::SetZandorDeviceId(0);
    DeviceUtils::SetZandorDeviceId(-3);
    EXPECT_EQ(DeviceUtils::GetDeviceID(), "7");
    EXPECT_EQ(ReaderWriter::GetInt("prodzandorDeviceId"), 7);
}

TEST(DeviceUtils, SupportTextNamesTheUserWhoIsSignedIn) {
    TestApp app;
    FakeNativeDevice::Use();
    EXPECT_EQ(DeviceUtils::GetDeviceInfoString(),
              "--DETAILS--\nDevice Id : -1\nApp Version : 1.0.0\nDevice Name : Linux\n");
    authentication::User user;
    user.id = "u-1";
    ReaderWriter::SaveData(authentication::UserService::USER_JSON_KEY(), user);
    EXPECT_EQ(DeviceUtils::GetDeviceInfoString(),
              "--DETAILS--\nUserId : u-1\nDevice Id : -1\nApp Version : 1.0.0\nDevice Name : Linux\n");
}

TEST(DeviceUtils, CredentialsAreReadableAfterARestartButNowhereElse) {
    TestFolder home;
    {
        TestApp app(home);
        // The secret has a comma of its own, which must survive although the cipher text is itself
        // expected to contain one.
        DeviceUtils::SaveSensitiveCredentialForKey("token", "s3cret,with comma", "alias");
        for (const std::string& key : Prefs().Keys())
            EXPECT_EQ(Prefs().GetText(key).find("s3cret"), std::string::npos) << key;
        EXPECT_FALSE(app.Logged("s3cret"));
    }
    TestApp app(home);
    EXPECT_EQ(DeviceUtils::GetSensitiveCredentialForKey("token", "alias"), "s3cret,with comma");
    EXPECT_TRUE(DeviceUtils::GetSensitiveCredentialForKey("token", "other alias").IsNone());
    // With one stored part gone the answer is none, not a broken text.
    ReaderWriter::DeleteData("token_iv");
    EXPECT_TRUE(DeviceUtils::GetSensitiveCredentialForKey("token", "alias").IsNone());
}

TEST(DeviceUtils, StoresNothingThatWasNotEncrypted) {
    TestApp app;
    auto device = std::make_shared<DeviceWithoutKeyStore>();
    INativeDevice::Current = device;
    // No cipher text and one without a comma are both refused, and not even a key is left behind.
    for (auto cipher : {std::optional<std::string>(), std::optional<std::string>("no comma")}) {
        device->cipher = cipher;
        DeviceUtils::SaveSensitiveCredentialForKey("token", "s3cret", "alias");
        EXPECT_TRUE(Prefs().Keys().empty());
    }
}

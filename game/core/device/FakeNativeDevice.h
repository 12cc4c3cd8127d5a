#pragma once

#include <vector>

#include "game/core/device/INativeDevice.h"

namespace core {

/// Stands in for the phone: answers what its fields say and remembers what it was asked for. Secrets it encrypts for
/// real.
class FakeNativeDevice : public INativeDevice {
public:
    /// The current app's, for a test to script.
    static std::shared_ptr<FakeNativeDevice> Use();

    std::string appVersion = "1.0.0";
    /// Made once and kept over restarts, unless it is set.
    std::optional<std::string> vendorId;
    int sdkLevel = 34;
    std::optional<std::string> simCountry;
    std::optional<std::string> locale = "en_US";
    std::string region = "US";
    bool notificationsEnabled = true;
    /// Also set by the player's answer.
    bool locationPermitted = false;
    /// What the player answers, for every permission.
    Permission answer = Permission::Granted;
    std::vector<std::string> requestedPermissions;
    int openedSettings = 0;

    std::string AppVersion() override { return appVersion; }
    std::string VendorId() override;
    int SdkLevel() override { return sdkLevel; }
    std::optional<std::string> SimCountry() override { return simCountry; }
    std::optional<std::string> Locale() override { return locale; }
    std::string Region() override { return region; }
    void OpenAppSettings() override { ++openedSettings; }
    bool AreNotificationsEnabled() override { return notificationsEnabled; }
    bool HasPermission(const std::string& permission) override;
    void RequestPermission(const std::string& permission, std::function<void(Permission)> onAnswer) override;
    std::optional<std::string> Encrypt(std::string_view text, std::string_view keyAlias) override;
    std::optional<std::string> Decrypt(std::string_view cipher, std::string_view keyAlias,
                                       std::string_view iv) override;
};

}

#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace core {

/// The device as the server, the support and the screens see it, and the place for credentials.
class DeviceUtils {
public:
    /// "1.4.2" of "1.4.2-beta"
    static std::string GetAppVersion();
    static std::string GetDeviceName();
    static std::string GetPlatformCode() { return "Android"; }
    static std::string GetOSId();

    /// Advertiser id and vendor id, which are the same. A device without one gets another at every call.
    static std::pair<std::string, std::string> GetIdfaAIfvAsync();

    /// The server's id for this device; -1 while it has none.
    static int GetZandorDeviceId();
    static void SetZandorDeviceId(int id);
    static std::string GetDeviceID() { return std::to_string(GetZandorDeviceId()); }
    /// For mails to the support.
    static std::string GetDeviceInfoString();

    static void OpenAndroidAppSettings();

    /// Credentials lie encrypted on the device. What is missing or can't be opened reads as none.
    static void SaveSensitiveCredentialForKey(std::string_view key, std::string_view value, std::string_view keyAlias);
    static Text GetSensitiveCredentialForKey(std::string_view key, std::string_view keyAlias);

    /// The part of the screen's height that the keyboard covers.
    static float GetKeyboardHeightRatio();
    /// At which the app aims.
    static int GetDeviceFrameRate();
    /// Everything is saved first.
    static void Quit();
};

}

/*
 * Answers questions about the device, mostly by passing them to INativeDevice or an engine
 * service, and keeps the server's device id and encrypted credentials in ReaderWriter. A
 * credential takes two entries: the cipher under its key, and the initialisation vector under the
 * same key with "_iv" added. Saving and reading must use the same key and alias, or the value does
 * not come back.
 */
#include "game/core/device/DeviceUtils.h"

#include "engine/app/App.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/device/Device.h"
#include "engine/input/Screen.h"
#include "engine/render/GraphicsSettings.h"
#include "engine/text/Strings.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/Config.h"
#include "game/core/device/INativeDevice.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/storage/ReaderWriter.h"

namespace core {

namespace {

INativeDevice& Native() { return **INativeDevice::Current; }

// The environment's name is part of the key, so each environment keeps its own id.
std::string DeviceIdKey() { return Config::GetEnvironmentName() + Constant::ZANDOR_DEVICE_ID; }

std::string IvKey(std::string_view key) { return std::string(key) + "_iv"; }

}

std::string DeviceUtils::GetAppVersion() {
    std::string version = Native().AppVersion();
    // Without any of these characters find_first_of gives npos, and the whole text is kept.
    return version.substr(0, version.find_first_of(" -_"));
}

std::string DeviceUtils::GetDeviceName() { return Device::Current->model; }

std::string DeviceUtils::GetOSId() { return std::to_string(Native().SdkLevel()); }

std::pair<std::string, std::string> DeviceUtils::GetIdfaAIfvAsync() {
    std::string id = Native().VendorId();
    if (id.empty()) id = Base64Encode(SecureBytes(32));
    return {id, id};
}

int DeviceUtils::GetZandorDeviceId() { return ReaderWriter::GetInt(DeviceIdKey(), -1); }

void DeviceUtils::SetZandorDeviceId(int id) {
    // Zero, negative and unchanged ids are not written, so the -1 that stands for no id is never
    // stored.
    if (id > 0 && id != GetZandorDeviceId()) ReaderWriter::SetInt(DeviceIdKey(), id);
}

std::string DeviceUtils::GetDeviceInfoString() {
    std::string text = "--DETAILS--\n";
    Text userId = authentication::UserService::GetUserId();
    if (!userId.IsNone()) text += "UserId : " + userId + "\n";
    return text + "Device Id : " + GetDeviceID() + "\nApp Version : " + GetAppVersion() +
           "\nDevice Name : " + GetDeviceName() + "\n";
}

void DeviceUtils::OpenAndroidAppSettings() { Native().OpenAppSettings(); }

void DeviceUtils::SaveSensitiveCredentialForKey(std::string_view key, std::string_view value,
                                                std::string_view keyAlias) {
    // A failed encryption becomes an empty text and so ends in the same branch as an answer
    // without a comma; what was stored before stays.
    std::vector<std::string> parts = Split(Native().Encrypt(value, keyAlias).value_or(""), ",");
    if (parts.size() < 2) {
        LogLine("DeviceUtils SaveSensitiveCredentialForKey for key:: {} encryption failed", key);
        return;
    }
    ReaderWriter::SaveData(key, parts[0]);
    ReaderWriter::SaveData(IvKey(key), parts[1]);
}

Text DeviceUtils::GetSensitiveCredentialForKey(std::string_view key, std::string_view keyAlias) {
    Text cipher = ReaderWriter::GetData(key), iv = ReaderWriter::GetData(IvKey(key));
    // Half a pair can't be decrypted, so it reads like a missing value.
    if (cipher.IsEmpty() || iv.IsEmpty()) {
        LogLine("DeviceUtils GetSensitiveCredentialForKey for key:: {} value not exists ", key);
        return Text::None();
    }
    if (auto value = Native().Decrypt(cipher, keyAlias, iv)) return *value;
    LogLine("DeviceUtils GetSensitiveCredentialForKey for key:: {} descryption failed", key);
    return Text::None();
}

float DeviceUtils::GetKeyboardHeightRatio() { return Screen::Current->keyboardHeight; }

int DeviceUtils::GetDeviceFrameRate() { return GraphicsSettings::Current->targetFrameRate; }

void DeviceUtils::Quit() {
    // The cloud library is shut down before the app is told to quit, and only when there is an App
    // object.
    if (*FirebaseManager::App) Guarded("cloud platform", [] { FirebaseManager::App->Shutdown(); });
    App::Current().Quit();
}

}

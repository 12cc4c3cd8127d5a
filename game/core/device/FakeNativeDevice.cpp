/*
 * Installs a scriptable device as INativeDevice::Current and answers requests from its fields,
 * with the vault behind the vendor id and the encryption.
 */
#include "game/core/device/FakeNativeDevice.h"

#include "engine/app/App.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/device/Device.h"
#include "engine/storage/Secrets.h"
#include "game/core/device/ILocationReadings.h"

namespace core {

std::shared_ptr<FakeNativeDevice> FakeNativeDevice::Use() {
    auto fake = std::make_shared<FakeNativeDevice>();
    INativeDevice::Current = fake;
    return fake;
}

std::string FakeNativeDevice::VendorId() {
    // The field wins over the vault, and a new id is made only when neither has one.
    if (!vendorId) vendorId = Vault().Get("vendor_id");
    if (!vendorId) {
        vendorId = NewGuid();
        Vault().Set("vendor_id", *vendorId);
    }
    return *vendorId;
}

bool FakeNativeDevice::HasPermission(const std::string& permission) {
    // Any permission but the location one is answered as if it were for notifications.
    return permission == ILocationReadings::Permission ? locationPermitted : notificationsEnabled;
}

void FakeNativeDevice::RequestPermission(const std::string& permission, std::function<void(Permission)> onAnswer) {
    requestedPermissions.push_back(permission);
    if (permission == ILocationReadings::Permission) locationPermitted = answer == Permission::Granted;
    // The callback goes to the job queue instead of being called here. The answer is copied now,
    // so a later change of the field does not alter it.
    App::Current().jobs.Post([onAnswer = std::move(onAnswer), answer = answer] { onAnswer(answer); });
}

std::optional<std::string> FakeNativeDevice::Encrypt(std::string_view text, std::string_view keyAlias) {
    return Vault().Encrypt(keyAlias, text);
}

std::optional<std::string> FakeNativeDevice::Decrypt(std::string_view cipher, std::string_view keyAlias,
                                                     std::string_view iv) {
    return Vault().Decrypt(keyAlias, cipher, iv);
}

}

/*
 * Keeps the server's record of this device as JSON in the local storage, and on saving also hands
 * the device id to DeviceUtils.
 */
#include "game/authentication/DeviceRegistrationResponse.h"

#include "game/core/device/DeviceUtils.h"
#include "game/core/storage/ReaderWriter.h"

namespace authentication {

namespace {

constexpr StoredJson Key{"ZANDOR_DEVICE_INFO"};

}

std::optional<DeviceRegistrationResponse> DeviceRegistrationResponse::Load() {
    std::optional<DeviceRegistrationResponse> record;
    // Unreadable text, a JSON null and a device id of 0 or less all count as no record.
    if (!TryReadJson(ReaderWriter::GetData(Key).Str(), record) || !record || record->device.id <= 0) return {};
    return record;
}

void DeviceRegistrationResponse::Save() const {
    DeviceUtils::SetZandorDeviceId(device.id);
    ReaderWriter::SaveData(Key, *this);
    ReaderWriter::Flush();
}

}

#include "game/backend/users/Devices.h"

#include "game/authentication/DeviceRegistrationRequest.h"

namespace backend {

using authentication::DeviceRegistrationRequest;
using authentication::DeviceRegistrationResponse;

namespace {

template <class Ids>
std::string CredentialOf(const Ids& ids) {
    if (ids.idForVendor.IsEmpty()) throw Refusal{400, "invalid_device", "The device has no id.", "idForVendor"};
    return ids.idForAdvertiser + ":" + ids.idForVendor;
}

}

Devices::Devices(Backend& backend) : backend_(backend) {
    // Where a device has found the app. Nobody here evaluates that.
    backend.Routes().AddOpen("GET", "app/{analyticsId}/adjust/app/attributionCallback",
                             [](const Call&) { return WebResponse{.status = 200, .body = "{}"}; });
    backend.Routes().AddOpen("POST", "user-management/devices", std::bind_front(&Devices::Register, this));
    backend.Routes().AddOpen("PATCH", "user-management/devices/{device}", std::bind_front(&Devices::Update, this));
}

int32_t Devices::Identify(std::string_view credential) const {
    auto found = std::ranges::find(*devices_, SignatureOf(credential), &KnownDevice::signature);
    if (found == devices_->end()) return 0;
    auto id = static_cast<int32_t>(found - devices_->begin() + 1);
    if (backend_.GetRules().bannedDevices.contains(id)) throw Refusal{403, "device_banned", "This device is banned."};
    return id;
}

void Devices::NoteUser(int32_t deviceId, const std::string& userId) {
    KnownDevice& device = devices_->at(deviceId - 1);
    if (device.currentUserId == userId) return;
    if (device.firstUserId.IsNone()) device.firstUserId = userId;
    device.currentUserId = userId;
    devices_.Save();
}

WebResponse Devices::Register(const Call& call) {
    auto request = call.Body<DeviceRegistrationRequest>();
    std::string credential = CredentialOf(request);
    if (!Identify(credential)) {
        devices_->push_back({SignatureOf(credential)});
        devices_.Save();
    }
    return Describe({.id = Identify(credential),
                     .idForAdvertiser = request.idForAdvertiser,
                     .idForVendor = request.idForVendor,
                     .platform = request.platform,
                     .osId = request.osId,
                     .deviceModel = request.deviceModel},
                    request.appVersion);
}

WebResponse Devices::Update(const Call& call) const {
    auto record = call.Body<DeviceRegistrationResponse>();
    record.device.id = Identify(CredentialOf(record.device));
    if (!record.device.id || call.path.At("device") != std::to_string(record.device.id))
        throw Refusal{404, "unknown_device", "This device isn't registered."};
    return Describe(record.device, record.appVersion);
}

WebResponse Devices::Describe(DeviceRegistrationResponse::Device device, const Text& appVersion) const {
    const KnownDevice& known = devices_->at(device.id - 1);
    return Reply(DeviceRegistrationResponse{.device = std::move(device),
                                            .appId = backend_.AppId(),
                                            .appVersion = appVersion,
                                            .firstUserId = known.firstUserId,
                                            .currentUserId = known.currentUserId});
}

}

/*
 * Gives a phone a number and finds it again by a signature of its credential. Register adds a
 * record for a credential that Identify doesn't know, Update only checks the caller against his
 * record, and both answer through Describe. Sign-in uses the rest: Identify turns a credential
 * into an id, with 0 for an unknown one, and NoteUser then writes down who plays there.
 */
#include "game/backend/users/Devices.h"

#include "game/authentication/DeviceRegistrationRequest.h"

namespace backend {

using authentication::DeviceRegistrationRequest;
using authentication::DeviceRegistrationResponse;

namespace {

template <class Ids>
std::string CredentialOf(const Ids& ids) {
    // The advertising id may be empty, the vendor id may not: "a" and "v" give "a:v", and no
    // advertising id gives ":v".
    if (ids.idForVendor.IsEmpty()) throw Refusal{400, "invalid_device", "The device has no id.", "idForVendor"};
    return ids.idForAdvertiser + ":" + ids.idForVendor;
}

}

Devices::Devices(Backend& backend) : backend_(backend) {
    devices_.TakeOver("devices.json", [this](const Json& old) {
        for (const Json& device : old.Items()) {
            auto id = static_cast<int32_t>(devices_.LastNumber() + 1);
            // Key and id must be the same number: Identify returns the id, and NoteUser and
            // Describe look the record up by it.
            devices_[std::to_string(id)] = FromJson<KnownDevice>(Json(device).Set("id", id));
        }
    });
    // Where a device has found the app. Nobody here evaluates that.
    backend.Routes().AddOpen("GET", "app/{analyticsId}/adjust/app/attributionCallback",
                             [](const Call&) { return WebResponse{.status = 200, .body = "{}"}; });
    backend.Routes().AddOpen("POST", "user-management/devices", std::bind_front(&Devices::Register, this));
    backend.Routes().AddOpen("PATCH", "user-management/devices/{device}", std::bind_front(&Devices::Update, this));
}

int32_t Devices::Identify(std::string_view credential) const {
    const KnownDevice* found = devices_.FindBy("signature", SignatureOf(credential));
    if (!found) return 0;
    if (backend_.GetRules().bannedDevices.contains(found->id))
        throw Refusal{403, "device_banned", "This device is banned."};
    return found->id;
}

// The id must be one that Identify gave, and not 0, as the result of Find is used unchecked. Users
// a, b and a in turn leave a as both the first and the current one.
void Devices::NoteUser(int32_t deviceId, const std::string& userId) {
    KnownDevice& device = *devices_.Find(std::to_string(deviceId));
    if (device.currentUserId == userId) return;
    if (device.firstUserId.IsNone()) device.firstUserId = userId;
    device.currentUserId = userId;
}

WebResponse Devices::Register(const Call& call) {
    auto request = call.Body<DeviceRegistrationRequest>();
    std::string credential = CredentialOf(request);
    if (!Identify(credential)) {
        auto id = static_cast<int32_t>(devices_.LastNumber() + 1);
        devices_[std::to_string(id)] = {id, SignatureOf(credential)};
    }
    // Asked again, since a new record got its id only just now. A phone that registers twice keeps
    // its first id.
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
    // The test for 0 has to stay: an unknown credential with the path "0" would pass the
    // comparison, and Describe would find no record.
    if (!record.device.id || call.path.At("device") != std::to_string(record.device.id))
        throw Refusal{404, "unknown_device", "This device isn't registered."};
    return Describe(record.device, record.appVersion);
}

WebResponse Devices::Describe(DeviceRegistrationResponse::Device device, const Text& appVersion) const {
    const KnownDevice& known = *devices_.Find(std::to_string(device.id));
    return Reply(DeviceRegistrationResponse{.device = std::move(device),
                                            .appId = backend_.AppId(),
                                            .appVersion = appVersion,
                                            .firstUserId = known.firstUserId,
                                            .currentUserId = known.currentUserId});
}

}

#pragma once

#include "game/authentication/DeviceRegistrationResponse.h"
#include "game/backend/Backend.h"
#include "game/backend/Stored.h"

namespace backend {

struct KnownDevice {
    /// From 1.
    int32_t id = 0;
    /// Of its credential, which isn't kept itself.
    std::string signature;
    Text firstUserId, currentUserId;
};
RECORD(KnownDevice, id, signature, firstUserId, currentUserId)

/// The phones that have called. One proves itself by its credential: advertising id, ":", vendor id.
class Devices : public Service {
public:
    explicit Devices(Backend& backend);

    /// Its id; 0 when it is unknown. Refuses a banned one.
    int32_t Identify(std::string_view credential) const;
    void NoteUser(int32_t deviceId, const std::string& userId);

private:
    WebResponse Register(const Call& call);
    WebResponse Update(const Call& call) const;
    WebResponse Describe(authentication::DeviceRegistrationResponse::Device device, const Text& appVersion) const;
    std::string SignatureOf(std::string_view credential) const { return backend_.GetKeys().Sign("device", credential); }

    Backend& backend_;
    /// By their ids.
    Stored<KnownDevice> devices_{"devices",
                                 {{"signature", [](const KnownDevice& device) { return device.signature; }}}};
};

}

#pragma once

#include <cstdint>
#include <optional>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// What the server knows of this device. Its ids are a guest's credential: never log them.
struct DeviceRegistrationResponse {
    struct Device {
        int32_t id = 0;
        Text idForAdvertiser;
        Text idForVendor;
        Text platform;
        Text banState;
        Text bannedApps;
        Text osId;
        Text deviceModel;
    };

    Device device;
    Text appId;
    Text appVersion;
    /// Which campaign brought the install.
    Text utmSource;
    Text utmCampaign;
    Text utmMedium;
    Text utmContent;
    Text firstUserId;
    Text currentUserId;

    /// The one that this device has kept.
    static std::optional<DeviceRegistrationResponse> Load();
    void Save() const;
};
RECORD(DeviceRegistrationResponse::Device, id, idForAdvertiser, idForVendor, platform, banState, bannedApps, osId,
       deviceModel)
RECORD(DeviceRegistrationResponse, device, appId, appVersion, utmSource, utmCampaign, utmMedium, utmContent,
       firstUserId, currentUserId)

}

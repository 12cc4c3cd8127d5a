#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// Makes a device known to the server. Its ids are a guest's credential: never log them.
struct DeviceRegistrationRequest {
    Text appVersion;
    Text idForVendor;
    Text appId;
    Text idForAdvertiser;
    Text deviceModel;
    Text osId;
    Text platform;
};
RECORD(DeviceRegistrationRequest, appVersion, idForVendor, appId, idForAdvertiser, deviceModel, osId, platform)

}

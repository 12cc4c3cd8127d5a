#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace core {

struct ToastDisplayRemoteData {
    std::string displayParamName;
    float value = 0;
};
RECORD(ToastDisplayRemoteData, displayParamName, value)

/// The remote settings of the toasts that tell of quests.
struct RemoteToastDisplayData {
    std::vector<ToastDisplayRemoteData> ToastDisplayConfig;
};
RECORD(RemoteToastDisplayData, ToastDisplayConfig)

}

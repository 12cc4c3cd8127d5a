#pragma once

#include <cstdint>

#include "game/bi/StrellBiIntegration.h"

namespace core {

/// The analytics library's time, or the device's.
class DateUtility {
public:
    static int64_t GetCurrentTimeInMilliSeconds() { return bi::StrellBiIntegration::GetCurrentTime(); }
    static int64_t GetCurrentTimeInSeconds() { return GetCurrentTimeInMilliSeconds() / 1000; }
};

}

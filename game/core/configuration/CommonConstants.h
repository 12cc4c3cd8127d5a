/*
 * Holds currency codes and the default profile picture's URL. The codes are plain C strings, so
 * compare them with a std::string, not with each other.
 */
#pragma once

#include "game/Namespaces.h"
#include "game/common/remoteconfig/Constant.h"

namespace core {

/// Codes and texts that the whole app shares.
class CommonConstants {
public:
    static constexpr const char* USD_CURRENCY = "USD";
    static constexpr const char* QEL_CURRENCY = "QEL";
    static constexpr const char* TKT_CURRENCY = "TKT";
    static constexpr const char* RLY_CURRENCY = "RLY";

    static std::string DEFAULT_PROFILE_PIC() { return Constant::CDN_DEFAULT_PROFILE_GIF_URL(); }
};

}

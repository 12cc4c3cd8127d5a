#pragma once

#include <string>

namespace core {

/// In which country the device is at home.
class ISOCodeUtil {
public:
    /// Two letters, by its SIM card or else by its language settings; empty when neither tells.
    static std::string GetISOCode();
};

}

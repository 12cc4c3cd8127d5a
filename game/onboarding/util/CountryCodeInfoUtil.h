#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/core/device/CountryInfo.h"

namespace onboarding {

/// The countries that the log-in screens offer.
class CountryCodeInfoUtil {
public:
    /// The device's country first, once that is known; the others by name.
    static std::vector<CountryInfo> GetCountryList();
    /// The calling code without "+"; "0" for an unknown country.
    static std::string GetCountryCode(std::string_view isoCode);
    /// The list's first country when the device's isn't in it.
    static CountryInfo GetDeviceCountry();
};

}

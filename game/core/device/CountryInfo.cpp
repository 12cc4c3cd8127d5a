/*
 * Finds the device's country and sorts countries by it: home first, the others by name.
 */
#include "game/core/device/CountryInfo.h"

#include "engine/text/Strings.h"
#include "game/core/device/INativeDevice.h"
#include "game/core/device/ISOCodeUtil.h"

namespace onboarding {

void CountryInfo::InitializeIsoCode() {
    Text& code = *defaultCountryISOCode;
    if (code.IsNone()) code = ISOCodeUtil::GetISOCode();
    // The device's region steps in only when the first source gave nothing.
    if (code.IsEmpty()) code = (*INativeDevice::Current)->Region();
}

int CountryInfo::CompareTo(const CountryInfo& other) const {
    auto isHome = [](const CountryInfo& country) {
        return EqualsIgnoreCase(country.twoLetterISORegionName, *defaultCountryISOCode);
    };
    if (isHome(*this) != isHome(other)) return isHome(*this) ? -1 : 1;
    // Compares bytes, so in UTF-8 an accented capital sorts after Z.
    return countryName.compare(other.countryName);
}

}

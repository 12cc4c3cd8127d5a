/*
 * Finds the device's country from the SIM card and, when that gives an empty text, from the part
 * of the locale after the underscore.
 */
#include "game/core/device/ISOCodeUtil.h"

#include "engine/text/Strings.h"
#include "game/core/device/INativeDevice.h"

namespace core {

namespace {

std::string CountryOfSim() {
    std::optional<std::string> country;
    Guarded("SIM country", [&] { country = (*INativeDevice::Current)->SimCountry(); });
    if (!country) {
        LogLine("Telphony not available. Falling back to locale settings.");
        return "";
    }
    std::string code = ToUpper(*country);
    LogLine("ISO From Telephony: {}", code);
    return code;
}

/// "US" of "en_US", "PH" of "fil_PH"
std::string CountryOfLocale() {
    std::optional<std::string> locale = (*INativeDevice::Current)->Locale();
    if (!locale) {
        LogLine("locale null");
        return "";
    }
    // Without an underscore npos + 1 wraps to 0, which marks no country. In "en_US" the underscore
    // is at 2, so country is 3, the size of 5 is just enough, and "US" comes out.
    size_t country = locale->find('_') + 1;
    std::string code = country > 0 && locale->size() >= country + 2 ? locale->substr(country, 2) : "";
    LogLine("Android lang: {}", code);
    return code;
}

}

std::string ISOCodeUtil::GetISOCode() {
    std::string code = CountryOfSim();
    if (code.empty()) code = CountryOfLocale();
    LogLine("isoCode-----> {}", code);
    return code;
}

}

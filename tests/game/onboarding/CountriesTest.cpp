/*
 * Checks which country the onboarding proposes for a device, how the country list is sorted and
 * how dialling codes are looked up.
 */
#include "game/core/device/FakeNativeDevice.h"
#include "game/onboarding/util/CountryCodeInfoUtil.h"
#include "tests/support/Test.h"

namespace onboarding {
namespace {

TEST(Countries, TheDevicesOwnComesFirst) {
    struct Case {
        std::optional<std::string> sim, locale;
        std::string region, first;
    };
    // The SIM beats the locale, and the locale beats the region: "de_CH" gives Switzerland
    // although the region is US, and "en" names no country, so FR decides. "aq" on the SIM still
    // wins over en_US.
    for (const Case& one : {Case{"gb", "en_US", "US", "United Kingdom"}, Case{{}, "de_CH", "US", "Switzerland"},
                            Case{{}, "en", "FR", "France"}, Case{"aq", "en_US", "US", "AC"}}) {
        TestApp app;
        auto device = FakeNativeDevice::Use();
        device->simCountry = one.sim;
        device->locale = one.locale;
        device->region = one.region;
        EXPECT_EQ(CountryCodeInfoUtil::GetDeviceCountry().countryName, one.first);
    }
}

TEST(Countries, TheOthersFollowByTheirCharacterCodes) {
    TestApp app;
    std::vector<CountryInfo> list = CountryCodeInfoUtil::GetCountryList();
    ASSERT_EQ(list.size(), 246u);
    auto placeOf = [&](const char* name) { return std::ranges::find(list, name, &CountryInfo::countryName); };
    // Capitals come before small letters, so "BI" precedes "Ba", and the non-ASCII Å ends the
    // list.
    EXPECT_LT(placeOf("BIOT"), placeOf("Bahamas"));
    EXPECT_LT(placeOf("U.S. Virgin Islands"), placeOf("UAE"));
    EXPECT_EQ(list.back().countryName, "Åland Islands");
    EXPECT_EQ(CountryCodeInfoUtil::GetCountryCode("us"), "1");
    EXPECT_EQ(CountryCodeInfoUtil::GetCountryCode("XK"), "383");
    EXPECT_EQ(CountryCodeInfoUtil::GetCountryCode("ZZ"), "0");
}

}
}

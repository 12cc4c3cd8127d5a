/*
 * Sets parameters that go with every event, and passes on the time that the analytics library
 * reports. Setting a key again is how a new value is given.
 */
#include "game/bi/BiEventService.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "game/bi/BiConstants.h"
#include "game/bi/StrellBiIntegration.h"

namespace bi {

namespace {

/// "Variant2" is reported as "Variation 2".
std::string VariationName(std::string variant) {
    if (std::ranges::any_of(variant, [](char c) { return c >= '0' && c <= '9'; }))
        variant.insert(variant.size() - 1, 1, ' ');
    return Replace(variant, "Variant", "Variation");
}

}

int64_t BiEventService::GetServerTime() { return StrellBiIntegration::GetCurrentTime(); }

void BiEventService::SetABTestCommonParams(const OrderedMap<std::string, std::string>& variants, bool sendToServer) {
    std::string group;
    // Test "shop" with "Variant2" adds "shop_Variation 2,". Each entry ends in a comma, the last
    // one too, and no tests give an empty string.
    for (const auto& [test, variant] : variants) group += test + "_" + VariationName(variant) + ",";
    StrellBiIntegration::AddCommonParamsWithKey("ab_test_group", group, sendToServer);
}

void BiEventService::SetKinoaSessionId(const Text& sessionId) {
    // Always sent to the server, while for the test groups the caller decides.
    StrellBiIntegration::AddCommonParamsWithKey(BiConstants::StrellBiResParameterConstants::RES_STR_FIELD0, sessionId,
                                                true);
}

}

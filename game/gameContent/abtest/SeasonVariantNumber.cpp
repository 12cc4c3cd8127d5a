/*
 * Picks the season variant from the server's tests, which must have been applied before.
 */
#include "game/gameContent/abtest/SeasonVariantNumber.h"

#include "game/api/AppModule.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/gameContent/abtest/ABTestHandler.h"

namespace core {

std::string SeasonVariantNumber() {
    auto find = [](const char* prefix) -> const ServerABTestVariantData* {
        return ABTestHandler::Instance()->GetDataForServerSideAbtest(prefix + api::AppModule::GetAppId());
    };
    const auto* economy = find("EconomyABTest_");
    // A negative variant number rules the economy test out, and the challenges' test decides.
    if (economy && economy->VariantNo < 0) economy = nullptr;
    // The order sets the priority. A test without the field is passed over for the next one.
    for (const ServerABTestVariantData* test : {economy, find("ChallengesABTest_")})
        if (const Json* number = test ? test->Data.Find(Constant::CHALLENGES_VARIANT_NUMBER) : nullptr)
            return number->AsText();
    return "";
}

}

/*
 * Gathers the player's test variants from the server and from the remote settings into one map,
 * and passes it to analytics when it has changed. Configure drives this: it starts the server's
 * use case, adds the remote tests, waits for the status and then reports. ServerABTestUseCase
 * calls back into PopulateLocalDictAndUpdateBiDict, so both sources fill the same map. Shop groups
 * and the economy variant come from the server's tests alone.
 */
#include "game/gameContent/abtest/ABTestHandler.h"

#include "game/api/AppModule.h"
#include "game/bi/BiEventService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/startup/FetchTask.h"
#include "game/core/storage/ReaderWriter.h"

namespace core {

ABTestHandler::ABTestHandler() { core::EconomyTest::Variant->Add(this, &ABTestHandler::GetEconomyVariant); }

Routine ABTestHandler::Configure(std::function<void(bool)> OnComplete) {
    // An empty optional means that no answer has come. Code 0 is an answer in itself, so a plain
    // number couldn't tell the two apart. The pointer is shared because the network callback and
    // the routine both need the value.
    auto status = std::make_shared<std::optional<int64_t>>();
    serverABTestUseCase.Configure([status](int64_t code) { *status = code; });
    // For a key in both sources the later write wins: the remote setting's if the server's list
    // was already on the device, the server's if it arrives after this call.
    AddRemoteTests();
    co_await Until([status] { return status->has_value(); });

    int64_t code = **status;
    if (code != 200)
        splash::FetchTask::ShowFailure(
            code, [OnComplete] { RoutineRunner::IStartRoutine(Instance()->Configure(OnComplete)); });
    // The retry passes OnComplete on, so this run ends silently. With another failure, such as
    // 500, OnComplete gets false now and is called again if the retry is run.
    if (code == 0) co_return;
    TellAnalytics();
    if (OnComplete) OnComplete(code == 200);
}

void ABTestHandler::AddRemoteTests() {
    const IRemoteConfigService& settings = GameServices::RemoteConfig();
    for (const std::string& key : Split(settings.GetString(Constant::FIREBASE_AB_TEST_LIST), ",")) {
        std::optional<ServerABTestVariantData> test;
        // The list names further settings, and each of those holds one test as JSON. A setting
        // that is unreadable or null is skipped, and the others still count.
        if (!TryReadJson(settings.GetString(key), test) || !test) continue;
        test->VariantName = key;
        PopulateLocalDictAndUpdateBiDict(*test, "firebase");
    }
}

void ABTestHandler::PopulateLocalDictAndUpdateBiDict(const ServerABTestVariantData& test, const char* source) {
    const std::string& key = test.VariantName;
    CustomLogger::Log(fmt::format("Abtest {}Key: {}variantNo: {}winner: {}abtest Data: {}", source, key, test.VariantNo,
                                  test.Winner ? "True" : "False", WriteJson(test.Data)));
    // A test with a winner leaves the map even if an earlier call had added it, so it is no longer
    // reported.
    if (test.Winner) {
        ReaderWriter::DeleteData(key);
        ourABTestVariationsWithStringValue.Erase(key);
        return;
    }
    ourABTestVariationsWithStringValue[key] =
        test.VariantNo == 0 ? "baseline" : "Variant" + std::to_string(test.VariantNo);
}

void ABTestHandler::TellAnalytics() const {
    const auto& variants = ourABTestVariationsWithStringValue;
    constexpr auto Key = Constant::COMBINED_AB_TEST_VARIATION_WITH_STRING_VALUE;
    std::optional<OrderedMap<std::string, std::string>> told;
    TryReadJson(ReaderWriter::GetData(Key).Str(), told);
    // The comparison ignores order, so the same variants in another sequence aren't sent again. If
    // nothing readable was stored, they are sent.
    if (told && std::ranges::is_permutation(*told, variants)) return;
    bi::BiEventService::SetABTestCommonParams(variants, true);
    ReaderWriter::SaveData(Key, variants);
}

std::string ABTestHandler::GetAllGroupIdsByCategory(const std::string& category) const {
    std::vector<std::string> groups;
    for (const auto& [key, test] : serverABTestUseCase.serverAbTestData) {
        std::string group = test.Data.Get("groupId").AsText();
        const Json* itsCategory = test.Data.Find("category");
        if (!group.empty() && itsCategory && itsCategory->AsText() == category) groups.push_back(group);
    }
    return Join(groups, ",");
}

void ABTestHandler::SaveGroupIdsForShop(const std::string& groupids) {
    ReaderWriter::SaveData(Constant::SHOP_ITEM_GROUP_IDS, groupids);
}

bool ABTestHandler::CheckIfABTestVariantChanged(ServerAbtestCategory category) const {
    // The lists are compared as text, so "7,9" against "9,7" counts as a change.
    return ReaderWriter::GetData(Constant::SHOP_ITEM_GROUP_IDS).Str() !=
           GetAllGroupIdsByCategory(std::string(EnumName(category)));
}

std::optional<int> ABTestHandler::GetEconomyVariant() const {
    const auto* test = GetDataForServerSideAbtest("EconomyABTest_" + api::AppModule::GetAppId());
    return test ? std::optional(test->VariantNo) : std::nullopt;
}

}

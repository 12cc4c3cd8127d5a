/*
 * Supplies the server's tests from the device while the cached list is current, and from the
 * network otherwise. Both paths end in Apply, which refills serverAbTestData and hands the tests
 * to ABTestHandler. The callback follows Apply, so the lookups are ready when the caller goes on.
 * The remote versions should be known before Configure runs, since they decide whether the cache
 * is current and are saved with a new list.
 */
#include "game/gameContent/abtest/ServerABTestUseCase.h"

#include "engine/text/Parse.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/storage/FileHelper.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Reporter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/abtest/ABTestHandler.h"

namespace core {

using api::AppModule;
using authentication::UserService;
using gameContent::DataVersions;

namespace {

constexpr auto Table = gameContent::StaticDataTypes::AB_TEST_VARIANT_DATA;
constexpr const char* AppVersionKey = "LastAppVersionOnABTestFetch";

std::string FileName() { return gameContent::StaticDataUseCase::GetFileName(Table); }

}

void ServerABTestUseCase::Configure(std::function<void(int64_t)> callback) {
    // Nothing is applied here, and the map stays as it was.
    if (!UserService::IsRegisteredUser()) return callback(200);
    DataVersions& versions = **DataVersions::Current;
    if (!versions.ShouldFetchFromRemote(Table) &&
        ReaderWriter::GetData(AppVersionKey) == DeviceUtils::GetAppVersion()) {
        if (auto list = ReadFromDisk()) {
            Apply(*list);
            return callback(200);
        }
        // The version claimed a current list, yet none could be read. With -1 stored, the next
        // start tries the network again even if the fetch below fails.
        versions.SaveVersionToDisk(Table, -1);
    }
    Fetch(std::move(callback));
}

std::optional<ServerABTestVariantDataList> ServerABTestUseCase::ReadFromDisk() {
    std::optional<ServerABTestVariantDataList> list;
    Guarded("A/B tests on the device", [&] {
        list = FileHelper::ReadTextFile<ServerABTestVariantDataList>(Constant::STATIC_DATA_DIR, FileName());
    });
    return list;
}

void ServerABTestUseCase::Fetch(std::function<void(int64_t)> callback) {
    std::string url =
        AppModule::GetBaseAPIUrl(fmt::format("unclassified/user/{}/userABVariantDetail", UserService::GetUserId()));
    auto query = gameContent::StaticDataUseCase::GetQueryParams(Table, false);
    auto onAnswer = [this, callback = std::move(callback)](const api::NetworkResponse& response) {
        if (response.isSuccess)
            Guarded("A/B tests of the server", [&] {
                // The server sends a bare array, which is wrapped into the list type that the file
                // holds. Parsing comes before saving, so a body that doesn't parse leaves the file
                // and the tests untouched.
                SaveABTestVariantDataToDisk({FromJson<std::vector<ServerABTestVariantData>>(response.data)});
            });
        callback(response.responseCode);
        if (!response.isSuccess) Reporter::SaveAutoLogs(Reporter::FETCH_SERVER_ABTEST_FAILED);
    };
    api::NetworkManager::Instance->StartWebRequest(api::QueryUtil::AddQueries(url, query), api::WebRequestMethod::GET,
                                                   nullptr, std::move(onAnswer), {},
                                                   Constant::API_SOURCE_SERVER_AB_TEST);
}

void ServerABTestUseCase::SaveABTestVariantDataToDisk(const ServerABTestVariantDataList& list) {
    // The player takes part also when the disk refuses.
    Guarded("saving A/B tests", [&] {
        // The file is written before its version. If writing throws, the old version stays and the
        // list is fetched again later.
        FileHelper::WriteTextFile(list, Constant::STATIC_DATA_DIR, FileName());
        DataVersions& versions = **DataVersions::Current;
        // An unknown remote version is saved as 0, so a published version 5 will differ from it
        // and cause a fetch.
        versions.SaveVersionToDisk(Table, Parse<int64_t>(versions.GetRemoteVersion(Table)).value_or(0));
        ReaderWriter::SaveData(AppVersionKey, DeviceUtils::GetAppVersion());
    });
    Apply(list);
}

void ServerABTestUseCase::Apply(const ServerABTestVariantDataList& list) {
    // During the event below the map is empty, so listeners have to work with the list they are
    // given.
    serverAbTestData.Clear();
    (*ABTestHandler::OnAbTestConfigured)(list);
    for (const ServerABTestVariantData& test : list.VariantDataList) {
        // If two tests share a name, the later one in the list replaces the earlier.
        serverAbTestData[test.VariantName] = test;
        ABTestHandler::Instance()->PopulateLocalDictAndUpdateBiDict(test, "serverside");
    }
}

}

/*
 * Brings a category's document to its holder, from the server or from the file of an earlier
 * download. Fetch picks the source, a file that fails leads on to the server, and a good answer is
 * cached before it is handed over. Both ways pass through Parse and meet in Deliver.
 */
#include "game/gameContent/CachedCategory.h"

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/gameContent/StaticDataUseCase.h"

namespace gameContent {

namespace {

DataVersions& Versions() { return **DataVersions::Current; }

std::string FileOf(StaticDataTypes type) {
    return fmt::format("{}/{}", Constant::STATIC_DATA_DIR, StaticDataUseCase::GetFileName(type));
}

}

void CachedCategory::Fetch(Callback callback) const {
    if (Versions().ShouldFetchFromRemote(type) || isStale) return FetchRemote(std::move(callback));
    FetchLocal(std::move(callback));
}

void CachedCategory::FetchLocal(Callback callback) const {
    std::optional<std::string> text;
    Guarded("Reading static data", [&] { text = Data().ReadText(FileOf(type)); });
    if (auto document = text ? Parse(*text) : std::nullopt) return Deliver(*document, DataOrigin::Cache, 200, callback);
    // The version is taken back first, so a file that failed isn't on record as current if the
    // server fails, too.
    Versions().SaveVersionToDisk(type, -1);
    FetchRemote(std::move(callback));
}

void CachedCategory::FetchRemote(Callback callback) const {
    api::QueryUtil::Pairs query = StaticDataUseCase::GetQueryParams(type, true);
    query.insert(query.end(), extraQuery.begin(), extraQuery.end());
    // Works on a copy, since the category may be a temporary that is gone when the answer comes.
    auto onAnswer = [self = *this, callback = std::move(callback)](const api::NetworkResponse& response) {
        auto document = response.isSuccess ? self.Parse(response.data) : std::nullopt;
        // On failure neither hold nor OnLoaded runs, so what was held before stays; only the
        // callback hears of it.
        if (!document) {
            if (callback) callback(response.isSuccess ? UnreadableAnswer : response.responseCode);
            return;
        }
        // The app has the data for this run also when the disk refuses.
        Guarded("Caching static data", [&] {
            // File first, then version: if writing fails, no new version is recorded for an old
            // file.
            Data().Write(FileOf(self.type), response.data);
            Versions().SaveVersionToDisk(self.type, document->version);
        });
        self.Deliver(*document, DataOrigin::Server, response.responseCode, callback);
    };
    api::NetworkManager::Instance->StartWebRequest(
        api::QueryUtil::AddQueries(api::AppModule::GetBaseStaticAPIUrl(path), query), api::WebRequestMethod::GET,
        nullptr, std::move(onAnswer), {}, source);
}

std::optional<StaticDataResponse> CachedCategory::Parse(std::string_view text) const {
    StaticDataResponse document;
    if (TryReadJson(text, document) && document.data.IsObject()) {
        const Json* items = document.data.FindAnyCase(list);
        // A missing or null list is accepted as empty. A list that is, say, a string makes the
        // whole document unreadable.
        if (!items || items->IsNull() || items->IsArray()) return document;
    }
    CustomLogger::LogError("StaticData", fmt::format("The document of {} can't be read.", EnumName(type)));
    return std::nullopt;
}

void CachedCategory::Deliver(const StaticDataResponse& document, DataOrigin origin, int64_t code,
                             const Callback& callback) const {
    const Json none;
    const Json* items = document.data.FindAnyCase(list);
    // The holder is called without a list, too, so that it can let go of old items.
    hold((items ? *items : none).Items(), origin);
    if (!announcesLast) (*OnLoaded)(type, origin);
    if (callback) callback(code);
    if (announcesLast) (*OnLoaded)(type, origin);
}

}

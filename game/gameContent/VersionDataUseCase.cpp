/*
 * Compares the table versions cached on the device with those the server publishes, so that
 * callers can tell whether a table must be downloaded. FetchVersionData loads the local versions,
 * requests the remote ones and runs its callback once Keep has accepted the answer. The lookups
 * read the two DTOs filled on the way, so they find no remote version before an answer has been
 * kept. SaveVersionToDisk changes one local entry and writes the whole map back.
 */
#include "game/gameContent/VersionDataUseCase.h"

#include "engine/text/ToText.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/character/model/References.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/startup/FetchTask.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/popup/PopUp.h"

namespace gameContent {

namespace {

// Gives nothing both when there is no map and when the map lacks the type. Callers pick their own
// default: -1 for a local version, 0 for a remote one.
std::optional<int64_t> VersionOf(const DataVersionsDto& versions, StaticDataTypes type) {
    const int64_t* version = versions.staticDataVersions ? versions.staticDataVersions->Find(EnumName(type)) : nullptr;
    return version ? std::optional(*version) : std::nullopt;
}

// Code 0 goes to the start-up failure screen, other codes to a popup that shows the code. A
// successful answer that Keep rejects lands here too.
void OfferRetry(int64_t code, std::function<void()> retry) {
    if (code == 0) return splash::FetchTask::ShowFailure(code, std::move(retry));
    PopUpRequest popup{.type = PopUpTypes::YES,
                       .heading = "Oops...",
                       .message = fmt::format("Something went wrong. Contact {} if the issue persists. {}",
                                              Constant::EMAIL_HELP_SEND_TO(), code),
                       .yesString = "Retry",
                       .yesCallBack = std::move(retry)};
    // The lambda holds its own copy of the request, because the local one is gone if the popup has
    // to wait.
    PopUp::WhenFree([popup] { PopUp::Show(popup); });
}

}

void VersionDataUseCase::FetchVersionData(std::function<void()> callback) {
    FetchLocalVersionData();
    auto onAnswer = [this, callback = std::move(callback)](const api::NetworkResponse& response) {
        if (response.isSuccess && Keep(response.data)) return callback();
        // A retry runs the whole method again with a copy of the same callback, so the caller is
        // told after whichever attempt succeeds.
        OfferRetry(response.responseCode, [this, callback] { FetchVersionData(callback); });
    };
    std::string url = api::AppModule::GetBaseAPIUrl(Fill(FETCH_DATA_API, api::AppModule::GetAppId()));
    api::NetworkManager::Instance->StartWebRequest(url, api::WebRequestMethod::GET, nullptr, std::move(onAnswer), {},
                                                   Constant::API_SOURCE_UNCLASSIFIED);
}

bool VersionDataUseCase::Keep(const std::string& answer) {
    // Parsing into a local first leaves the remote versions of an earlier answer in place when
    // this one can't be read.
    DataVersionsDto received;
    if (!TryReadJson(answer, received)) {
        CustomLogger::LogError(Constant::DBG_STARTUP, "The data versions can't be read.");
        return false;
    }
    if (!received.staticDataVersions) received.staticDataVersions.emplace();
    RemoteDataVersionsDto = received;

    // The old key has to be read before SavePublicKey below overwrites it, or a change couldn't be
    // noticed. An empty saved key means there is nothing to compare with, so no new tokens are
    // requested.
    Text saved = GetSavedPublicKey();
    if (!saved.IsEmpty() && saved != received.publicKey)
        authentication::AccessAndRefreshTokenUseCase::Instance()->NewAccessAndRefreshToken();
    SavePublicKey(received.publicKey);
    return true;
}

void VersionDataUseCase::FetchLocalVersionData() {
    // Cleared first, so that versions from an earlier load don't linger when storage holds nothing
    // readable.
    localDataVersionsDto.staticDataVersions.reset();
    TryReadJson(ReaderWriter::GetData(STATIC_DATA_STORAGE_KEY).Str(), localDataVersionsDto.staticDataVersions);
}

bool VersionDataUseCase::ShouldFetchFromRemote(StaticDataTypes type) const {
    std::optional<int64_t> local = VersionOf(localDataVersionsDto, type);
    // The test is for a difference, not for a higher number: local 3 and remote 3 need no fetch,
    // while remote 4, remote 2 or an unknown remote version does.
    return IsAppLaunchPostUpdate() || !local || local != VersionOf(RemoteDataVersionsDto, type);
}

std::string VersionDataUseCase::GetLocalVersion(StaticDataTypes type) {
    FetchLocalVersionData();
    return std::to_string(IsAppLaunchPostUpdate() ? -1 : VersionOf(localDataVersionsDto, type).value_or(-1));
}

std::string VersionDataUseCase::GetRemoteVersion(StaticDataTypes type) const {
    return std::to_string(VersionOf(RemoteDataVersionsDto, type).value_or(0));
}

int32_t VersionDataUseCase::GetRemoteVersionForStaticDataType(StaticDataTypes type) const {
    return static_cast<int32_t>(VersionOf(RemoteDataVersionsDto, type).value_or(0));
}

void VersionDataUseCase::SaveVersionToDisk(StaticDataTypes type, int64_t version) {
    auto& versions = localDataVersionsDto.staticDataVersions;
    // The whole map is written below, so the stored versions must have been loaded before.
    // Otherwise the entries of other tables would be lost from storage.
    if (!versions) versions.emplace();
    (*versions)[EnumName(type)] = version;
    ReaderWriter::SaveData(STATIC_DATA_STORAGE_KEY, WriteJson(*versions));
}

void VersionDataUseCase::SavePublicKey(const std::string& key) { ReaderWriter::SaveData(PUBLIC_KEY, key); }
Text VersionDataUseCase::GetSavedPublicKey() { return ReaderWriter::GetData(PUBLIC_KEY); }

bool VersionDataUseCase::IsAppLaunchPostUpdate() {
    Ref<character::References> references = *character::References::Instance;
    // While there is no References object yet, the launch counts as an ordinary one.
    bool isUpdate = references && references->IsAppUpdate;
    CustomLogger::Log("IsAppLaunchPostUpdate " + ToText(isUpdate));
    return isUpdate;
}

}

#pragma once

#include <functional>
#include <string>

#include "engine/data/Text.h"
#include "game/api/NetworkResponse.h"
#include "game/common/lifetime/Singleton.h"
#include "game/gameContent/DataVersions.h"
#include "game/gameContent/data/DataVersionsDto.h"

namespace gameContent {

/// Knows which version of each table the device has cached and which one the server publishes. The server's public key
/// comes with them.
class VersionDataUseCase : public Singleton<VersionDataUseCase>, public DataVersions {
public:
    static constexpr const char* FETCH_DATA_API = "unclassified/apps/{0}/dataVersions";
    static constexpr const char* STATIC_DATA_STORAGE_KEY = "STATIC_DATA_STORAGE_KEY";
    static constexpr const char* PUBLIC_KEY = "UserPublicKey";

    DataVersionsDto localDataVersionsDto;
    DataVersionsDto RemoteDataVersionsDto;

    /// Calls back only when they have come; after a failure the player is offered to try again.
    void FetchVersionData(std::function<void()> callback);
    void FetchLocalVersionData();

    bool ShouldFetchFromRemote(StaticDataTypes type) const override;
    /// "-1" when the device has none, and after an update of the app.
    std::string GetLocalVersion(StaticDataTypes type) override;
    /// "0" when it isn't known.
    std::string GetRemoteVersion(StaticDataTypes type) const override;
    int32_t GetRemoteVersionForStaticDataType(StaticDataTypes type) const;
    void SaveVersionToDisk(StaticDataTypes type, int64_t version) override;

    static void SavePublicKey(const std::string& key);
    static Text GetSavedPublicKey();
    static bool IsAppLaunchPostUpdate();

private:
    /// False for an answer that can't be read.
    bool Keep(const std::string& answer);
};

}

/*
 * Chooses where a game's content is loaded from, preferring an entry that suits the app's version
 * and falling back to the general one. The first address chosen is also split into the load path
 * and catalog shared by all games.
 */
#include "game/gameContent/data/EngineData.h"

#include "game/core/content/DynamicContent.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/utilities/Version.h"

namespace gameContent {

namespace {

void RememberLoadPath(const std::string& url) {
    size_t slash = url.rfind('/');
    // A path already set is kept, so later games cannot replace it.
    if (!DynamicContent::ContentRemoteLoadUrl->empty() || slash == std::string::npos) return;
    // "a/b/c.json" becomes path "a/b" and catalog "c.json".
    DynamicContent::ContentRemoteLoadUrl = url.substr(0, slash);
    DynamicContent::ContentRemoteCatalog = url.substr(slash + 1);
    CustomLogger::Log("Content", fmt::format("Remote load path: {}, catalog: {}", *DynamicContent::ContentRemoteLoadUrl,
                                             *DynamicContent::ContentRemoteCatalog));
}

}

const PlatformAssetData* EngineData::AssetData() const {
    if (platformAssetData) return &*platformAssetData;
    // A failed search is not remembered and is repeated at the next call.
    platformAssetData = GetAssetData();
    if (!platformAssetData && assetData)
        platformAssetData = {assetData->androidUrl, assetData->addressableName, assetData->addressableLabels, "0.0.0"};
    if (!platformAssetData) return nullptr;
    RememberLoadPath(platformAssetData->url);
    return &*platformAssetData;
}

// List order decides, so entries for newer apps must precede those for older ones.
std::optional<PlatformAssetData> EngineData::GetAssetData() const {
    for (const PlatformAssetData& entry : androidData)
        if (IsValidVersion(entry.minAppVersion)) return entry;
    return std::nullopt;
}

bool EngineData::IsValidVersion(std::string_view minAppVersion) {
    auto own = Version::Parse(DeviceUtils::GetAppVersion()), lowest = Version::Parse(minAppVersion);
    // An unreadable version on either side rejects the entry.
    return own && lowest && *own >= *lowest;
}

}
